export const draftPrefix = "tarvix:draft:";
const authorKey = "tarvix:draft-author";

export const storedKeys = () =>
  Array.from({ length: localStorage.length }, (_, place) => localStorage.key(place) ?? "");

/** Empties the storage but for the drafts, which go on waiting for their author. */
export function clearAllButDrafts(): void {
  for (const key of storedKeys()) {
    if (key !== authorKey && !key.startsWith(draftPrefix)) localStorage.removeItem(key);
  }
}

/** Drafts belong to a person. Whoever signs in after somebody else finds none. */
export function claimDrafts(userId: number): void {
  try {
    const author = localStorage.getItem(authorKey);
    if (author === String(userId)) return;
    const drafts = storedKeys().filter((key) => key.startsWith(draftPrefix));
    if (author) for (const key of drafts) localStorage.removeItem(key);
    localStorage.setItem(authorKey, String(userId));
  } catch {
    // Without a storage there are no drafts.
  }
}
