interface Props {
  /** The key in the address: the uuid, or an id in older links. */
  ticketKey: string;
}

export function TicketScreen(_props: Props) {
  return null;
}
