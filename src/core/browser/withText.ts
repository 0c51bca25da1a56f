/** Whoever has the browser show larger text loads the pages anew. */
const scale = (Number.parseFloat(getComputedStyle(document.documentElement).fontSize) || 16) / 16;

/** A length in pixels that grows with the text, where a script has to know it. */
export const withText = (pixels: number): number => pixels * scale;
