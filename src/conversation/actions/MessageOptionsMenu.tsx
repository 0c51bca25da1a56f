import type { Message } from "../messages/message";

interface Props {
  /** The message that the menu is about; it may be forgotten once the menu has closed. */
  message: Message | null | undefined;
  menuOpen: boolean;
  handleClose: () => void;
  /** The message's options button. */
  anchorEl: HTMLElement | null | undefined;
}

export function MessageOptionsMenu(_props: Props) {
  return null;
}
