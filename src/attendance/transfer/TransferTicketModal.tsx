interface Props {
  modalOpen: boolean;
  onClose: () => void;
  ticketid: number;
}

export function TransferTicketModal(_props: Props) {
  return null;
}
