import dayjs from "dayjs";
import { plainText } from "../../conversation/text/interactiveOptions";
import { cutText } from "../../core/format/cutText";
import type { Ticket, TicketOperational } from "./ticket";

const minute = 60_000;
const hour = 60 * minute;

type WaitingTone = "recent" | "warning" | "critical";

/** How long the customer has been waiting for an answer, from three minutes on. */
export function waitingFor(
  operational: TicketOperational | undefined,
  now: number,
): { text: string; tone: WaitingTone } | undefined {
  if (!operational?.awaitingReply || !operational.lastInboundAt) return undefined;
  const waited = now - Date.parse(operational.lastInboundAt);
  if (!(waited >= 3 * minute)) return undefined;
  if (waited < hour) return { text: `${Math.floor(waited / minute)}m`, tone: "recent" };
  const hours = Math.floor(waited / hour);
  if (hours < 24) return { text: `${hours}h`, tone: hours > 1 ? "warning" : "recent" };
  return { text: `${Math.floor(hours / 24)}d`, tone: "critical" };
}

/** The minutes left in which free messages may be sent, during the last two hours. */
export function windowMinutes(operational: TicketOperational | undefined, now: number): number | undefined {
  const left = Date.parse(operational?.sessionExpiresAt ?? "") - now;
  return left > 0 && left <= 2 * hour ? Math.ceil(left / minute) : undefined;
}

/** The time of day for today's conversations, else the day. */
export function lastChange(updatedAt: string | null | undefined, now: number): string {
  if (!updatedAt) return "";
  const time = dayjs(updatedAt);
  if (!time.isValid()) return "";
  return time.format(time.isSame(now, "day") ? "HH:mm" : "DD/MM/YYYY");
}

/** The last message as a row shows it: a map that came as a picture is only named, and a menu reads as its titles. */
export function lastMessageText({ lastMessage }: Pick<Ticket, "lastMessage">): string {
  if (lastMessage?.includes("data:image/png;base64")) return "📍 Localização";
  return cutText(plainText(lastMessage), 65);
}
