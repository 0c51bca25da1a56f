import type { Ticket } from "../../attendance/tickets/ticket";
import type { Message } from "./message";

interface Props {
  ticket: Ticket;
  ticketId: number;
  isGroup: boolean;
  onMessagesLoad?: (messages: Message[]) => void;
}

export function MessagesList(_props: Props) {
  return null;
}
