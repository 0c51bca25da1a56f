/** A message that the company keeps ready. */
export interface QuickMessage {
  id: number;
  shortcode: string;
  /** With variables such as "{{firstName}}". */
  message?: string | null;
  category?: string | null;
  /** Where the back end keeps its file. */
  mediaPath?: string | null;
  editBeforeSend?: boolean;
}

/** After a "/" the field names the replies that are looked for. */
export function matchingReplies(replies: QuickMessage[], inputMessage: string): QuickMessage[] {
  if (!inputMessage.startsWith("/")) return replies;
  const search = inputMessage.slice(1).toLowerCase();
  return replies.filter(({ shortcode, message, category }) =>
    `${shortcode} ${message ?? ""} ${category ?? ""}`.toLowerCase().includes(search),
  );
}
