import { isNotice, type Message } from "./message";
import { dayOf, momentOf } from "./messageTime";
import { rowBlocks } from "./rowBlocks";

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
  /** Somebody begins to speak: the message just before is another person's, a notice, or of another day. */
  begins: boolean;
}

const startOfDay = ({ createdAt }: Message) => new Date(createdAt).setHours(0, 0, 0, 0) || 0;

const isCentred = (message: Message) => isNotice(message) || message.mediaType === "call_log";
const speakerOf = ({ fromMe, contact }: Message) =>
  fromMe ? "" : `${contact?.id ?? ""} ${contact?.number ?? ""} ${contact?.name ?? ""}`;

export function conversationRows(messages: Message[]): ConversationRow[] {
  let day: number | undefined;
  return messages.map((message, place) => {
    const before = messages[place - 1];
    const row: ConversationRow = {
      message,
      turns: !!before && !before.fromMe !== !message.fromMe && !isNotice(message),
      begins: !before || isCentred(before) || speakerOf(before) !== speakerOf(message),
    };
    const today = startOfDay(message);
    // The newest message follows the end of what has been read; its day is told once another one comes.
    if (today !== day && (!before || place < messages.length - 1)) {
      row.day = dayOf(message.createdAt);
      row.begins = true;
    }
    day = today;
    if (before && before.ticketId !== message.ticketId) {
      row.closedAt = momentOf(before.createdAt);
      row.openedAt = momentOf(message.createdAt);
    }
    return row;
  });
}

/** The rows in blocks that stay as they are while messages come in around the one with the id `pinned`. */
export const conversationBlocks = (rows: ConversationRow[], pinned: number | undefined) =>
  rowBlocks(
    rows,
    rows.findIndex(({ message }) => message.id === pinned),
  );
