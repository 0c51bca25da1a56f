import type { Contact } from "../../administration/contacts/contact";
import type { Ticket } from "../../attendance/tickets/ticket";

interface Props {
  ticket: Ticket;
  contact: Contact;
  presentation?: "classic" | "focused" | "horizontal";
  quickActionsDisabled?: boolean;
  quickActionsOnly?: boolean;
  collapsed?: boolean;
  onToggleCollapse?: () => void;
  onCustomerContext?: (context: { ticketId: number; companyId: number; identified: boolean }) => void;
}

export function CustomerPanel(_props: Props) {
  return null;
}
