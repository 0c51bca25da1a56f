import { nativeShell } from "../../core/browser/phoneShell";

const storageKey = "velora.fullSystem";

/** Whether the page runs inside the native phone app. */
function isNativeShell(): boolean {
  return Boolean(nativeShell());
}

/** Lets a phone use the whole system for the rest of this tab's session, instead of the attendance alone. */
export function setFullSystemMode(on: boolean): void {
  try {
    if (on) sessionStorage.setItem(storageKey, "1");
    else sessionStorage.removeItem(storageKey);
  } catch {
    // Without storage the phone keeps coming back to the attendance.
  }
}

function isFullSystemMode(): boolean {
  try {
    return sessionStorage.getItem(storageKey) === "1";
  } catch {
    return false;
  }
}

function isPhone(): boolean {
  try {
    return isNativeShell() || window.matchMedia("(max-width: 760px)").matches;
  } catch {
    return false;
  }
}

export function shouldUseMobileAttendance(): boolean {
  return isPhone() && !isFullSystemMode();
}
