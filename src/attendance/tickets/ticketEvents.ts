/*
 * Translates one realtime event into what one list has to do: actions for its reducer, perhaps a
 * reason to load again, perhaps a reason why the conversation was kept back. readEvent picks the
 * reader by the event's origin; the readers for tickets, messages and the monitor let judgeTicket
 * decide where the conversation stands, then choose the action by that verdict and by whether the
 * list is filtered. Nothing is dispatched or requested here, so the caller has to carry out the
 * outcome.
 */
import type { Contact } from "../../administration/contacts/contact";
import type { Message } from "../../conversation/messages/message";
import { numericId } from "../../core/data/records";
import { lastMessageMetaOf } from "./lastMessageMeta";
import type { Ticket } from "./ticket";
import { judgeTicket, type ListCriteria } from "./ticketMembership";
import type { TicketsAction } from "./ticketsListReducer";

/**
 * Merges these events into the interface that the realtime module declares; it adds types only and
 * leaves nothing at run time.
 */
declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    ticket:
      | { action: "update"; ticket: Ticket }
      /** Read by somebody, or gone. */
      | { action: "updateUnread" | "delete"; ticketId: number };
    /** The user may not see this conversation any more. */
    "ticket-access-denied": { ticketId: number; message?: string };
    presence: { ticketId: number; presence: string };
    /** An automation has done something in a conversation, which is not always told. */
    "automation-monitor": Pick<TicketEvent, "ticket" | "monitor" | "automation">;
    "queue-alert": {
      ticket?: Ticket;
      message?: string;
      /**
       * The intersection accepts any other string while editors still suggest the two known
       * values.
       */
      type?: "pending" | "pending_auto_assigned" | (string & {});
    };
  }
}

/**
 * "queue-alert" is declared above but isn't an origin, so readEvent has no case for it.
 */
export type EventOrigin =
  "ticket" | "appMessage" | "automation-monitor" | "presence" | "contact" | "ticket-access-denied";

/** Any event that a list of conversations follows, as far as lists read it. */
export interface TicketEvent {
  id?: number;
  action?: string;
  ticket?: Ticket;
  ticketId?: number;
  /**
   * A record for chat messages, a plain text in a notice such as "ticket-access-denied"; messageOf
   * tells them apart.
   */
  message?: { id?: number | string; ticketId?: number; ack?: number; updatedAt?: string } | string;
  contact?: Partial<Contact>;
  presence?: string;
  monitor?: { ticket?: Ticket };
  automation?: { ticket?: Ticket };
}

interface Outcome {
  actions: TicketsAction[];
  /** Why the list has to ask the back end again. */
  reload?: string;
  /** The conversation was kept from this agent, for this reason. */
  denied?: string;
}

/**
 * One object shared by all events without effect, so whoever receives it mustn't add to its
 * actions.
 */
const nothing: Outcome = { actions: [] };
const does = (...actions: TicketsAction[]): Outcome => ({ actions });

export const messageOf = ({ message }: TicketEvent) => (typeof message === "object" ? message : undefined);

/**
 * The most explicit source wins; the event's own id comes last, since it may stand for something
 * else when a ticket or message is there.
 */
export const ticketIdOf = (event: TicketEvent): number | undefined =>
  event.ticket?.id ?? event.ticketId ?? messageOf(event)?.ticketId ?? event.id;

/**
 * Reading and deletion need no verdict: the reducer ignores an id that the list doesn't hold.
 */
function readTicket({ action, ticket, ticketId }: TicketEvent, list: ListCriteria): Outcome {
  const id = numericId(ticketId);
  if (action === "updateUnread" && id) return does({ type: "RESET_UNREAD", payload: id });
  if (action === "delete" && id) return does({ type: "DELETE_TICKET", payload: id });
  // Past this line the ticket exists and has a usable id, which the assertions below rely on.
  if (action !== "update" || !numericId(ticket?.id)) return nothing;
  const verdict = judgeTicket(ticket!, list);
  // Any verdict but "belongs" takes the row out, and for a list that never had it this changes
  // nothing.
  if (verdict !== "belongs") {
    return {
      ...does({ type: "DELETE_TICKET", payload: Number(ticket!.id) }),
      ...(verdict === "hidden" && { denied: "socket_visibility_denied" }),
    };
  }
  if (!list.filtered) return does({ type: "UPDATE_TICKET", payload: ticket! });
  // A known row changes at once, while a new one waits for the reload, because only the back end
  // can place it.
  return { ...does({ type: "UPDATE_KNOWN_TICKET", payload: ticket! }), reload: "filtered_list_update" };
}

/** The conversation with what stands beside it in the event: its contact, and what the message means for its row. */
function whole(event: TicketEvent, { messenger }: ListCriteria): Ticket | undefined {
  const { action, ticket, contact } = event;
  const message = messageOf(event) as Partial<Message> | undefined;
  if (!ticket) return undefined;
  const known = contact ? { ...ticket, contact: contact as Contact } : ticket;
  // Only messenger lists show this, so other lists are spared the work. The event's own ticket is
  // copied, never changed, since other lists read it too.
  const meta =
    messenger && message && lastMessageMetaOf({ action, message, lastMessage: ticket.lastMessage });
  return meta ? { ...known, lastMessageMeta: meta } : known;
}

/**
 * Gentler than readTicket: a hidden conversation is only reported and one that belongs elsewhere
 * is ignored, so a message removes a row only when its status or stage has moved on.
 */
function readMessage(event: TicketEvent, list: ListCriteria): Outcome {
  const { action } = event;
  const ticket = whole(event, list);
  if (!ticket || !numericId(ticket.id)) return nothing;
  const verdict = judgeTicket(ticket, list);
  if (verdict === "hidden") return { actions: [], denied: "socket_message_denied" };
  if (verdict === "moved") return does({ type: "DELETE_TICKET", payload: Number(ticket.id) });
  if (verdict !== "belongs" || (action !== "create" && action !== "update")) return nothing;
  // A change to an existing message, such as its delivery, must not lift the row to the top or
  // cause a reload.
  if (action === "update") {
    return does({ type: list.filtered ? "UPDATE_KNOWN_TICKET" : "UPDATE_TICKET", payload: ticket });
  }
  if (list.filtered) {
    return { ...does({ type: "UPDATE_KNOWN_TICKET", payload: ticket }), reload: "filtered_list_message" };
  }
  // What an automation attends keeps its place in the usual lists; elsewhere who writes comes first.
  const type = list.workflowStatus && !list.messenger ? "UPDATE_TICKET" : "UPDATE_TICKET_UNREAD_MESSAGES";
  return does({ type, payload: ticket });
}

function readMonitor({ ticket, monitor, automation }: TicketEvent, list: ListCriteria): Outcome {
  // The conversation may come in any of three places; the first one present is taken.
  const told = ticket ?? monitor?.ticket ?? automation?.ticket;
  const verdict = told && numericId(told.id) ? judgeTicket(told, list) : undefined;
  if (told && verdict === "belongs") {
    return does({ type: list.filtered ? "UPDATE_KNOWN_TICKET" : "UPDATE_TICKET", payload: told });
  }
  // Reached without a conversation that belongs. Lists of a stage then load again, so an empty
  // event gives the "automatico" list a reload and the "open" list nothing.
  return {
    actions: told && verdict === "moved" ? [{ type: "DELETE_TICKET", payload: Number(told.id) }] : [],
    ...(list.workflowStatus && { reload: "automation_monitor_without_ticket" }),
  };
}

/** What an event of the company means for one list. Each list decides alone. */
export function readEvent(origin: EventOrigin, event: TicketEvent, list: ListCriteria): Outcome {
  const { contact, presence } = event;
  const ticketId = numericId(event.ticketId);
  // Nothing is returned after the switch, so a new origin needs a case of its own.
  switch (origin) {
    case "ticket":
      return readTicket(event, list);
    case "appMessage":
      return readMessage(event, list);
    case "automation-monitor":
      return readMonitor(event, list);
    case "presence":
      // An empty presence passes, so that a former one can be cleared.
      return ticketId && presence !== undefined
        ? does({ type: "UPDATE_TICKET_PRESENCE", payload: { ticketId, presence } })
        : nothing;
    case "contact":
      // No verdict is needed, as the reducer touches only rows with this contact's id.
      return event.action === "update" && contact?.id
        ? does({ type: "UPDATE_TICKET_CONTACT", payload: contact })
        : nothing;
    case "ticket-access-denied":
      return ticketId ? does({ type: "DELETE_TICKET", payload: ticketId }) : nothing;
  }
}
