export type PlatformContextMode = "company" | "platform";

const storageKey = "platformContextMode";

export function storedPlatformContextMode(): PlatformContextMode {
  try {
    return localStorage.getItem(storageKey) === "platform" ? "platform" : "company";
  } catch {
    return "company";
  }
}

export function storePlatformContextMode(mode: PlatformContextMode): void {
  try {
    localStorage.setItem(storageKey, mode);
  } catch {
    // The choice then lasts as long as the page.
  }
}
