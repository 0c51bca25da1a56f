const prefix = "tarvix:draft:";
const authorKey = "tarvix:draft-author";
const keyOf = (ticketId: number) => prefix + ticketId;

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

/** Hears what another tab makes of a draft. */
export function followDraft(ticketId: number, onChange: (text: string) => void): () => void {
  const onStorage = ({ key, newValue }: StorageEvent) => {
    if (key === keyOf(ticketId)) onChange(newValue ?? "");
  };
  window.addEventListener("storage", onStorage);
  return () => window.removeEventListener("storage", onStorage);
}

/** Drafts belong to a person. Whoever signs in after somebody else finds none. */
export function claimDrafts(userId: number): void {
  try {
    const author = localStorage.getItem(authorKey);
    if (author === String(userId)) return;
    const keys = Array.from({ length: localStorage.length }, (_, place) => localStorage.key(place) ?? "");
    const drafts = keys.filter((key) => key.startsWith(prefix));
    if (author) for (const key of drafts) localStorage.removeItem(key);
    localStorage.setItem(authorKey, String(userId));
  } catch {
    // Without a storage there are no drafts.
  }
}
