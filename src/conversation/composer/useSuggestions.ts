import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { suggestAnswers } from "./suggestAnswers";

const typingPause = 1000;
const shortest = 3;

/** What stands behind a leading "!", nothing when there is none. */
export function promptOf(inputMessage: string): string | undefined {
  const text = inputMessage.trim();
  return text.startsWith("!") ? text.slice(1).trim() : undefined;
}

/** A text that begins with "!" asks the assistant for answers to choose from. */
export function useSuggestions(ticketId: number, inputMessage: string) {
  const prompt = promptOf(inputMessage) ?? "";
  const key = prompt.length < shortest ? null : `${ticketId} ${prompt}`;
  const { data, error, loading } = useLoad(key, (signal) => suggestAnswers(prompt, signal), {
    delay: typingPause,
    reread: false,
  });
  // While somebody writes on, the former suggestions stay until there are new ones.
  const [held, setHeld] = useState<{ ticketId: number; suggestions: string[] }>();
  if (data && held?.suggestions !== data) setHeld({ ticketId, suggestions: data });
  if (held && (!key || error || held.ticketId !== ticketId)) setHeld(undefined);
  const suggestions = data ?? held?.suggestions ?? [];
  return { open: key !== null && (loading || suggestions.length > 0), suggestions, loading };
}
