import type { Contact } from "../../administration/contacts/contact";
import { numericId, sameId } from "../../core/data/records";
import { hasKey } from "./isOpenTicket";
import { overTicket, type Ticket } from "./ticket";

export type TicketsAction =
  | { type: "LOAD_TICKETS"; payload: Ticket[] }
  | { type: "UPDATE_TICKET"; payload: Ticket }
  /** As UPDATE_TICKET, for lists in which only the back end knows whether and where a new row belongs. */
  | { type: "UPDATE_KNOWN_TICKET"; payload: Ticket }
  | { type: "UPDATE_TICKET_UNREAD_MESSAGES"; payload: Ticket }
  | { type: "UPDATE_TICKET_CONTACT"; payload: Partial<Contact> }
  | { type: "UPDATE_TICKET_PRESENCE"; payload: { ticketId: number; presence: string } }
  | { type: "RESET_UNREAD"; payload: number }
  | { type: "DELETE_TICKET"; payload: number }
  | { type: "RESET" }
  | { type: "BATCH"; payload: TicketsAction[] };

/** What a row says of its conversation; a change of any of these is worth a redraw. */
export function ticketProjection(ticket: Ticket) {
  const { contact, queue, user } = ticket;
  return {
    id: ticket.id,
    uuid: ticket.uuid,
    status: ticket.status,
    queueId: ticket.queueId,
    userId: ticket.userId,
    unreadMessages: ticket.unreadMessages,
    lastMessage: ticket.lastMessage,
    updatedAt: ticket.updatedAt,
    workflowStatus: ticket.workflowStatus,
    presence: ticket.presence,
    contactId: ticket.contactId,
    contactName: contact?.name,
    contactNumber: contact?.number,
    contactProfilePicUrl: contact?.profilePicUrl,
    queueName: queue?.name,
    userName: user?.name,
  };
}

/** Chips and rights hang on these too, and they may change alone: a tag is set, an agent joins. */
const details = [
  "tags",
  "operational",
  "ticketUsers",
  "users",
  "whatsapp",
  "chatbot",
  "channelType",
  "isGroup",
  "lastMessageMeta",
] as const;

function saysTheSame(one: Ticket, other: Ticket): boolean {
  const former = ticketProjection(one);
  const next = ticketProjection(other);
  return (
    Object.entries(former).every(([field, value]) => Object.is(value, next[field as keyof typeof next])) &&
    details.every(
      (field) => one[field] === other[field] || JSON.stringify(one[field]) === JSON.stringify(other[field]),
    )
  );
}

const holds = (contact: Contact | undefined, news: Partial<Contact>) =>
  Object.entries(news).every(
    ([field, value]) => JSON.stringify(contact?.[field as keyof Contact]) === JSON.stringify(value),
  );

function overlay(held: Ticket, came: Ticket): Ticket {
  const merged = overTicket(held, came);
  return saysTheSame(held, merged) ? held : merged;
}

/**
 * The list while a batch of changes passes: every row is found by its id, and the order is written once at
 * the end, so that a storm over thousands of rows costs one pass.
 */
class Draft {
  private readonly rows = new Map<number, { ticket: Ticket; place: number }>();
  private top = -1;
  private bottom: number;
  private changed = false;
  private reordered = false;

  constructor(private readonly list: Ticket[]) {
    this.bottom = list.length;
    for (const [place, ticket] of list.entries()) this.rows.set(Number(ticket.id), { ticket, place });
  }

  put(came: Ticket | undefined, { moveToTop = false, append = false, onlyKnown = false } = {}): void {
    const id = numericId(came?.id);
    if (!came || id === undefined) return;
    const ticket = came.id === id ? came : { ...came, id };
    const row = this.rows.get(id);
    if (!row) {
      if (onlyKnown) return;
      this.rows.set(id, { ticket, place: append ? this.bottom++ : this.top-- });
      this.changed = this.reordered = true;
      return;
    }
    const merged = overlay(row.ticket, ticket);
    if (merged === row.ticket) return;
    row.ticket = merged;
    this.changed = true;
    if (moveToTop && row.place > this.top + 1) {
      row.place = this.top--;
      this.reordered = true;
    }
  }

  putContact(contact: Partial<Contact>): void {
    for (const row of this.rows.values()) {
      const held = row.ticket.contact;
      if (!sameId(row.ticket.contactId, contact.id) || holds(held, contact)) continue;
      row.ticket = { ...row.ticket, contact: { ...held, ...contact } };
      this.changed = true;
    }
  }

  set<Field extends keyof Ticket>(id: unknown, field: Field, value: Ticket[Field]): void {
    const row = this.rows.get(Number(id));
    // No count and a count of nothing are the same.
    if (!row || (row.ticket[field] || undefined) === (value || undefined)) return;
    row.ticket = { ...row.ticket, [field]: value };
    this.changed = true;
  }

  drop(id: unknown): void {
    if (this.rows.delete(Number(id))) this.changed = this.reordered = true;
  }

  clear(): void {
    for (const id of this.rows.keys()) this.drop(id);
  }

  done(): Ticket[] {
    if (!this.changed) return this.list;
    const rows = [...this.rows.values()];
    if (this.reordered) rows.sort((one, other) => one.place - other.place);
    return rows.map(({ ticket }) => ticket);
  }
}

function apply(draft: Draft, action: TicketsAction): void {
  switch (action.type) {
    case "LOAD_TICKETS":
      for (const ticket of action.payload) draft.put(ticket, { append: true });
      break;
    case "UPDATE_TICKET":
      draft.put(action.payload);
      break;
    case "UPDATE_KNOWN_TICKET":
      draft.put(action.payload, { onlyKnown: true });
      break;
    case "UPDATE_TICKET_UNREAD_MESSAGES":
      draft.put(action.payload, { moveToTop: true });
      break;
    case "UPDATE_TICKET_CONTACT":
      draft.putContact(action.payload);
      break;
    case "UPDATE_TICKET_PRESENCE":
      draft.set(action.payload.ticketId, "presence", action.payload.presence);
      break;
    case "RESET_UNREAD":
      draft.set(action.payload, "unreadMessages", 0);
      break;
    case "DELETE_TICKET":
      draft.drop(action.payload);
      break;
    case "RESET":
      draft.clear();
      break;
    case "BATCH":
      for (const each of action.payload) apply(draft, each);
      break;
  }
}

/** The rows of one list. What changes nothing gives the very same array back. */
export function ticketsListReducer(list: Ticket[], action: TicketsAction): Ticket[] {
  const draft = new Draft(list);
  apply(draft, action);
  return draft.done();
}

/** One conversation joins the list, or changes its row there. */
export function mergeTicket(
  list: Ticket[],
  ticket: Ticket | undefined,
  options: { moveToTop?: boolean; append?: boolean } = {},
): Ticket[] {
  const draft = new Draft(list);
  draft.put(ticket, options);
  return draft.done();
}

/** The list as the back end has it now. Rows that say the same stay the records they are. */
export function replaceTickets(list: Ticket[], answer: Ticket[]): Ticket[] {
  const held = new Map(list.map((ticket) => [Number(ticket.id), ticket]));
  const fresh = ticketsListReducer([], { type: "LOAD_TICKETS", payload: answer }).map((ticket) => {
    const former = held.get(Number(ticket.id));
    return former ? overlay(former, ticket) : ticket;
  });
  const same = fresh.length === list.length && fresh.every((ticket, place) => ticket === list[place]);
  return same ? list : fresh;
}

/** What somebody is reading holds nothing unread, whatever the back end counts until it hears of that. */
export function withRead(list: Ticket[], readKey: string | undefined): Ticket[] {
  const place = readKey === undefined ? -1 : list.findIndex((ticket) => hasKey(ticket, readKey));
  const ticket = list[place];
  return ticket?.unreadMessages ? list.with(place, { ...ticket, unreadMessages: 0 }) : list;
}
