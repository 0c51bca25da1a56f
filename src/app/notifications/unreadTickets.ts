import { overTicket, type Ticket } from "../../attendance/tickets/ticket";

interface UnreadTickets {
  tickets: Ticket[];
  /**
   * What events have said since the list was last asked for: a conversation with new messages, or null for one
   * that was read. The answer on its way may be older than they are.
   */
  since: ReadonlyMap<number, Ticket | null>;
}

export type UnreadChange =
  | { type: "asked" }
  | { type: "loaded"; tickets: Ticket[] }
  | { type: "written"; ticket: Ticket }
  | { type: "read"; ticketId: number | string };

export const noUnreadTickets: UnreadTickets = { tickets: [], since: new Map() };

const joined = (held: Ticket | null | undefined, came: Ticket) => (held ? overTicket(held, came) : came);

/** A burst of events is one change of the list, and copies it once however many there are. */
export function unreadTicketsReducer(held: UnreadTickets, changes: UnreadChange[]): UnreadTickets {
  let since = new Map(held.since);
  // The newest last, so that a new one is added at the end.
  let tickets = new Map(held.tickets.toReversed().map((ticket) => [Number(ticket.id), ticket]));
  for (const change of changes) {
    if (change.type === "asked") since = new Map();
    else if (change.type === "written") {
      const id = Number(change.ticket.id);
      tickets.set(id, joined(tickets.get(id), change.ticket));
      since.set(id, joined(since.get(id), change.ticket));
    } else if (change.type === "read") {
      tickets.delete(Number(change.ticketId));
      since.set(Number(change.ticketId), null);
    } else {
      tickets = new Map(change.tickets.toReversed().map((ticket) => [Number(ticket.id), ticket]));
      for (const [id, ticket] of since) {
        if (ticket) tickets.set(id, joined(tickets.get(id), ticket));
        else tickets.delete(id);
      }
    }
  }
  return { tickets: [...tickets.values()].reverse(), since };
}
