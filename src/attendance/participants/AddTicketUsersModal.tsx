interface Props {
  open: boolean;
  onClose: () => void;
  ticketId: number;
}

export function AddTicketUsersModal(_props: Props) {
  return null;
}
