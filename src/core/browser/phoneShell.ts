/** What the phone app puts into the page when it shows this client. */
interface PhoneShell {
  isNativePlatform: () => boolean;
  registerPlugin?: (name: string) => unknown;
}

declare global {
  interface Window {
    phoneShell?: PhoneShell;
  }
}

/** The phone app around this page; none in a browser. */
export function nativeShell(): PhoneShell | undefined {
  try {
    return window.phoneShell?.isNativePlatform() === true ? window.phoneShell : undefined;
  } catch {
    return undefined;
  }
}
