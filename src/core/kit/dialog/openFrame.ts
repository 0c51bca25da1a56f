import { createContext } from "react";

/** What the form in a dialog and the frame around it tell each other. */
interface OpenFrame {
  /** Something is being sent: the dialog stays open, and its form sends nothing else. */
  busy: boolean;
  /** Whether the form holds changes that no field shows. */
  tellDirty: (isDirty: boolean) => void;
}

export const OpenFrameContext = createContext<OpenFrame>({ busy: false, tellDirty: () => {} });
