const words = (name: string | undefined) =>
  String(name ?? "")
    .trim()
    .split(/\s+/)
    .filter(Boolean);

export const firstNameOf = (name: string | undefined): string => words(name)[0] ?? "";

/** The first letters of the first two names. */
export function userInitials(name: string | undefined): string {
  const letters = words(name)
    .slice(0, 2)
    .map((word) => [...word][0]);
  return letters.join("").toUpperCase() || "?";
}
