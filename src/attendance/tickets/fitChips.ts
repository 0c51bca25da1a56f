/** Between two chips, in pixels. */
const gap = 4;
/** What the last chip takes, which stands for those that found no place. */
const rest = 36;

function linesOf(widths: number[], room: number): number {
  let lines = 1;
  let taken = 0;
  for (const width of widths) {
    if (taken > 0 && taken + gap + width > room) {
      lines++;
      taken = 0;
    }
    taken += (taken && gap) + width;
  }
  return lines;
}

/** How many of a row's chips find no place on its two lines, and how many lines the others take. */
export function fitChips(widths: number[], room: number): { over: number; lines: number } {
  const lines = linesOf(widths, room);
  if (lines <= 2) return { over: 0, lines };
  let shown = widths.length - 1;
  while (shown > 1 && linesOf([...widths.slice(0, shown), rest], room) > 2) shown--;
  return { over: widths.length - shown, lines: 2 };
}
