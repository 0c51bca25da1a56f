import type { HistoryMessageKind } from "./ticketHistory";

/** Everybody reads a history by the same clock, wherever they are. */
export const historyTimeZone = "America/Bahia";

const dayFormat = new Intl.DateTimeFormat("pt-BR", {
  timeZone: historyTimeZone,
  day: "2-digit",
  month: "2-digit",
  year: "numeric",
});
const timeFormat = new Intl.DateTimeFormat("pt-BR", {
  timeZone: historyTimeZone,
  hour: "2-digit",
  minute: "2-digit",
  hourCycle: "h23",
});
const longDayFormat = new Intl.DateTimeFormat("pt-BR", { dateStyle: "long" });

type Moment = string | number | Date | null | undefined;

const written = (format: Intl.DateTimeFormat, at: Moment) => {
  const moment = new Date(at ?? Number.NaN);
  return Number.isNaN(moment.getTime()) ? "" : format.format(moment);
};

export const formatHistoryDate = (at: Moment) => written(dayFormat, at) || "—";
export const formatHistoryTime = (at: Moment) => written(timeFormat, at);

export function formatHistoryDateTime(at: Moment): string {
  const day = written(dayFormat, at);
  return day ? `${day} ${written(timeFormat, at)}` : "—";
}

/** The calendar day of a moment, such as "2024-05-31"; nothing for what is no moment. */
export const historyDayKey = (at: Moment) => written(dayFormat, at).split("/").reverse().join("-");

/** "2024-05-31" as "31/05". */
export const formatDayMonth = (day: string) => `${day.slice(8, 10)}/${day.slice(5, 7)}`;

/** "2024-05-31" as "31 de maio de 2024". */
export const formatLongDay = (day: string) => longDayFormat.format(new Date(`${day}T12:00:00`));

export function historyInitials(name: string | null | undefined): string {
  const words = name?.trim().split(/\s+/).slice(0, 2) ?? [];
  return words.map((word) => [...word][0]?.toUpperCase() ?? "").join("") || "?";
}

const twoDigits = (number: number) => String(number).padStart(2, "0");

export function formatCallDuration(seconds: number | null | undefined): string {
  if (!seconds) return "—";
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(Math.floor(seconds % 60))}`;
}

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
