/*
 * Builds the label and value pairs that sum up an attendance, with a dash or a fallback text where
 * a value is missing.
 */
import { channelLabel } from "../../core/format/channelLabels";
import { formatHistoryDateTime } from "./historyFormats";
import type { TicketHistorySummary } from "./ticketHistory";

/**
 * Zero is a real duration and gives "0 min"; only null and undefined give the dash. From 60 on the
 * minutes are split, so 135 gives "2h 15min".
 */
export function formatAttendanceDuration(minutes: number | null | undefined): string {
  if (minutes === null || minutes === undefined) return "—";
  return minutes < 60 ? `${minutes} min` : `${Math.floor(minutes / 60)}h ${minutes % 60}min`;
}

/**
 * A score of 0 counts as a rating and shows as "0/5"; a plain truth test would call it unrated.
 */
const isRated = (score: number | null | undefined) => score !== null && score !== undefined;

/** What there is to know of an attendance at a glance, as label and value. */
export function historySummaryRows(ticket: TicketHistorySummary): [label: string, value: string][] {
  return [
    ["Canal", ticket.channel ? channelLabel(ticket.channel) : "—"],
    ["Fila", ticket.queueName || "—"],
    ["Operador", ticket.userName || "—"],
    ["Início", formatHistoryDateTime(ticket.startedAt)],
    ["Fim", formatHistoryDateTime(ticket.closedAt)],
    ["Duração", formatAttendanceDuration(ticket.durationMin)],
    ["Motivo", ticket.reason || "—"],
    ["Avaliação", isRated(ticket.score) ? `${ticket.score}/5` : "Sem avaliação"],
  ];
}

/** How people speak of an attendance. */
export const historyTicketName = ({ id, protocol }: { id: number; protocol?: string | null }) =>
  protocol || `#${id}`;
