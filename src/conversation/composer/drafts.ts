const keyOf = (ticketId: number) => `tarvix:draft:${ticketId}`;

/** What was typed in a conversation and not sent, as it was typed. */
export function readDraft(ticketId: number): string {
  try {
    return localStorage.getItem(keyOf(ticketId)) ?? "";
  } catch {
    return "";
  }
}

export function keepDraft(ticketId: number, text: string): void {
  try {
    if (text.trim()) localStorage.setItem(keyOf(ticketId), text);
    else localStorage.removeItem(keyOf(ticketId));
  } catch {
    // A full storage must not keep anybody from writing.
  }
}
