interface Props {
  open: boolean;
  handleClose: () => void;
  ticketId: number;
}

export function TicketMessagesDialog(_props: Props) {
  return null;
}
