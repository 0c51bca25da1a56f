/*
 * Works out the list of conversations a person sees for a query, as a back end would. The id lists
 * are parsed first, then every ticket must pass all the conditions, each of which lets everything
 * through when its field is absent, and what remains is sorted. Access is checked along with the
 * filters, so no query shows a ticket that maySee refuses.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { matches } from "../collection";
import { inQueues, maySee, takesPart } from "./access";
import type { Company, Person } from "./company";

/** What a list asks for; lists of ids are JSON texts, and what is absent doesn't matter. */
export interface TicketQuery {
  searchParam?: string;
  status?: string;
  workflowStatus?: string;
  showAll?: string;
  queueIds?: string;
  tags?: string;
  users?: string;
  withUnreadMessages?: string;
  isGroup?: string;
  sort?: string;
  whatsappIds?: string;
  dateFrom?: string;
  dateTo?: string;
  date?: string;
  updatedAt?: string;
  rarePreference?: string;
}

/**
 * Keeps what turns into a number above zero: [3, "4", -1, "x"] gives 3 and 4. Broken JSON gives an
 * empty list, which the search takes as no filter at all.
 */
export function idsOf(text: string | undefined): number[] {
  try {
    const ids: unknown = JSON.parse(text || "[]");
    return Array.isArray(ids) ? ids.map(Number).filter((id) => id > 0) : [];
  } catch {
    return [];
  }
}

/**
 * Swedish dates are written year-month-day, so they can be compared as text. The zone matters near
 * midnight: 01:30 UTC on 2 May is still 1 May here.
 */
const brazilianDay = new Intl.DateTimeFormat("sv-SE", { timeZone: "America/Sao_Paulo" });

/** The day of a moment where the company works, as the date fields write it. */
const dayOf = (time: string) => brazilianDay.format(new Date(time));

/**
 * Waiting means waiting for a person: what an automation answers, or where it failed, has lists of its own.
 */
function hasStatus({ status, workflowStatus, isGroup }: Ticket, wanted: string | undefined): boolean {
  if (!wanted || wanted === "all") return true;
  if (wanted === "active") return status !== "closed";
  if (wanted === "group") return !!isGroup && status === "open";
  // Reads workflowStatus, because conversations held by an automation can have the status
  // "pending" as well.
  if (wanted === "pending") return workflowStatus === "aguardando";
  return status === wanted;
}

/**
 * A missing or unreadable time counts as 0, the oldest of all.
 */
const time = (text: string | null | undefined) => Date.parse(text ?? "") || 0;
const recent = (a: Ticket, b: Ticket) => time(b.updatedAt) - time(a.updatedAt) || b.id - a.id;
/**
 * Whoever awaits no reply gets infinity and so comes last when sorted by waiting.
 */
const waitingSince = ({ operational }: Ticket) =>
  operational?.awaitingReply ? time(operational.lastInboundAt) : Number.POSITIVE_INFINITY;

const orders: Record<string, (a: Ticket, b: Ticket) => number> = {
  oldest: (a, b) => -recent(a, b),
  // Equal values are compared first because infinity minus infinity is NaN, which would leave the
  // order undefined.
  waiting: (a, b) => (waitingSince(a) === waitingSince(b) ? recent(a, b) : waitingSince(a) - waitingSince(b)),
  unread: (a, b) => Number(b.unreadMessages > 0) - Number(a.unreadMessages > 0) || recent(a, b),
};

/** The conversations that this person's list shows, in its order. */
export function searchTickets(
  { tickets, messages }: Pick<Company, "tickets" | "messages">,
  user: Person,
  query: TicketQuery,
  preferred: Record<string, Set<number>> = {},
): Ticket[] {
  const queues = idsOf(query.queueIds);
  const tags = idsOf(query.tags);
  const users = idsOf(query.users);
  const connections = idsOf(query.whatsappIds);
  // The queue filter is also dropped when a workflowStatus is asked for with showAll set to
  // "true".
  const everyQueue = !queues.length || (!!query.workflowStatus && query.showAll === "true");
  // The filter makes a new array, so sorting leaves the company's own list as it was. The date
  // range looks for overlap: a ticket created on the 3rd and updated on the 8th is found for the
  // 5th to the 6th.
  return tickets
    .filter(
      (ticket) =>
        hasStatus(ticket, query.status) &&
        (!query.workflowStatus || ticket.workflowStatus === query.workflowStatus) &&
        (!query.isGroup || !!ticket.isGroup === (query.isGroup === "true")) &&
        (query.withUnreadMessages !== "true" || ticket.unreadMessages > 0) &&
        maySee(user, ticket) &&
        // The switch that shows every agent's work is off.
        (query.showAll !== "false" || !ticket.userId || takesPart(user, ticket)) &&
        (everyQueue || inQueues(ticket, queues) || takesPart(user, ticket)) &&
        (!users.length || users.some((id) => takesPart({ id }, ticket))) &&
        (!tags.length || !!ticket.tags?.some(({ id }) => tags.includes(id))) &&
        (!connections.length || connections.includes(ticket.whatsappId)) &&
        (!query.dateFrom || dayOf(ticket.updatedAt) >= query.dateFrom) &&
        (!query.dateTo || dayOf(ticket.createdAt) <= query.dateTo) &&
        (!query.date || dayOf(ticket.createdAt) === query.date) &&
        (!query.updatedAt || dayOf(ticket.updatedAt) === query.updatedAt) &&
        (!query.rarePreference || !!preferred[query.rarePreference]?.has(ticket.contactId)) &&
        matches(query.searchParam, [
          ticket.contact.name,
          ticket.contact.pushName,
          ticket.contact.number,
          ticket.protocol,
          String(ticket.id),
          ...(query.searchParam ? (messages.get(ticket.id) ?? []).map(({ body }) => body) : []),
        ]),
    )
    .sort(orders[query.sort ?? ""] ?? recent);
}
