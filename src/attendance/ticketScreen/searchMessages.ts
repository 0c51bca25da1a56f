import type { Message } from "../../conversation/messages/message";

/** The messages in which the text stands, or whose writer is called so. */
export function searchMessages(messages: Message[], query: string): Message[] {
  if (!query.trim()) return [];
  const wanted = query.toLowerCase();
  return messages.filter(({ body, contact }) =>
    // A malformed message is passed over like any other that doesn't hold the text.
    [body, contact?.name].some((text) => `${text ?? ""}`.toLowerCase().includes(wanted)),
  );
}
