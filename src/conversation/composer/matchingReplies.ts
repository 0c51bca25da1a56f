import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { normalizeSearchText } from "../../core/format/searchText";

/** After a "/" the field names the replies that are looked for. */
export function matchingReplies(replies: QuickMessage[], inputMessage: string): QuickMessage[] {
  if (!inputMessage.startsWith("/")) return replies;
  const search = normalizeSearchText(inputMessage.slice(1));
  return replies.filter(({ shortcode, message, category }) =>
    normalizeSearchText(`${shortcode} ${message ?? ""} ${category ?? ""}`).includes(search),
  );
}
