import { messageOf, type TicketEvent, ticketIdOf } from "./ticketEvents";

const repeatWithin = 800;

function keyOf(topic: string, event: TicketEvent): string {
  const { ticket } = event;
  const message = messageOf(event);
  return [
    topic,
    event.action,
    ticketIdOf(event),
    ticket?.status,
    ticket?.queueId,
    ticket?.userId,
    ticket?.unreadMessages,
    ticket?.lastMessage,
    ticket?.updatedAt,
    // Tags change without touching anything else.
    ticket?.tags?.map(({ id }) => id).join(),
    message?.id,
    message?.updatedAt,
    // Received and read, one right after the other.
    message?.ack,
  ].join("|");
}

/** Tells an event that came before within a moment: several workers of the back end may send the same one. */
export function createRepeatFilter(
  now: () => number = Date.now,
): (topic: string, event: TicketEvent) => boolean {
  const seen = new Map<string, number>();
  return (topic, event) => {
    // These two set a state, whatever came before; between two of them a new message may have come.
    if (event.action === "updateUnread" || event.action === "delete") return false;
    const time = now();
    const key = keyOf(topic, event);
    const repeated = time - (seen.get(key) ?? Number.NEGATIVE_INFINITY) < repeatWithin;
    // The oldest stand first, so that forgetting costs nothing in a storm.
    seen.delete(key);
    seen.set(key, time);
    for (const [old, when] of seen) {
      if (time - when < repeatWithin) break;
      seen.delete(old);
    }
    return repeated;
  };
}
