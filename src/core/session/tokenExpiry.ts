/** Whether the token's own claim says that its time is over. One that can't be read counts as over. */
export function isTokenExpired(token: string, now = Date.now()): boolean {
  try {
    const payload = (token.split(".")[1] ?? "").replace(/-/g, "+").replace(/_/g, "/");
    const { exp } = JSON.parse(atob(payload)) as { exp?: unknown };
    return typeof exp !== "number" || exp * 1000 < now;
  } catch {
    return true;
  }
}
