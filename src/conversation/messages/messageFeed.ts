import type { Message } from "./message";
import type { MessagesAction } from "./messagesReducer";

export interface MessagesPage {
  messages: Message[];
  hasMore: boolean;
}

type Ask = (pageNumber: number, signal: AbortSignal) => Promise<MessagesPage>;

/** Brings pages and events to a list in an order in which neither undoes the other. */
export function createMessageFeed(change: (action: MessagesAction) => void, ask: Ask) {
  const known = new Set<number>();
  let opened = false;
  /** For each page on its way: what happened since it was asked for, and may be older in it. */
  const meanwhile = new Set<MessagesAction[]>();

  const apply = (action: MessagesAction) => {
    if (action.type === "LOAD_MESSAGES") for (const { id } of action.payload) known.add(id);
    if (action.type === "ADD_MESSAGE") known.add(action.payload.id);
    change(action);
  };
  /** Tells which of the page's messages were known before. */
  const read = async (pageNumber: number, signal: AbortSignal) => {
    const events: MessagesAction[] = [];
    meanwhile.add(events);
    try {
      const { messages, hasMore } = await ask(pageNumber, signal);
      signal.throwIfAborted();
      const fresh = messages.some(({ id }) => !known.has(id));
      apply({ type: "LOAD_MESSAGES", payload: messages });
      events.forEach(apply);
      opened = true;
      return { messages, fresh, hasMore };
    } finally {
      meanwhile.delete(events);
    }
  };

  return {
    read,
    event(action: MessagesAction) {
      for (const events of meanwhile) events.push(action);
      apply(action);
    },
    /** Reads from the newest page back to where the list had got to, however much was missed. */
    async catchUp(signal: AbortSignal) {
      // The first page is still to be asked for, and will hold everything.
      if (!opened && !meanwhile.size) return;
      const before = new Set(known);
      let gap = opened;
      let pageNumber = 1;
      do {
        const { messages, hasMore } = await read(pageNumber, signal);
        gap &&= hasMore && !messages.some(({ id }) => before.has(id));
        pageNumber++;
      } while (gap);
    },
  };
}
