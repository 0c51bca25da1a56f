interface Props {
  ticketId: number;
}

export function PreviousConversations(_props: Props) {
  return null;
}
