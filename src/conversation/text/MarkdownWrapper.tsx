import type { Message } from "../messages/message";

interface Props {
  children?: string | null;
  message?: Message;
}

export function MarkdownWrapper(_props: Props) {
  return null;
}
