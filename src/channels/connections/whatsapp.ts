import type { Queue } from "../../administration/queues/queue";

/** Both ways of writing "qrcode" arrive; `sessionCardStatus` reads them alike. */
export type ConnectionStatus =
  "CONNECTED" | "qrcode" | "QRCODE" | "OPENING" | "PAIRING" | "DISCONNECTED" | "TIMEOUT";

/** One of the company's WhatsApp connections. */
export interface Whatsapp {
  id: number;
  name: string;
  status: ConnectionStatus | (string & {});
  /** What a telephone scans, while the session waits for it. */
  qrcode?: string | null;
  retries?: number;
  /** Why the session failed or stopped. */
  lastError?: string | null;
  statusReason?: string | null;
  updatedAt?: string;
  /** False for one that is not in use; without a value it is. */
  isActive?: boolean;
  isDefault?: boolean;
  /** How the connection is made; read it through `normalizeConnectionProvider`. */
  provider?: string | null;
  /** The channel: "whatsapp", "telegram", "instagram", "facebook", "webchat". */
  type?: string | null;
  /** Digits, with the country's. */
  number?: string | null;
  token?: string | null;
  queues?: (Pick<Queue, "id"> & Partial<Queue>)[];
  /** Where contacts without a queue go after so many minutes. */
  transferQueueId?: number | null;
  timeToTransfer?: number | null;
  promptId?: number | null;

  greetingMessage?: string | null;
  greetingMediaPath?: string | null;
  greetingMediaName?: string | null;
  /** Sent when a conversation is finished. */
  complationMessage?: string | null;
  outOfHoursMessage?: string | null;
  ratingMessage?: string | null;
  /** After how long an open conversation without an answer is closed, and what is said then. */
  expiresTicket?: number;
  expiresInactiveMessage?: string | null;
  timeUseBotQueues?: number;
  maxUseBotQueues?: number;
  pix?: string | null;
  /** Sent before the key. */
  pixMessage?: string | null;

  metaPhoneNumberId?: string | null;
  metaWabaId?: string | null;
  metaAccessToken?: string | null;
  metaVerifyToken?: string | null;
  metaAppSecret?: string | null;
  metaApiVersion?: string | null;
  /** Nothing is sent outside the official interface's service window. */
  metaBlockOutbound?: boolean;
  /** Templates that cost something have to be confirmed. */
  metaRequireTemplateConfirmation?: boolean;
  /** The paired connection that sends the answers of this official one. */
  hybridOutboundWhatsappId?: number | null;
}

/** How a connection's session stands now. */
export type SessionUpdate = Pick<Whatsapp, "id"> &
  Partial<Pick<Whatsapp, "status" | "updatedAt" | "qrcode" | "retries" | "lastError" | "statusReason">>;

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    /** New connections come as updates too. */
    whatsapp:
      | { action: "update"; whatsapp: Pick<Whatsapp, "id"> & Partial<Whatsapp> }
      | { action: "delete"; whatsappId: number | string };
    whatsappSession: { action: "update"; session: SessionUpdate };
  }
}
