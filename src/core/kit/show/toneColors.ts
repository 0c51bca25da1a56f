import { pagePalette } from "./pagePalette";

const tones = ["primary", "success", "warning", "danger", "info"] as const;

export type Tone = (typeof tones)[number] | "neutral";

/** The strong and the soft colour of a tone; whatever is no tone counts as neutral. */
export function toneColors(tone: Tone | (string & {}) | null | undefined): { main: string; soft: string } {
  const palette = pagePalette();
  const known = tones.find((name) => name === tone);
  return known
    ? { main: palette[known], soft: palette[`${known}Soft`] }
    : { main: palette.muted, soft: palette.neutralSoft };
}
