import { type AttendanceInterfaceState, completeInterface } from "./attendanceInterface";

const keyOf = (scope: string) => `tarvix:attendance-interface:${scope}`;

/** How the attendance looked here when this person ("company:user") last worked in it, for until the back end answers. */
export function rememberedInterface(scope: string): AttendanceInterfaceState | undefined {
  try {
    const stored = localStorage.getItem(keyOf(scope));
    return stored ? completeInterface(JSON.parse(stored)) : undefined;
  } catch {
    return undefined;
  }
}

export function rememberInterface(scope: string, state: AttendanceInterfaceState): void {
  try {
    localStorage.setItem(keyOf(scope), JSON.stringify(state));
  } catch {
    // With a full storage the next page waits for the back end.
  }
}
