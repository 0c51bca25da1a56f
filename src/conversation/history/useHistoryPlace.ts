import { type RefObject, useLayoutEffect, useRef } from "react";
import type { TicketHistoryItem } from "./ticketHistory";

/**
 * Keeps what is being read where it is when a further page brings earlier entries above it. `conversation` names
 * what the entries belong to; another one starts at its beginning.
 */
export function useHistoryPlace(
  scroller: RefObject<HTMLElement | null>,
  conversation: string,
  items: TicketHistoryItem[],
): void {
  const first = useRef<{ conversation: string; entry: Element; top: number }>(null);
  useLayoutEffect(() => {
    const area = scroller.current;
    const entry = items.length ? area?.querySelector("[data-entry]") : null;
    if (!area || !entry) {
      first.current = null;
      return;
    }
    const topOf = (one: Element) =>
      one.getBoundingClientRect().top - area.getBoundingClientRect().top + area.scrollTop;
    const before = first.current;
    if (before?.conversation === conversation && before.entry !== entry && before.entry.isConnected) {
      area.scrollBy(0, topOf(before.entry) - before.top);
    }
    first.current = { conversation, entry, top: topOf(entry) };
  }, [scroller, conversation, items]);
}
