import { identified } from "../../core/data/records";
import { api, body } from "../../core/http/api";
import { shareReading } from "../../core/http/shareReading";
import type { User } from "../../core/session/user";
import type { Ticket, TicketStatus } from "./ticket";

/** What the back end can look for; lists are sent as JSON texts, and absent values not at all. */
export interface TicketsQuery {
  searchParam?: string;
  pageNumber?: number | string;
  tags?: string;
  users?: string;
  /** A status, or "all", "group", "active". */
  status?: string;
  date?: string;
  updatedAt?: string;
  showAll?: boolean | string;
  queueIds?: string;
  withUnreadMessages?: string;
  isGroup?: string;
  workflowStatus?: string;
  sort?: string;
  whatsappIds?: string;
  dateFrom?: string;
  dateTo?: string;
  rarePreference?: string;
}

export interface TicketsPage {
  tickets: Ticket[];
  /** How many there are on all pages. */
  count: number;
  hasMore: boolean;
}

export async function readTickets(query: TicketsQuery, signal?: AbortSignal): Promise<TicketsPage> {
  const answer = await api.get<Partial<TicketsPage>>("/tickets", { params: query, signal }).then(body);
  return {
    tickets: identified(answer?.tickets),
    count: Number(answer?.count) || 0,
    hasMore: Boolean(answer?.hasMore),
  };
}

/** The same, for a list and the numbers beside it, which ask for it together when they appear. */
export function shareTickets(query: TicketsQuery, since?: number): Promise<TicketsPage> {
  const given = Object.entries(query).filter(([, value]) => value !== undefined);
  const key = given.map(([name, value]) => `${name}=${value}`).toSorted();
  return shareReading(`/tickets?${key.join("&")}`, () => readTickets(query), since);
}

/** Its messages are found by the number, which some back ends write as a text. */
const numbered = (ticket: Ticket): Ticket => ({ ...ticket, id: Number(ticket.id) });

/** A conversation by the key in its address: the uuid, or an id in older links. */
export const readTicketByKey = (key: string, signal: AbortSignal): Promise<Ticket> =>
  api
    .get<Ticket>(`/tickets/u/${encodeURIComponent(key)}`, { signal })
    .then(body)
    .then(numbered);

export const readTicket = (id: number, signal: AbortSignal): Promise<Ticket> =>
  api.get<Ticket>(`/tickets/${id}`, { signal }).then(body).then(numbered);

/** Closes or reopens a conversation in the agent's name. */
export function setTicketStatus(
  ticket: Pick<Ticket, "id" | "queue">,
  status: TicketStatus,
  user: Pick<User, "id">,
): Promise<unknown> {
  const queueId = ticket.queue?.id;
  return api.put(`/tickets/${ticket.id}`, { status, userId: user.id, ...(queueId ? { queueId } : {}) });
}
