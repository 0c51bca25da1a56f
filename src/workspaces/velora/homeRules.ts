import type { Whatsapp } from "../../channels/connections/whatsapp";

/** A connection that is opening counts as there. */
export const isConnectionOnline = ({ status }: Pick<Whatsapp, "status">): boolean =>
  /connected|open|online/i.test(status) && !/disconnected/i.test(status);

/** How long ago something was; nothing for what is no time. */
export function timeAgoLabel(time: string | null | undefined, now = Date.now()): string {
  const minutes = Math.max(0, Math.round((now - Date.parse(time ?? "")) / 60_000));
  if (Number.isNaN(minutes)) return "";
  if (minutes < 60) return `há ${minutes} min`;
  if (minutes < 1440) return `há ${Math.round(minutes / 60)} h`;
  const days = Math.round(minutes / 1440);
  return days === 1 ? "há 1 dia" : `há ${days} dias`;
}

export const firstInitial = (name: string | null | undefined): string =>
  [...(name ?? "").trim()][0]?.toUpperCase() ?? "?";

/** Those who are there first, otherwise as they came. */
export const onlineFirst = <T>(items: T[], isOnline: (item: T) => boolean): T[] => [
  ...items.filter(isOnline),
  ...items.filter((item) => !isOnline(item)),
];

/** How many channels work, as far as they are known. */
export function channelSummary(connections: Pick<Whatsapp, "status">[] | undefined): string {
  if (!connections) return "Canais";
  const online = connections.filter(isConnectionOnline).length;
  const offline = connections.length - online;
  return `Canais · ${online} online${offline > 0 ? ` · ${offline} offline` : ""}`;
}
