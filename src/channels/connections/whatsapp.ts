export type ConnectionStatus = "CONNECTED" | "qrcode" | "OPENING" | "PAIRING" | "DISCONNECTED" | "TIMEOUT";

/** One of the company's messaging connections. */
export interface Whatsapp {
  id: number;
  name: string;
  status: ConnectionStatus | (string & {});
  qrcode?: string | null;
  retries?: number;
  updatedAt?: string;
  isActive?: boolean;
  isDefault?: boolean;
  /** How the connection is made: paired by QR code, the official interface, or both. */
  provider?: string | null;
  /** The channel: "whatsapp", "telegram", "instagram", "facebook", "webchat". */
  type?: string | null;
  number?: string | null;
  queues?: { id: number; name?: string }[];
}
