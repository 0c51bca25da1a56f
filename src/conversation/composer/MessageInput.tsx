import type { Contact } from "../../administration/contacts/contact";
import type { Ticket } from "../../attendance/tickets/ticket";

interface Props {
  focused?: boolean;
  ticketId: number;
  ticketStatus: Ticket["status"];
  ticket: Ticket;
  contact: Contact;
  /** Somebody has to take the conversation before anybody answers. */
  requiresAssumption?: boolean;
}

export function MessageInput(_props: Props) {
  return null;
}
