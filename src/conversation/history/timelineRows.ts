import { historyDayKey } from "./historyFormats";
import type { HistoryMessageKind, TicketHistoryItem } from "./ticketHistory";

const messageKinds: readonly string[] = ["customer", "agent", "automation", "ai", "note"];

export type HistoryMessage = TicketHistoryItem & { kind: HistoryMessageKind };

export const isHistoryMessage = (item: TicketHistoryItem): item is HistoryMessage =>
  messageKinds.includes(item.kind);

/** Messages of one author that follow each other within this time stand under one heading. */
const groupGap = 120_000;

export interface TimelineRow {
  item: TicketHistoryItem;
  /** The day that begins here, such as "2024-05-31". */
  day?: string;
  /** The item goes on with what its author was saying. */
  continues: boolean;
}

export function timelineRows(items: TicketHistoryItem[]): TimelineRow[] {
  let former: string | undefined;
  return items.map((item, place) => {
    const before = items[place - 1];
    const day = historyDayKey(item.at);
    const opensDay = day !== former;
    former = day;
    const continues =
      !opensDay &&
      !!before &&
      isHistoryMessage(item) &&
      before.kind === item.kind &&
      (before.author ?? "") === (item.author ?? "") &&
      Date.parse(item.at) - Date.parse(before.at) < groupGap;
    return { item, continues, ...(opensDay && day && { day }) };
  });
}

/** The ticket that an item belongs to; its id tells it when the history covers several. */
export function ticketOfItem(id: TicketHistoryItem["id"], shownTicket: number): number | string {
  const text = String(id);
  return text.includes("-") ? text.slice(0, text.indexOf("-")) : shownTicket;
}
