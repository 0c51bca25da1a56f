import type { Contact } from "../../administration/contacts/contact";
import { numericId, sameId } from "../../core/data/records";
import { paths } from "../../core/routes/paths";
import { storedCompanyId } from "../../core/session/storedSession";
import type { User } from "../../core/session/user";
import { canAccessTicket } from "../access/ticketAccess";
import { isGroupTicket, overTicket, type Ticket } from "../tickets/ticket";

/** The conversation on the screen. Its contact follows events of its own. */
export interface OpenTicket {
  ticket: Ticket;
  contact: Contact;
}

const isUnowned = ({ userId, user }: Ticket) => !numericId(userId) && !numericId(user?.id);

/** Nobody attends the conversation yet: an agent has to take it before answering. */
export const requiresAssumption = (ticket: Ticket): boolean =>
  ticket.status !== "closed" && isUnowned(ticket);

/** A colleague took the conversation while this agent was looking at it. */
export const isHeldByColleague = (ticket: Ticket, user: User): boolean =>
  ticket.status !== "closed" && !isUnowned(ticket) && !canAccessTicket(ticket, user);

/** Where a conversation belongs that was just read: on this screen, with the finished ones, or nowhere. */
export function admitTicket(ticket: Ticket, user: User, pathname: string): "shown" | "finished" | "denied" {
  const companyId = numericId(user.companyId ?? storedCompanyId());
  // Waiting work of the own company may be taken by anybody, whatever queue it stands in.
  const free = requiresAssumption(ticket) && sameId(ticket.companyId, companyId);
  if (!free && !canAccessTicket(ticket, user)) return "denied";
  const finished =
    ticket.status === "closed" &&
    !isGroupTicket(ticket) &&
    pathname.startsWith(`${paths.attendance}/`) &&
    !pathname.startsWith(paths.finishedTickets());
  return finished ? "finished" : "shown";
}

/** What arrived of the conversation joins what is known of it. */
export const withTicket =
  (ticket: Pick<Ticket, "id"> & Partial<Ticket>) =>
  (held: OpenTicket | undefined): OpenTicket | undefined =>
    held && sameId(held.ticket.id, ticket.id)
      ? {
          ticket: { ...overTicket(held.ticket, ticket), id: held.ticket.id },
          contact: ticket.contact ?? held.contact,
        }
      : held;

export const withContact =
  (contact: Partial<Contact>) =>
  (held: OpenTicket | undefined): OpenTicket | undefined =>
    held && sameId(held.contact?.id, contact.id)
      ? { ...held, contact: { ...held.contact, ...contact } }
      : held;
