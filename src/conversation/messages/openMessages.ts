import { createStore } from "zustand/vanilla";
import type { Message } from "./message";

interface OpenConversation {
  /** What the list holds; nothing while its first page is on its way. */
  messages?: Message[];
  /** How many messages this page has sent to the conversation. */
  sent: number;
  /** How many lists show it; a dialog over an open conversation may show the same one. */
  lists: number;
}

/** The conversations that stand open, by ticket: here the list and those who send learn from each other. */
export const openMessages = createStore<Partial<Record<number, OpenConversation>>>(() => ({}));

const change = (ticketId: number, changed: Partial<OpenConversation>) =>
  openMessages.setState((held) => ({ [ticketId]: { sent: 0, lists: 0, ...held[ticketId], ...changed } }));

export const showMessages = (ticketId: number, messages: Message[]): void => change(ticketId, { messages });

/** One more list shows the conversation, until it calls what it gets. Only the last one takes the record along. */
export function joinMessages(ticketId: number): () => void {
  const lists = () => openMessages.getState()[ticketId]?.lists ?? 0;
  change(ticketId, { lists: lists() + 1 });
  return () => {
    if (lists() > 1) change(ticketId, { lists: lists() - 1 });
    else openMessages.setState({ [ticketId]: undefined });
  };
}

/** A message of one's own has gone out, which its author wants to see. */
export function noteSent(ticketId: number): void {
  const open = openMessages.getState()[ticketId];
  if (open) change(ticketId, { sent: open.sent + 1 });
}
