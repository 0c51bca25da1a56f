import { useState } from "react";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { blockLength, rowBlocks } from "../messages/rowBlocks";
import { HistoryEntry } from "./HistoryEntry";
import styles from "./HistoryTimeline.module.css";
import { formatLongDay } from "./historyFormats";
import type { TicketHistoryItem } from "./ticketHistory";
import { type TimelineRow, timelineRows } from "./timelineRows";

type Id = TicketHistoryItem["id"];

interface Shared {
  contactName: string | null | undefined;
  /** The ticket that the dialog shows. */
  ticketId: number;
  canListen: boolean;
}

interface Props extends Shared {
  items: TicketHistoryItem[];
  /** What the search has found, and the hit at which it stands. */
  matches: Id[] | undefined;
  active: Id | undefined;
}

interface BlockProps extends Shared {
  rows: TimelineRow[];
  found: ReadonlySet<Id>;
  active: Id | undefined;
}

function Block({ rows, found, active, ...shared }: BlockProps) {
  return (
    // The browser remembers the height of a block that it passes over; one that still grows would keep its old one.
    <div className={`${styles.block} ${rows.length === blockLength ? styles.complete : ""}`}>
      {rows.map(({ item, day, continues }) => (
        <div key={item.id} className={styles.row} data-continues={continues || undefined}>
          {day && <span className={styles.day}>{formatLongDay(day)}</span>}
          <RowBoundary record={item}>
            <HistoryEntry
              {...shared}
              item={item}
              continues={continues}
              mark={item.id === active ? "active" : found.has(item.id) ? "found" : undefined}
            />
          </RowBoundary>
        </div>
      ))}
    </div>
  );
}

/** What happened, in the order in which it came, under its days. */
export function HistoryTimeline({ items, matches, active, ...shared }: Props) {
  const [pinned, setPinned] = useState(items[0]?.id);
  const origin = items.findIndex(({ id }) => id === pinned);
  if (origin < 0 && items[0]) setPinned(items[0].id);
  const found = new Set(matches);
  return (
    <div className={styles.timeline}>
      {rowBlocks(timelineRows(items), origin).map(({ key, rows }) => (
        <Block
          key={key}
          {...shared}
          rows={rows}
          found={found}
          active={rows.some(({ item }) => item.id === active) ? active : undefined}
        />
      ))}
    </div>
  );
}
