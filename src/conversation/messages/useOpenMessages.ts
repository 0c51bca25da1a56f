import { useEffect, useEffectEvent } from "react";
import { useStore } from "zustand";
import type { Message } from "./message";
import { joinMessages, openMessages, showMessages } from "./openMessages";

interface Options {
  /** None for a conversation that is only read. */
  ticketId: number | undefined;
  /** Unknown until the first page has come. */
  messages: Message[] | undefined;
  /** The person at this computer has sent something. */
  onSent: () => void;
}

/** Lets those who send to a conversation see what stands in it, and hears of them. */
export function useOpenMessages({ ticketId, messages, onSent }: Options): void {
  const sent = useStore(openMessages, (open) => (ticketId && open[ticketId]?.sent) || 0);
  const tell = useEffectEvent(onSent);
  useEffect(() => {
    if (sent) tell();
  }, [sent]);
  useEffect(() => {
    if (ticketId && messages) showMessages(ticketId, messages);
  }, [ticketId, messages]);
  useEffect(() => (ticketId ? joinMessages(ticketId) : undefined), [ticketId]);
}
