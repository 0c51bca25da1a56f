/*
 * Defines how conversations are split into groups for charts, grouped tables and drill-downs. Each
 * dimension maps a conversation to a group; some also list their groups in advance, so that empty
 * days or departments still appear. A group's value identifies it, while its label is for display.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { Company } from "../world/company";
import { type Days, daysOf } from "../world/figures";
import { closingReason, historyDay, scoreOf } from "../world/history";

export interface Group {
  value: string;
  label: string;
}

/** By what conversations are counted apart. */
interface Dimension {
  title: string;
  /**
   * Must give the same value each time, since a drill-down compares it with the one sent back.
   */
  of: (ticket: Ticket) => Group;
  /** Every group, in order, where also those without conversations are shown. */
  all?: (company: Company, days: Days) => Group[];
}

const none = "none";
/**
 * The id becomes text because a drill-down compares it strictly with a query's text.
 */
const named = (record: { id: number; name: string } | null | undefined, without: string): Group =>
  record ? { value: String(record.id), label: record.name } : { value: none, label: without };

const channels: Record<string, string> = {
  whatsapp: "WhatsApp",
  telegram: "Telegram",
  instagram: "Instagram",
  facebook: "Facebook",
  webchat: "WebRare",
};
const statuses = { open: "Em atendimento", pending: "Aguardando", closed: "Finalizado" };

/**
 * Expects year, month, day: "2024-05-03" keeps that value and is labelled "03/05".
 */
const asDay = (day: string): Group => ({ value: day, label: day.slice(5).split("-").reverse().join("/") });
/**
 * "2024-05-03" becomes "2024-05", labelled "05/2024".
 */
const asMonth = (day: string): Group => {
  const value = day.slice(0, 7);
  return { value, label: value.split("-").reverse().join("/") };
};

/**
 * A map keeps a key's first position, so the 31 days of May leave one month, in its order.
 */
const only = (groups: Group[]) => [...new Map(groups.map((group) => [group.value, group])).values()];

const dimensions = {
  day: {
    title: "Dia",
    of: ({ createdAt }) => asDay(historyDay(createdAt)),
    all: (_, days) => daysOf(days).map(asDay),
  },
  closingDay: {
    title: "Dia do encerramento",
    of: ({ updatedAt }) => asDay(historyDay(updatedAt)),
    all: (_, days) => daysOf(days).map(asDay),
  },
  closingMonth: {
    title: "Mês",
    of: ({ updatedAt }) => asMonth(historyDay(updatedAt)),
    all: (_, days) => only(daysOf(days).map(asMonth)),
  },
  queue: {
    title: "Departamento",
    of: ({ queue }) => named(queue, "Sem departamento"),
    all: ({ queues }) => queues.map((queue) => named(queue, "")),
  },
  user: { title: "Atendente", of: ({ user }) => named(user, "Sem atendente") },
  channel: {
    title: "Canal",
    // The default covers a missing channel; an unknown one shows its raw name.
    of: ({ channelType: value = "whatsapp" }) => ({ value, label: channels[value] ?? value }),
  },
  status: { title: "Situação", of: ({ status }) => ({ value: status, label: statuses[status] }) },
  reason: {
    title: "Motivo",
    of: (ticket) => ({ value: closingReason(ticket), label: closingReason(ticket) }),
  },
  score: {
    title: "Nota",
    of: (ticket) => {
      const score = scoreOf(ticket);
      return score
        ? { value: String(score), label: `${score} estrelas` }
        : { value: none, label: "Sem nota" };
    },
  },
} satisfies Record<string, Dimension>;

export type DimensionName = keyof typeof dimensions;

/**
 * Accepts any string because the name may come from a query; callers handle undefined.
 */
export const dimension = (name: string): Dimension | undefined =>
  (dimensions as Partial<Record<string, Dimension>>)[name];
