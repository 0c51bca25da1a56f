import type { QuickMessage } from "../../administration/quickMessages/quickMessage";

/** After a "/" the field names the replies that are looked for. */
export function matchingReplies(replies: QuickMessage[], inputMessage: string): QuickMessage[] {
  if (!inputMessage.startsWith("/")) return replies;
  const search = inputMessage.slice(1).toLowerCase();
  return replies.filter(({ shortcode, message, category }) =>
    `${shortcode} ${message ?? ""} ${category ?? ""}`.toLowerCase().includes(search),
  );
}
