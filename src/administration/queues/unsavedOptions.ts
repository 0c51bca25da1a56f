import { createContext } from "react";

/** What saves each option that was changed in an open dialog and not saved yet, so that saving the queue loses none. */
export type UnsavedOptions = Map<string, () => Promise<void>>;

export const UnsavedOptionsContext = createContext<UnsavedOptions>(new Map());
