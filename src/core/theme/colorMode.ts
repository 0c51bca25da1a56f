import type { ColorMode } from "./palette";

/** The mode that this user chose in this browser, else the last one chosen, else the system's. */
export function startingColorMode(): ColorMode {
  try {
    const userId = localStorage.getItem("userId");
    const stored =
      (userId && localStorage.getItem(`preferredTheme:${userId}`)) || localStorage.getItem("preferredTheme");
    if (stored) return stored === "dark" ? "dark" : "light";
  } catch {
    // Without storage the system decides.
  }
  return window.matchMedia("(prefers-color-scheme: dark)").matches ? "dark" : "light";
}

export function applyColorMode(mode: ColorMode): void {
  for (const element of [document.documentElement, document.body]) {
    element.dataset.theme = mode;
    element.style.colorScheme = mode;
  }
  try {
    localStorage.setItem("preferredTheme", mode);
    const userId = localStorage.getItem("userId");
    if (userId) localStorage.setItem(`preferredTheme:${userId}`, mode);
  } catch {
    // The mode then lasts as long as the page.
  }
}
