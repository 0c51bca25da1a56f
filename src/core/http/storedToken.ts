/** The session's token. It is kept as JSON text; text that does not parse is thrown away. */
export function readStoredToken(): string {
  const stored = localStorage.getItem("token");
  if (!stored) return "";
  try {
    const token: unknown = JSON.parse(stored);
    if (typeof token === "string") return token;
  } catch {
    // Falls through to the removal.
  }
  localStorage.removeItem("token");
  return "";
}
