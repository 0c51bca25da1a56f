/*
 * Reckons the figures of a dashboard from the tickets and messages that the companies hold in
 * memory. figuresOf is the entry: it narrows the tickets to the period, fills one point per day,
 * sorts finished conversations by who answered, and then builds the tables for attendants, queues
 * and companies. The small helpers above it are shared by these parts, so a change in statuses or
 * average shows in several tables at once. Days are cut by historyDay, so the figures and the
 * history agree on where a day ends. Nothing here changes a ticket or a message.
 */
import type { AiAttendance, DashboardData } from "../../src/analytics/dashboard/dashboardData";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { Message } from "../../src/conversation/messages/message";
import type { Company } from "./company";
import { historyDay, scoreOf } from "./history";

/**
 * Both ends are included and are written as YYYY-MM-DD, because isWithin and daysOf compare them
 * as text.
 */
export interface Days {
  from: string;
  to: string;
}

export const isWithin = (at: string, { from, to }: Days) => {
  // The moment is first turned into a local calendar day. Comparing the strings is then the same
  // as comparing the dates, since year, month and day stand in that order with leading zeros.
  const day = historyDay(at);
  return day >= from && day <= to;
};

/** To one place behind the comma; nothing of nothing. */
export function average(values: number[]): number | null {
  if (values.length === 0) return null;
  // Scaling by ten before rounding keeps one decimal: 3, 4 and 4 give 3.666…, then 37, then 3.7.
  return Math.round((values.reduce((sum, value) => sum + value, 0) / values.length) * 10) / 10;
}

/**
 * At least one minute, so a ticket closed at the moment it was created does not pull the average
 * to zero.
 */
export const minutesOf = ({ createdAt, updatedAt }: Ticket) =>
  Math.max(1, (Date.parse(updatedAt) - Date.parse(createdAt)) / 60_000);

/**
 * Open goes by status but pending by workflowStatus, so one ticket can count in both and the parts
 * need not add up to the total.
 */
const statuses = (tickets: Ticket[]) => ({
  total: tickets.length,
  open: tickets.filter(({ status }) => status === "open").length,
  // As the list of those who wait, which leaves the automated ones out.
  pending: tickets.filter(({ workflowStatus }) => workflowStatus === "aguardando").length,
  closed: tickets.filter(({ status }) => status === "closed").length,
});

/**
 * scoreOf gives null for an unrated ticket; the empty array in its place makes flatMap drop it, so
 * averages cover rated tickets only.
 */
const scoresOf = (tickets: Ticket[]) => tickets.flatMap((ticket) => scoreOf(ticket) ?? []);

/** Who answered in a conversation: the automation, people, or both. */
export function solvedBy(messages: Message[]): "ai" | "human" | "mixed" {
  const own = messages.filter(({ fromMe }) => fromMe);
  const automated = own.filter(({ authorType }) => authorType === "AUTOMACAO").length;
  // Also the answer when nothing was sent from our side, so this check must come before the
  // comparison below, where 0 of 0 would pass for "ai".
  if (automated === 0) return "human";
  return automated === own.length ? "ai" : "mixed";
}

function aiAttendance(counts: Record<"ai" | "human" | "mixed", number>): AiAttendance {
  const total = counts.ai + counts.human + counts.mixed;
  // Without finished conversations the share is 0 instead of NaN.
  const percent = (count: number) => (total ? (count / total) * 100 : 0);
  return {
    total,
    aiTotal: counts.ai,
    humanTotal: counts.human,
    mixedTotal: counts.mixed,
    aiPercent: percent(counts.ai),
    humanPercent: percent(counts.human),
    mixedPercent: percent(counts.mixed),
    chart: [
      { name: "IA", value: counts.ai, color: "#8b5cf6" },
      { name: "Humano", value: counts.human, color: "#0ea5e9" },
      { name: "Misto", value: counts.mixed, color: "#f59e0b" },
    ],
  };
}

export function daysOf({ from, to }: Days): string[] {
  const days: string[] = [];
  // Noon UTC keeps the date clear of midnight while the loop steps by whole UTC days.
  const day = new Date(`${from}T12:00:00Z`);
  // The cap ends the loop after 400 days however far away the end is. A start later than the end
  // gives an empty list.
  while (day.toISOString().slice(0, 10) <= to && days.length < 400) {
    days.push(day.toISOString().slice(0, 10));
    day.setUTCDate(day.getUTCDate() + 1);
  }
  return days;
}

/** The figures of one or more companies over some days, reckoned from their conversations. */
export function figuresOf(companies: Company[], days: Days): Omit<DashboardData, "scope"> {
  const tickets = companies.flatMap((company) => company.tickets);
  const ofPeriod = tickets.filter(({ createdAt }) => isWithin(createdAt, days));
  // A closed ticket is dated by its last update, so one created before the period still counts
  // here if it ended within it.
  const closed = tickets.filter(({ status, updatedAt }) => status === "closed" && isWithin(updatedAt, days));
  const scores = scoresOf(closed);
  // A Map keeps the order of insertion, so the points come out by date. The label turns 2026-03-05
  // into 05/03.
  const series = new Map(
    daysOf(days).map((day) => [
      day,
      { label: day.slice(5).split("-").reverse().join("/"), messages: 0, newTickets: 0, closedTickets: 0 },
    ]),
  );
  const count = (at: string, field: "messages" | "newTickets" | "closedTickets") => {
    // A day without a point, such as one beyond the cap in daysOf, is passed over.
    const point = series.get(historyDay(at));
    if (point) point[field]++;
  };
  for (const { createdAt } of ofPeriod) count(createdAt, "newTickets");
  for (const { updatedAt } of closed) count(updatedAt, "closedTickets");
  let [messagesIn, messagesOut] = [0, 0];
  const solved = { ai: 0, human: 0, mixed: 0 };
  const ended = new Set(closed);
  for (const company of companies) {
    for (const message of [...company.messages.values()].flat()) {
      if (message.channelType === "internal" || !isWithin(message.createdAt, days)) continue;
      count(message.createdAt, "messages");
      if (message.fromMe) messagesOut++;
      else messagesIn++;
    }
    for (const ticket of company.tickets) {
      // Walks the tickets by company because the messages are held there. A finished ticket
      // without messages counts as "human".
      if (ended.has(ticket)) solved[solvedBy(company.messages.get(ticket.id) ?? [])]++;
    }
  }
  // Taken over all tickets, whatever the period: open and waiting tell the present state, while
  // closedTickets below keeps to the chosen days.
  const now = statuses(tickets);
  const connected = (company: Company) =>
    company.connections.filter(({ status }) => status === "CONNECTED").length;
  // avgWaitTime is made up from the ids, between 2 and 14 minutes: ticket 15 gives 2 + 15 % 13 =
  // 4.
  return {
    kpis: {
      openTickets: now.open,
      pendingTickets: now.pending,
      closedTickets: closed.length,
      periodTickets: ofPeriod.length,
      messagesIn,
      messagesOut,
      satisfactionAvg: average(scores),
      satisfactionCount: scores.length,
      avgWaitTime: ofPeriod.length ? average(ofPeriod.map(({ id }) => 2 + (id % 13))) : null,
      avgSupportTime: average(closed.map(minutesOf)),
      activeConnections: companies.reduce((sum, company) => sum + connected(company), 0),
      totalCompanies: companies.length,
    },
    series: [...series.values()],
    attendants: companies.flatMap((company) =>
      company.users.map(({ id, name, online }) => {
        // Only tickets created in the period count for a person, also for the closed ones and the
        // scores.
        const own = ofPeriod.filter(({ userId }) => userId === id);
        const ownScores = scoresOf(own);
        return {
          id,
          name,
          companyName: company.name,
          ...statuses(own),
          avgSupportTime: average(own.filter(({ status }) => status === "closed").map(minutesOf)),
          satisfactionAvg: average(ownScores),
          satisfactionCount: ownScores.length,
          online: !!online,
        };
      }),
    ),
    queues: companies.flatMap((company) =>
      company.queues.map(({ id, name, color }) => {
        const own = ofPeriod.filter(({ queueId }) => queueId === id);
        // Who waits or is being served counts whatever the period, as in the figures above.
        const { open, pending } = statuses(tickets.filter(({ queueId }) => queueId === id));
        // The order matters: open and pending come after the spread and replace the period's
        // counts with those of the present.
        return { id, name, color, ...statuses(own), open, pending, satisfactionAvg: average(scoresOf(own)) };
      }),
    ),
    companiesReport: companies.map((company) => ({
      id: company.id,
      name: company.name,
      companyType: company.companyType ?? null,
      status: !company.blocked,
      users: company.users.length,
      connectedWhatsapps: connected(company),
      tickets: company.tickets.length,
      ...statuses(company.tickets),
      satisfactionAvg: average(scoresOf(company.tickets)),
    })),
    aiAttendance: aiAttendance(solved),
  };
}
