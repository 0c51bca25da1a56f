import { daysIn, type Period } from "../../core/format/days";
import { figureOf, formatCount } from "../../core/format/numbers";
import { safeColor } from "../../core/theme/chosenColor";
import type { DashboardAttendant, DashboardData, DashboardKpis, DashboardQueue } from "./dashboardData";

type Known = number | null | undefined;

export const unknown = "Sem dados";
export const unavailable = "Não disponível";

const number = (value: Known) => Number(value ?? 0);

/** A headline number, or that it isn't known. */
export const headline = (value: Known, write: (value: Known) => string = formatCount): string =>
  value === null || value === undefined ? unknown : write(value);

/** "45 min", "2h 15m" */
export function formatDashboardMinutes(value: Known): string {
  const minutes = Math.round(number(value));
  // What rounds up to an hour is still told in minutes.
  return number(value) < 60 ? `${minutes} min` : `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
}

/** With one place behind a point, as scores and rates are written here. */
export const oneDecimal = (value: Known): string => number(value).toFixed(1);

/** Scores begin at 1: what is below is none. */
export const averageScore = (value: Known): string => (number(value) > 0 ? oneDecimal(value) : "—");

export function queueFooter({ openTickets, pendingTickets }: DashboardKpis): string {
  if (typeof openTickets !== "number" || typeof pendingTickets !== "number") return "Fila não disponível";
  const active = openTickets + pendingTickets;
  if (active <= 0) return "Fila vazia";
  return `${Math.min(100, Math.round((pendingTickets / active) * 100))}% da fila ativa`;
}

export function resolutionRate({ closedTickets, periodTickets }: DashboardKpis): string {
  const all = number(periodTickets);
  const known = typeof closedTickets === "number" && all > 0;
  return known ? `${Math.round((closedTickets / all) * 100)}%` : unavailable;
}

export function ticketsPerHour({ periodTickets }: DashboardKpis, period: Period | undefined): string {
  const all = number(periodTickets);
  const hours = period ? 24 * daysIn(period) : 0;
  return all > 0 ? oneDecimal(all / (hours > 0 ? hours : 1)) : unavailable;
}

/** How many have a conversation open; older back ends tell it of nobody. */
export function busyAgents(attendants: DashboardAttendant[]): string {
  const told = attendants.filter(({ open }) => figureOf(open) !== undefined);
  if (attendants.length > 0 && told.length === 0) return unavailable;
  return formatCount(told.filter(({ open }) => number(open) > 0).length);
}

/** Who is online; nothing unless that is known of everybody. */
export function presenceOf(attendants: DashboardAttendant[]): { online: number; all: number } | undefined {
  const known = attendants.length > 0 && attendants.every(({ online }) => typeof online === "boolean");
  return known
    ? { online: attendants.filter(({ online }) => online).length, all: attendants.length }
    : undefined;
}

/** What lies over the chart while it has nothing to draw. */
export function emptyChartTitle({ series, kpis }: DashboardData): string | undefined {
  const drawn = series.some((day) =>
    [day.messages, day.newTickets, day.closedTickets].some((value) => number(value) > 0),
  );
  if (drawn) return undefined;
  const nothing = [kpis.periodTickets, kpis.messagesIn, kpis.messagesOut].every((value) => value === 0);
  return nothing
    ? "Nenhum atendimento no período selecionado"
    : "Sem dados do gráfico no período selecionado";
}

function busiest<T extends { total?: Known }>(rows: T[]): (T & { total: number })[] {
  return rows
    .map((row) => ({ ...row, total: number(row.total) }))
    .filter(({ total }) => total > 0)
    .sort((a, b) => b.total - a.total)
    .slice(0, 4);
}

export const topAgents = (attendants: DashboardAttendant[]) =>
  busiest(attendants).map((row) => ({ ...row, name: row.name || "Sem nome" }));

/** The busiest queues with their part of what these few have together. */
export function topQueues(queues: DashboardQueue[]) {
  const top = busiest(queues);
  const sum = top.reduce((all, { total }) => all + total, 0);
  const highest = top[0]?.total ?? 1;
  return {
    sum,
    rows: top.map(({ id, name, color, total }) => ({
      id,
      name: name || "Sem fila",
      color: safeColor(color) ?? "#1677ff",
      total,
      share: Math.round((total / sum) * 100),
      /** The smallest can still be seen. */
      width: Math.max(6, (total / highest) * 100),
    })),
  };
}
