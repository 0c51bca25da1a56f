/** An official Telegram, Instagram or Messenger channel, as the back end lists it: without its secrets. */
export interface OfficialChannel {
  id: number;
  name: string;
  channelType: "telegram" | "instagram" | "facebook";
  status: "connected" | "error" | (string & {});
  /** What the platform reported last. */
  lastError?: string | null;
  appId?: string | null;
  pageId?: string | null;
  instagramAccountId?: string | null;
  webhookVerifyToken?: string | null;
  /** There once the webhook has been set up. */
  webhookUrl?: string | null;
  /** There once the bot's token has been found good. */
  botUsername?: string | null;
  settings?: { telegramBusiness?: TelegramBusiness | null } | null;
  /** When the last event came in. */
  lastSyncAt?: string | null;
}

/** The company's own Telegram account, linked to the bot. */
interface TelegramBusiness {
  enabled?: boolean;
  username?: string | null;
  name?: string | null;
  canReply?: boolean;
}

/** Only ever sent; an empty one keeps what is stored. */
export interface OfficialChannelSecrets {
  appSecret: string;
  accessToken: string;
  botToken: string;
  webhookSecret: string;
}
