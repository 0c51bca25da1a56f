import { textWidth } from "./textWidth";

const gap = 8;

/**
 * Which points name themselves under a chart of this width: the first and the last always, and those between
 * them for which there is room.
 */
export function shownLabels(labels: string[], width: number): boolean[] {
  const last = labels.length - 1;
  const step = width / Math.max(1, labels.length);
  const half = (index: number) => textWidth(labels[index]) / 2;
  const start = (index: number) => step * (index + 0.5) - half(index);
  const end = (index: number) => step * (index + 0.5) + half(index);
  let taken = end(0);
  return labels.map((_, index) => {
    if (index === 0 || index === last) return true;
    const fits = start(index) >= taken + gap && end(index) + gap <= start(last);
    if (fits) taken = end(index);
    return fits;
  });
}
