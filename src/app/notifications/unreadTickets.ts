import type { Ticket } from "../../attendance/tickets/ticket";
import { putRecord } from "../../core/data/records";

export interface UnreadTickets {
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

function applyChange({ tickets, since }: UnreadTickets, change: UnreadChange): UnreadTickets {
  switch (change.type) {
    case "asked":
      return { tickets, since: new Map() };
    case "loaded": {
      const known = new Set(change.tickets.map(({ id }) => id));
      const arrived = [...since.values()].filter((ticket) => ticket !== null && !known.has(ticket.id));
      const answered = change.tickets
        .filter(({ id }) => since.get(id) !== null)
        .map((ticket) => since.get(ticket.id) ?? ticket);
      return { tickets: [...arrived.reverse(), ...answered] as Ticket[], since };
    }
    case "written": {
      const { ticket } = change;
      return { tickets: putRecord(tickets, ticket), since: new Map(since).set(Number(ticket.id), ticket) };
    }
    case "read": {
      const id = Number(change.ticketId);
      return { tickets: tickets.filter((ticket) => ticket.id !== id), since: new Map(since).set(id, null) };
    }
  }
}

/** A burst of events is one change of the list. */
export const unreadTicketsReducer = (held: UnreadTickets, changes: UnreadChange[]): UnreadTickets =>
  changes.reduce(applyChange, held);
