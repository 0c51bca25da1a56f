/*
 * Turns the moments, names, durations and call states of a history into the texts that are shown.
 * The date and clock time of a moment go through formatters bound to one time zone, and the day
 * key is built from that same date, so days change at midnight there. Missing values end as a
 * dash, a question mark or an empty text.
 */
import { dateFormat } from "../../core/format/dates";
import { formatCountdown } from "../../core/format/durations";
import type { HistoryMessageKind } from "./ticketHistory";

/** Everybody reads a history by the same clock, wherever they are. */
export const historyTimeZone = "America/Bahia";

/**
 * The day key splits this output at its slashes and reverses the parts, "31/05/2024" becoming
 * "2024-05-31"; another order or separator here would break it.
 */
export const formatHistoryDate = dateFormat({
  timeZone: historyTimeZone,
  day: "2-digit",
  month: "2-digit",
  year: "numeric",
});
const timeFormat = dateFormat({ timeZone: historyTimeZone, hour: "2-digit", minute: "2-digit" });
/** "2024-05-31" as "31 de maio de 2024". */
export const formatLongDay = dateFormat({ dateStyle: "long" });

type Moment = string | number | Date | null | undefined;

export const formatHistoryTime = (at: Moment) => timeFormat(at, "");

export function formatHistoryDateTime(at: Moment): string {
  // The empty fallback tells a missing or unreadable moment apart, so one dash replaces the whole
  // text.
  const day = formatHistoryDate(at, "");
  return day ? `${day} ${timeFormat(at)}` : "—";
}

/** The calendar day of a moment, such as "2024-05-31"; nothing for what is no moment. */
export const historyDayKey = (at: Moment) => formatHistoryDate(at, "").split("/").reverse().join("-");

export function historyInitials(name: string | null | undefined): string {
  const words = name?.trim().split(/\s+/).slice(0, 2) ?? [];
  // Spreading a word splits it by code points, so a surrogate pair is not cut in half. A blank
  // name leaves one empty word and ends as "?".
  return words.map((word) => [...word][0]?.toUpperCase() ?? "").join("") || "?";
}

export const formatCallDuration = (seconds: number | null | undefined) =>
  seconds ? formatCountdown(seconds) : "—";

export const callStatusLabels: Readonly<Record<string, string | undefined>> = {
  answered: "Atendida",
  completed: "Atendida",
  busy: "Ocupado",
  "no-answer": "Não atendida",
  no_answer: "Não atendida",
  failed: "Falhou",
  ringing: "Chamando",
};

export const callStatusLabel = (status: string | null | undefined) =>
  status ? (callStatusLabels[status] ?? status) : "—";

export const historyKindColors: Readonly<Record<HistoryMessageKind, string>> = {
  customer: "#2563eb",
  agent: "#16a34a",
  automation: "#7c3aed",
  ai: "#0284c7",
  note: "#b45309",
};
