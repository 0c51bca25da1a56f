/*
 * Turns the raw figures of a report into text by the kind that comes with them. Missing values are
 * settled first, then a switch hands the rest to the number and date formatters, and an unknown
 * kind comes out as plain text. Changes in per cent have a formatter of their own.
 */
import { isSet } from "../../core/data/isSet";
import { formatDate, formatDateTime } from "../../core/format/dates";
import { formatNumber, formatPercent } from "../../core/format/numbers";

export type ValueKind =
  "int" | "decimal" | "percent" | "money" | "minutes" | "date" | "datetime" | "bool" | (string & {});

/** Tables show these at the right, in one line. */
export const numericValueKinds: readonly ValueKind[] = ["int", "decimal", "minutes", "percent", "money"];

function minutes(value: number): string {
  if (!Number.isFinite(value)) return "—";
  if (value < 60) return `${formatNumber(value, value < 10 ? 1 : 0)} min`;
  // Rounding before the split keeps the minutes below 60: 119.6 becomes 120 and reads 2 h 00 min,
  // where splitting first could give 1 h 60 min.
  const whole = Math.round(value);
  return `${Math.floor(whole / 60)} h ${String(whole % 60).padStart(2, "0")} min`;
}

/** A figure of a report as people read it. */
export function formatReportValue(value: unknown, kind?: ValueKind): string {
  if (value === undefined || value === null || value === "") return kind === "int" ? "0" : "—";
  const text = String(value);
  // A number stays a number for the date formatters; as text, a timestamp would be a mere row of
  // digits.
  const moment = typeof value === "number" ? value : text;
  switch (kind) {
    case "int":
      return formatNumber(text);
    case "decimal":
      return formatNumber(text, 2);
    case "percent":
      return `${formatNumber(text, 1)}%`;
    case "money":
      return `R$ ${formatNumber(text, 2)}`;
    case "minutes":
      return minutes(Number(value));
    case "date":
      return formatDate(moment, text);
    case "datetime":
      return formatDateTime(moment, text);
    case "bool":
      return isSet(value) ? "Sim" : "Não";
    default:
      return text;
  }
}

/** How much a figure has changed, without its direction. */
export function formatDelta(delta: number): string {
  const change = Math.abs(delta);
  // The limit is checked before rounding, so 999 is shown as it is and 999.4 already reads as
  // more.
  return change > 999 ? "> 999%" : formatPercent(change, change < 100 ? 1 : 0);
}
