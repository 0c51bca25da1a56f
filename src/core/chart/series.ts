import { figureOf, formatCount, formatPercent } from "../format/numbers";

export interface ChartSeries {
  label: string;
  /** A colour of the theme ("var(--primary)") or one that carries a meaning. */
  color: string;
  /** One value for each point; nothing where it isn't known. */
  values: (number | null | undefined)[];
  /** How it is drawn; as bars by default. */
  as?: "bar" | "line" | "area";
  /** Shows a line's dots. */
  dots?: boolean;
  /** A line's width, 2 px by default. */
  width?: number;
  /** Measured on an axis of its own, at the right: what counts in other units than the rest. */
  ownAxis?: boolean;
  /** How its values are written; as numbers by default. */
  format?: (value: number) => string;
}

export interface ChartSlice {
  label: string;
  color: string;
  value: number;
}

/** A part of a total, such as "12,5%". */
export const formatShare = (value: number, total: number | null | undefined): string =>
  formatPercent(total ? (value / total) * 100 : 0, 1);

export function writtenValue({ values, format = formatCount }: ChartSeries, point: number): string {
  const value = figureOf(values[point]);
  return value === undefined ? "—" : format(value);
}
