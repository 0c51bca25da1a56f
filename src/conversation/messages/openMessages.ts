import { createStore } from "zustand/vanilla";
import type { Message } from "./message";

interface OpenConversation {
  /** What the list holds; nothing while its first page is on its way. */
  messages?: Message[];
  /** How many messages this page has sent to the conversation. */
  sent: number;
  /** How many messages of the company's side events have told of. */
  told: number;
  /** How often none told of something that was sent. */
  untold: number;
  /** How many lists show it; a dialog over an open conversation may show the same one. */
  lists: number;
}

/** The conversations that stand open, by ticket: here the list and those who send learn from each other. */
export const openMessages = createStore<Partial<Record<number, OpenConversation>>>(() => ({}));

const change = (ticketId: number, changed: Partial<OpenConversation>) =>
  openMessages.setState((held) => ({
    [ticketId]: { sent: 0, told: 0, untold: 0, lists: 0, ...held[ticketId], ...changed },
  }));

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

/** An event has told of a message of the company's side. */
export function noteTold(ticketId: number): void {
  const open = openMessages.getState()[ticketId];
  if (open) change(ticketId, { told: open.told + 1 });
}

/** The event of a message comes before the answer to whoever sends it, or soon after. */
const eventTime = 3000;

/**
 * Something is on its way to the conversation. What this gives is called once it has gone out: its author wants to see
 * it, and the list asks for it when no event has brought it.
 */
export function beginSending(ticketId: number): () => void {
  const open = () => openMessages.getState()[ticketId];
  const before = open()?.told ?? 0;
  return () => {
    const shown = open();
    if (shown) change(ticketId, { sent: shown.sent + 1 });
    setTimeout(() => {
      const now = open();
      if (now && now.told <= before) change(ticketId, { untold: now.untold + 1 });
    }, eventTime);
  };
}
