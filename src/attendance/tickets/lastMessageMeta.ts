import { isNotice, type Message } from "../../conversation/messages/message";
import { sameId } from "../../core/data/records";

/** What a row tells of its conversation's last message beside the text. */
export interface LastMessageMeta {
  fromMe: boolean;
  ack: number;
  mediaType: string | null;
  isDeleted: boolean;
  /** None in answers of the back end. */
  messageId?: number;
  /** An event brought the message itself, or one with the very text that the row shows. */
  isLast?: boolean;
}

interface MessageEvent {
  action?: string;
  message: Partial<Message>;
  lastMessage: string | null | undefined;
}

/** What an event tells of the message in it. Notices never are a conversation's last message. */
export function lastMessageMetaOf({
  action,
  message,
  lastMessage,
}: MessageEvent): LastMessageMeta | undefined {
  if (!message.id || isNotice(message as Message)) return undefined;
  return {
    messageId: Number(message.id),
    fromMe: Boolean(message.fromMe),
    ack: Number(message.ack) || 0,
    mediaType: message.mediaType ?? null,
    isDeleted: Boolean(message.isDeleted),
    isLast: action === "create" || (Boolean(lastMessage) && message.body?.trim() === lastMessage?.trim()),
  };
}

/** Ticks of older messages keep coming in, and say nothing of the last one. */
export function latestMeta(
  held: LastMessageMeta | undefined,
  came: LastMessageMeta | undefined,
): LastMessageMeta | undefined {
  if (!came || came.messageId === undefined) return came ?? held;
  if (held?.messageId === undefined) return came.isLast ? came : held;
  return came.messageId > held.messageId || sameId(came.messageId, held.messageId) ? came : held;
}
