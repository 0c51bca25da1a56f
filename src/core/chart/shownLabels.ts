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

/** Whether names stand closer than they are wide. More than a dozen would be a thicket at any angle. */
export const needSlant = (labels: string[], width: number): boolean =>
  labels.length <= 12 && labels.some((label) => textWidth(label) + gap > width / labels.length);

/** How such names stand under a chart: each ends below its point. */
export const slant = {
  angle: -60,
  /** The longest names end in an ellipsis, or the chart would have no room. */
  height: (labels: string[]): number =>
    Math.min(150, 20 + Math.sin(Math.PI / 3) * Math.max(...labels.map(textWidth))),
  /** How far the first names reach out beyond the figures of the vertical axis. */
  left: (labels: string[], width: number): number =>
    Math.max(
      0,
      ...labels.map((label, index) => textWidth(label) / 2 - ((index + 0.5) * width) / labels.length - 12),
    ),
};
