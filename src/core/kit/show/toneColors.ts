import { pagePalette } from "./pagePalette";

const tones = ["primary", "success", "warning", "danger", "info"] as const;

export type Tone = (typeof tones)[number] | "neutral";

/**
 * The strong and the soft colour of a tone, or of a colour of its own ("#2563eb"); whatever is neither counts as
 * neutral.
 */
export function toneColors(tone: Tone | (string & {}) | null | undefined): { main: string; soft: string } {
  if (tone && /^#[\da-f]{6}$/i.test(tone)) return { main: tone, soft: `${tone}1f` };
  const palette = pagePalette();
  const known = tones.find((name) => name === tone);
  return known
    ? { main: palette[known], soft: palette[`${known}Soft`] }
    : { main: palette.muted, soft: palette.neutralSoft };
}
