import type { Message } from "./message";
import { dayOf, momentOf } from "./messageTime";

/** A message with what stands between it and the one before. */
export interface ConversationRow {
  message: Message;
  /** The day that begins here. */
  day?: string;
  /** When the former conversation with this customer ended, and this one began. */
  closedAt?: string;
  openedAt?: string;
  /** The other side speaks. */
  turns: boolean;
}

const startOfDay = ({ createdAt }: Message) => new Date(createdAt).setHours(0, 0, 0, 0) || 0;

export function conversationRows(messages: Message[]): ConversationRow[] {
  let day: number | undefined;
  return messages.map((message, place) => {
    const before = messages[place - 1];
    const row: ConversationRow = {
      message,
      turns: !!before && !before.fromMe !== !message.fromMe && message.mediaType !== "system",
    };
    const today = startOfDay(message);
    // The newest message follows the end of what has been read; its day is told once another one comes.
    if (today !== day && (!before || place < messages.length - 1)) row.day = dayOf(message.createdAt);
    day = today;
    if (before && before.ticketId !== message.ticketId) {
      row.closedAt = momentOf(before.createdAt);
      row.openedAt = momentOf(message.createdAt);
    }
    return row;
  });
}

export interface ConversationBlock {
  key: number;
  rows: ConversationRow[];
}

const blockLength = 40;

/**
 * Puts neighbouring rows together, so that the browser can pass over many of them at once. Blocks are counted from
 * a message that is held all the time: rows keep their block while others come in at both ends.
 */
export function conversationBlocks(rows: ConversationRow[], pinned: number | undefined): ConversationBlock[] {
  const origin = rows.findIndex(({ message }) => message.id === pinned);
  const blocks: ConversationBlock[] = [];
  for (const [place, row] of rows.entries()) {
    const key = Math.floor((place - origin) / blockLength);
    const last = blocks.at(-1);
    if (last?.key === key) last.rows.push(row);
    else blocks.push({ key, rows: [row] });
  }
  return blocks;
}
