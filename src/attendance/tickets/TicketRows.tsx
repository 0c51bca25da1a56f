import { useVirtualizer } from "@tanstack/react-virtual";
import {
  type ComponentType,
  type CSSProperties,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
} from "react";
import { useLocation } from "react-router";
import { withText } from "../../core/browser/withText";
import { useRowKeys } from "../../core/kit/page/useRowKeys";
import { movedByOneself } from "../transfer/ownMoves";
import { hasKey, openTicketKey } from "./isOpenTicket";
import { isTicketRow, movedBy, type ShownRow } from "./steadyRows";
import { TicketListItem } from "./TicketListItem";
import styles from "./TicketRows.module.css";
import type { Ticket } from "./ticket";
import { useHeldRows } from "./useHeldRows";

interface Props {
  tickets: Ticket[];
  workflowRoute?: string;
  /** There are more pages, and none is on its way. */
  wantsMore: boolean;
  /** Called with the number of rows down to the last one in view. */
  onReach: (rows: number) => void;
  onMore: () => void;
  /** What stands below the rows. */
  children: ReactNode;
  /** Another look of the rows, which are all of one height. */
  Row?: ComponentType<RowProps>;
  rowHeight?: number;
}

export interface RowProps {
  ticket: Ticket;
  /** Tab leads to this row of the list. */
  stop: boolean;
  /** The view in which the conversation opens. */
  workflowRoute?: string;
}

/** Longer lists draw only what is in view, and a few rows around it. */
const longFrom = 81;
const around = 8;
const fromTheEnd = 100;

/** The rows of a list in the area in which they scroll. They never move under the eyes or the pointer. */
export function TicketRows({
  tickets,
  workflowRoute,
  wantsMore,
  onReach,
  onMore,
  children,
  Row = TicketListItem,
  rowHeight: usualHeight = 104,
}: Props) {
  "use no memo";
  const rowHeight = withText(usualHeight);
  const area = useRef<HTMLDivElement>(null);
  const { shown, ...pointer } = useHeldRows(tickets);
  const long = shown.length >= longFrom;
  const virtualizer = useVirtualizer({
    count: shown.length,
    enabled: long,
    getScrollElement: () => area.current,
    estimateSize: () => rowHeight,
    overscan: around,
  });
  const drawn = long ? virtualizer.getVirtualItems().map(({ index }) => shown[index]!) : shown;

  // Somebody who has scrolled down keeps what is in view; at the top the newest comes into view.
  const former = useRef<ShownRow[]>(shown);
  const offsetNow = useRef(0);
  useLayoutEffect(() => {
    const before = former.current;
    former.current = shown;
    const element = area.current;
    // Asking the element itself would make the browser lay out the page once more for each change.
    if (!element || before === shown || offsetNow.current < rowHeight / 2) return;
    const first = Math.floor(offsetNow.current / rowHeight);
    const last = first + 2 * Math.ceil(element.clientHeight / rowHeight) + around;
    const moved = movedBy(before, shown, first, last);
    if (moved === 0) return;
    element.scrollTop += moved * rowHeight;
    offsetNow.current = element.scrollTop;
  });

  const look = () => {
    const element = area.current;
    if (!element || element.clientHeight === 0) return;
    const { scrollTop, scrollHeight, clientHeight } = element;
    offsetNow.current = scrollTop;
    onReach(Math.ceil((scrollTop + clientHeight) / rowHeight));
    if (wantsMore && scrollHeight - (scrollTop + fromTheEnd) < clientHeight) onMore();
  };
  // A list shorter than its area can't be scrolled, and rows may leave while nobody scrolls.
  const lookAgain = useEffectEvent(look);
  useEffect(() => lookAgain(), [wantsMore, shown.length]);

  const openKey = openTicketKey(useLocation().pathname);
  const there = drawn.filter(isTicketRow);
  const firstInView = shown[Math.floor(offsetNow.current / rowHeight)];
  const { stop, listProps } = useRowKeys({
    rows: shown.filter(isTicketRow),
    drawn: there,
    entry: there.find((row) => hasKey(row, openKey)) ?? there.find((row) => row === firstInView),
    onShow: (place) => virtualizer.scrollToIndex(place),
    isOwnDoing: movedByOneself,
  });

  const offset = long ? (virtualizer.getVirtualItems()[0]?.start ?? 0) : 0;
  return (
    <div
      ref={area}
      className={styles.area}
      style={{ "--row-height": `${rowHeight}px` } as CSSProperties}
      onScroll={look}
      {...pointer}
    >
      <div style={long ? { height: shown.length * rowHeight } : undefined}>
        <ul
          {...listProps}
          className={styles.rows}
          style={offset ? { transform: `translateY(${offset}px)` } : undefined}
        >
          {drawn.map((row) =>
            isTicketRow(row) ? (
              <Row key={row.id} ticket={row} stop={row.id === stop} workflowRoute={workflowRoute} />
            ) : (
              <li key={row.id} className={styles.place}>
                Saiu desta lista
              </li>
            ),
          )}
        </ul>
      </div>
      {children}
    </div>
  );
}
