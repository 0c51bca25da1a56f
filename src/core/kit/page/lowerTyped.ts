import type { ChangeEvent } from "react";

/** What is typed into a search, in lower case, as the lists search for it. */
export function lowerTyped({ target }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>): string {
  const text = target.value.toLowerCase();
  if (text !== target.value) {
    // Writing the text ourselves keeps the cursor where it is; left to the next drawing it jumps to the end.
    const cursor = target.selectionStart;
    target.value = text;
    target.setSelectionRange(cursor, cursor);
  }
  return text;
}
