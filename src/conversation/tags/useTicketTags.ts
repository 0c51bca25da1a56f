/*
 * Keeps a conversation's tags on screen while changes travel to the back end. A change shows at
 * once, then waits in a promise chain for its turn, and its end confirms or takes back what is
 * shown.
 */
import { useEffect, useRef, useState } from "react";
import type { Tag } from "../../administration/tags/tag";
import { syncTicketTags } from "../../administration/tags/tagService";
import type { Ticket } from "../../attendance/tickets/ticket";
import { onePress } from "../../core/browser/onePress";
import { keepPageUntil } from "../../core/browser/reloadGuard";
import { useIsShown } from "../../core/data/useIsShown";
import { toastError } from "../../core/http/toastError";
import { beginChange, endChange, followRecord, startTags } from "./ticketTags";

/**
 * The tags of one conversation. Each change sends all of them, so the changes go out one after another. `onStored`
 * hears of each that was stored: the event may leave it out.
 */
export function useTicketTags(ticket: Ticket, onStored: (tags: Tag[]) => void) {
  const [held, setHeld] = useState(() => startTags(ticket.tags));
  const [record, setRecord] = useState(ticket);
  const line = useRef(Promise.resolve());
  const latest = useRef(held.shown);
  const isShown = useIsShown();
  useEffect(() => {
    latest.current = held.shown;
  }, [held.shown]);

  // Adjusting state during render spares a frame with old tags; storing the ticket first ends the
  // repetition.
  if (record !== ticket) {
    setRecord(ticket);
    setHeld(followRecord(held, ticket.tags));
  }

  const change = (edit: (shown: Tag[]) => Tag[]) => {
    onePress();
    const tags = edit(latest.current);
    // Set before React renders again, so two quick edits build on each other: adding b, then c, to
    // [a] sends [a, b], then [a, b, c].
    latest.current = tags;
    setHeld((former) => beginChange(former, tags));
    line.current = line.current.then(async () => {
      try {
        await keepPageUntil(syncTicketTags(ticket.id, tags));
        setHeld((former) => endChange(former, tags));
        onStored(tags);
      } catch (failure) {
        toastError(failure, true, { about: isShown() ? undefined : ticket.contact?.name });
        setHeld((former) => endChange(former, undefined));
      }
    });
  };
  return { tags: held.shown, change };
}
