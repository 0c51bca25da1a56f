import type { Contact } from "../../administration/contacts/contact";
import type { Ticket } from "../../attendance/tickets/ticket";

/** Kinds of message that the client tells apart; any other value, or none, is text. */
export type MessageMediaType =
  | "image"
  | "imageMessage"
  | "sticker"
  | "gif"
  | "audio"
  | "ptt"
  | "video"
  | "document"
  | "application"
  | "documentMessage"
  | "documentWithCaptionMessage"
  | "locationMessage"
  | "contactMessage"
  | "vcard"
  | "reactionMessage"
  | "system"
  | "call_log";

/** 0 waits, 1 and 2 sent, 3 delivered, 4 and 5 read. */
export type MessageAck = 0 | 1 | 2 | 3 | 4 | 5;

export type MessageAuthorType = "AUTOMACAO" | "OPERADOR";

/** One message of a conversation. The back end owns it; the client never makes one. */
export interface Message {
  id: number;
  ticketId: number;
  body?: string;
  /** True for what the company's side sent. */
  fromMe?: boolean;
  ack?: MessageAck | number;
  read?: boolean | number;
  mediaType?: MessageMediaType | (string & {}) | null;
  mediaUrl?: string | null;
  /** The channel's raw message as JSON text. */
  dataJson?: string | null;
  isDeleted?: boolean;
  isEdited?: boolean;
  isForwarded?: boolean;
  quotedMsg?: Message | null;
  contact?: Partial<Contact> | null;
  authorType?: MessageAuthorType | null;
  authorName?: string | null;
  automationFlowName?: string | null;
  /** "internal" marks a note between agents. */
  channelType?: string | null;
  queueId?: number | null;
  queue?: { name: string } | null;
  createdAt: string;
  updatedAt?: string;
}

/** Updates may carry nothing but what has changed. */
export type MessageUpdate = Partial<Message> & Pick<Message, "id">;

/** What the company hears of each message, and of what becomes of it. */
export type AppMessageEvent = { ticket: Ticket; contact: Contact } & (
  | { action: "create"; message: Message }
  | { action: "update"; message: MessageUpdate }
);

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    appMessage: AppMessageEvent;
  }
}

/** What the system tells, or agents tell each other. It belongs to neither side. */
export const isNotice = ({ mediaType, channelType }: Message): boolean =>
  mediaType === "system" || channelType === "internal";
