/*
 * Follows the telephone's state in local storage and renders the caller again when it changes.
 */
import { useSyncExternalStore } from "react";
import {
  readRegistrationState,
  registrationEvent,
  registrationStateKey,
  type SoftphoneRegistrationState,
} from "../softphone/registrationState";

const stored = () => {
  try {
    // Reading storage can throw where the browser forbids it; that counts as no state.
    return localStorage.getItem(registrationStateKey);
  } catch {
    return null;
  }
};

const follow = (changed: () => void) => {
  // The browser fires "storage" only in other tabs, so this tab needs `registrationEvent`.
  const names = [registrationEvent, "storage"];
  for (const name of names) window.addEventListener(name, changed);
  return () => {
    for (const name of names) window.removeEventListener(name, changed);
  };
};

/** How this browser's telephone stands, also while another tab has it. */
export function useRegistrationState(): SoftphoneRegistrationState | null {
  // The snapshot is the raw string, which compares by value; a freshly built object would look
  // changed at each comparison.
  return useSyncExternalStore(follow, stored) ? readRegistrationState() : null;
}
