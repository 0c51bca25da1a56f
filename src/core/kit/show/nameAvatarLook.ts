export const avatarColors = [
  "#1677ff",
  "#16a34a",
  "#7c3aed",
  "#d97706",
  "#0891b2",
  "#db2777",
  "#475569",
  "#dc2626",
] as const;

/** The initials of the first two words and a colour that the same name always gets. */
export function nameAvatarLook(name: string | null | undefined): { initials: string; color: string } {
  const trimmed = name?.trim() ?? "";
  const initials = trimmed
    .split(/\s+/)
    .slice(0, 2)
    .map((word) => [...word][0] ?? "")
    .join("")
    .toUpperCase();
  const sum = [...trimmed].reduce((total, character) => total + character.charCodeAt(0), 0);
  return { initials: initials || "?", color: avatarColors[sum % avatarColors.length] ?? avatarColors[0] };
}
