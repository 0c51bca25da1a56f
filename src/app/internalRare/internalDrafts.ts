import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";
import { keepPageWhile } from "../../core/browser/reloadGuard";
import { useSession } from "../../core/session/AuthContext";

/** What was typed to colleagues and not sent, by writer and conversation. It outlasts the screen. */
const drafts = createStore<Record<string, string | undefined>>(() => ({}));

keepPageWhile(() => Object.values(drafts.getState()).some((text) => text?.trim()));

/** The text of a conversation's field, and the way to change it from what it is by then. */
export function useInternalDraft(rareId: number): [string, (change: (text: string) => string) => void] {
  const { user } = useSession();
  const key = `${user.id}:${rareId}`;
  const text = useStore(drafts, (held) => held[key]) ?? "";
  return [text, (change) => drafts.setState((held) => ({ [key]: change(held[key] ?? "") }))];
}

/** A message that could not be sent, above what was typed since. */
export const giveBack = (message: string, typed: string): string =>
  typed ? `${message}\n${typed}` : message;
