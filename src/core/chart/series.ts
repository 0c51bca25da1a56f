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

const number = new Intl.NumberFormat("pt-BR", { maximumFractionDigits: 2 });
const tenths = new Intl.NumberFormat("pt-BR", { maximumFractionDigits: 1 });

export const formatFigure = (value: number): string => number.format(value);

/** A part of a total, such as "12,5%". */
export function formatShare(value: number, total: number | null | undefined): string {
  return total ? `${tenths.format((value / total) * 100)}%` : "0%";
}

export function writtenValue({ values, format = formatFigure }: ChartSeries, point: number): string {
  const value = values[point];
  return typeof value === "number" ? format(value) : "—";
}
