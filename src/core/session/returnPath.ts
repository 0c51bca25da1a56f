/** Where a return from the central sign-on goes: only ever to an address of this client. */
export function returnPath(asked: string | null, origin = location.origin): string {
  if (!asked?.startsWith("/")) return "/dashboard";
  try {
    const address = new URL(asked, origin);
    // A path such as "/.//host" resolves here, yet reads as another site once it stands alone.
    if (address.origin !== origin || address.pathname.startsWith("//")) return "/dashboard";
    return address.pathname + address.search + address.hash;
  } catch {
    return "/dashboard";
  }
}
