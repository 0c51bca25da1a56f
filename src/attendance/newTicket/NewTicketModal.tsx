import type { Contact } from "../../administration/contacts/contact";
import type { Ticket } from "../tickets/ticket";

interface Props {
  modalOpen: boolean;
  initialContact?: Partial<Contact> | null;
  initialNumber?: string;
  initialName?: string;
  /** Called with the new conversation, or with nothing when the agent gives up. */
  onClose: (ticket?: Ticket) => void;
}

export function NewTicketModal(_props: Props) {
  return null;
}
