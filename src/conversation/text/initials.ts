const firstCharacter = (word: string | undefined) => [...(word ?? "")][0]?.toUpperCase() ?? "";

/** The capitals of the first and the last word of a name. */
export function getInitials(name: string | null | undefined): string {
  const words = (name ?? "").split(" ");
  return firstCharacter(words[0]) + (words.length > 1 ? firstCharacter(words.at(-1)) : "");
}

function hashOf(text: string): number {
  let hash = 0;
  for (let place = 0; place < text.length; place++) hash = (hash * 31 + text.charCodeAt(place)) | 0;
  return hash;
}

/** A colour that is always the same for the same text, and neither too dark nor too light. */
export function avatarColorFromString(text: string | null | undefined): string {
  const value = Math.abs(text ? hashOf(text) : 0x7f7f7f) % 0xffffff;
  const [red, green, blue] = [value >> 16, (value >> 8) & 255, value & 255] as const;
  const brightness = (red * 299 + green * 587 + blue * 114) / 1000;
  const shift = brightness < 50 ? 50 : brightness > 200 ? -50 : 0;
  const shifted = [red, green, blue].map((channel) => Math.min(255, Math.max(0, channel + shift)));
  return `rgb(${shifted.join(", ")})`;
}
