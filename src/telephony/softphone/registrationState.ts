/** How the telephone of this browser stands, told to other screens and tabs. */
export interface SoftphoneRegistrationState {
  registered: boolean;
  extension?: string | null;
  displayName?: string | null;
  status: string;
  error?: string;
  updatedAt: string;
}

export const registrationStateKey = "tarvix.telephony.registrationState";
export const registrationEvent = "tarvix:softphone-registration";

/**
 * A missing entry, broken JSON, a bare value such as 5 and blocked storage all give null. The
 * fields of a stored object are not checked.
 */
export function readRegistrationState(): SoftphoneRegistrationState | null {
  try {
    const state: unknown = JSON.parse(localStorage.getItem(registrationStateKey) ?? "null");
    return state && typeof state === "object" ? (state as SoftphoneRegistrationState) : null;
  } catch {
    return null;
  }
}

export function writeRegistrationState(state: SoftphoneRegistrationState): void {
  try {
    localStorage.setItem(registrationStateKey, JSON.stringify(state));
  } catch {
    console.warn("Nao foi possivel publicar estado do softphone");
  }
  // The browser's own storage event reaches only other tabs, so this window gets an event too,
  // after the write and even when that failed.
  window.dispatchEvent(new CustomEvent(registrationEvent, { detail: state }));
}
