import type { Message } from "../../conversation/messages/message";
import { sameId } from "../../core/data/records";
import type { Ticket } from "../tickets/ticket";

/** How long ago a time was, in the largest unit that fits; nothing for what is no time. */
export function ticketAge(time: string | null | undefined, now: number): string | undefined {
  const then = time ? Date.parse(time) : Number.NaN;
  if (Number.isNaN(then)) return undefined;
  const minutes = Math.max(0, Math.floor((now - then) / 60_000));
  if (minutes < 60) return `${minutes} min`;
  if (minutes < 1440) return `${Math.floor(minutes / 60)} h`;
  return `${Math.floor(minutes / 1440)} d`;
}

/** When the company last answered the customer. Notes between agents are no answer. */
export function lastReplyTime(ticket: Ticket, messages: Message[]): string | null | undefined {
  const reply = messages.findLast(
    ({ ticketId, fromMe, mediaType, channelType }) =>
      sameId(ticketId, ticket.id) && fromMe && mediaType !== "system" && channelType !== "internal",
  );
  return reply?.createdAt ?? ticket.operational?.lastReplyAt;
}
