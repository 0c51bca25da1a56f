import type { Ticket } from "../../attendance/tickets/ticket";

interface Props {
  ticket: Ticket;
  compact?: boolean;
}

export function TicketTagsEditor(_props: Props) {
  return null;
}
