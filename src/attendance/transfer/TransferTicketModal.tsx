import type { Ticket } from "../tickets/ticket";

interface Props {
  modalOpen: boolean;
  onClose: () => void;
  ticket: Ticket;
}

export function TransferTicketModal(_props: Props) {
  return null;
}
