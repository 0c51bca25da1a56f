/**
 * Splits names at blanks and takes first names and initials from the parts; a missing name gives
 * no parts.
 */
const words = (name: string | null | undefined) =>
  String(name ?? "")
    .trim()
    .split(/\s+/)
    .filter(Boolean);

export const firstNameOf = (name: string | undefined): string => words(name)[0] ?? "";

/** The first letters of the first two names. */
export function initialsOf(name: string | null | undefined, otherwise: string): string {
  // Spreading goes by code points, so no surrogate pair is halved.
  const letters = words(name)
    .slice(0, 2)
    .map((word) => [...word][0]);
  return letters.join("").toUpperCase() || otherwise;
}

export const userInitials = (name: string | undefined): string => initialsOf(name, "?");
