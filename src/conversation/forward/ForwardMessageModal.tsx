import type { Message } from "../messages/message";

interface Props {
  modalOpen: boolean;
  /** In the order in which they were chosen. */
  messages: Message[];
  onClose: () => void;
}

export function ForwardMessageModal(_props: Props) {
  return null;
}
