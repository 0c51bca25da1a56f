/*
 * Turns the status strings of three kinds of channel into one CardStatus, and gives each
 * CardStatus a label and a tone. A tone in turn leads to a pair of colours, so a card gets from
 * its raw record to its look by lookups alone. A value that isn't known ends in a fallback instead
 * of an error: "offline" for sessions and official channels, "draft" for widgets.
 */
import type { OfficialChannel } from "./officialChannel";
import type { WebchatWidget } from "./webchatWidget";

/** How a channel of any kind stands. */
export type CardStatus = "online" | "offline" | "qr" | "connecting" | "error" | "published" | "draft";

type PillTone = "success" | "danger" | "warning" | "info" | "neutral";

/**
 * Being a Record over CardStatus, it stops compiling when a status is added without its label and
 * tone.
 */
export const cardStatusStyles: Record<CardStatus, { label: string; tone: PillTone }> = {
  online: { label: "Online", tone: "success" },
  offline: { label: "Desconectado", tone: "danger" },
  qr: { label: "Aguardando QR", tone: "warning" },
  connecting: { label: "Conectando", tone: "info" },
  error: { label: "Com erro", tone: "danger" },
  published: { label: "Publicado", tone: "success" },
  draft: { label: "Inativo", tone: "neutral" },
};

/** The colour of a tone and its soft ground. */
export const pillToneColors: Record<PillTone, readonly [color: string, ground: string]> = {
  success: ["#16a34a", "rgba(22, 163, 74, 0.12)"],
  danger: ["#dc2626", "rgba(220, 38, 38, 0.12)"],
  warning: ["#d97706", "rgba(217, 119, 6, 0.14)"],
  info: ["#2563eb", "rgba(37, 99, 235, 0.12)"],
  neutral: ["#64748b", "rgba(100, 116, 139, 0.14)"],
};

/**
 * The keys are upper case because the status is raised before the lookup, so "qrcode" gives "qr"
 * too. A state without an entry gives undefined, which the caller turns into "offline".
 */
const sessions: Readonly<Record<string, CardStatus | undefined>> = {
  CONNECTED: "online",
  QRCODE: "qr",
  OPENING: "connecting",
  PAIRING: "connecting",
};

/** Of a WhatsApp connection's session. */
export const sessionCardStatus = (status: string | null | undefined): CardStatus =>
  sessions[status?.toUpperCase() ?? ""] ?? "offline";

/** An error beside "connected" leaves the channel online. */
export function officialChannelCardStatus({ status }: Pick<OfficialChannel, "status">): CardStatus {
  if (status === "connected") return "online";
  return status === "error" ? "error" : "offline";
}

export const widgetCardStatus = ({ status }: Partial<Pick<WebchatWidget, "status">>): CardStatus =>
  status === "active" ? "published" : "draft";
