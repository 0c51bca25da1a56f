/** The capitals of the first and the last word of a name. */
export function getInitials(name: string | null | undefined): string {
  const words = name?.trim().split(/\s+/) ?? [];
  const first = words[0]?.[0] ?? "";
  const last = words.length > 1 ? (words.at(-1)?.[0] ?? "") : "";
  return (first + last).toUpperCase();
}

/** A colour that is always the same for the same text, and neither too dark nor too light. */
export function avatarColorFromString(text: string | null | undefined): string {
  let hash = 8355711;
  if (text) {
    hash = 0;
    for (let place = 0; place < text.length; place++) hash = (hash * 31 + text.charCodeAt(place)) | 0;
  }
  const value = Math.abs(hash) % 16777215;
  const channels = [value >> 16, (value >> 8) & 255, value & 255] as const;
  const brightness = (channels[0] * 299 + channels[1] * 587 + channels[2] * 114) / 1000;
  const shift = brightness < 50 ? 50 : brightness > 200 ? -50 : 0;
  return `rgb(${channels.map((channel) => Math.min(255, Math.max(0, channel + shift))).join(", ")})`;
}
