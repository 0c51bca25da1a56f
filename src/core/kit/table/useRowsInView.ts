import { useVirtualizer } from "@tanstack/react-virtual";
import { type RefObject, useLayoutEffect, useRef } from "react";

/** Longer tables draw only what is in view, and some rows around it: each page that arrives draws all rows anew. */
const longFrom = 60;
const around = 6;

interface RowsInView {
  /** The rows to draw. */
  places: number[];
  /** The height of all rows above them, and of those below. */
  before: number;
  after: number;
  /** Takes each row that is drawn. */
  measure: (row: HTMLTableRowElement | null) => void;
}

/**
 * The browser gives a table's columns the room that their content needs. Were it to do so while other rows come into
 * view, they would move to and fro under the reader's eyes.
 */
function useSteadyColumns(area: RefObject<HTMLElement | null>, long: boolean, crowded: boolean) {
  useLayoutEffect(() => {
    const table = area.current?.querySelector("table");
    if (!long || !table) return;
    let width = 0;
    const release = () => {
      table.style.tableLayout = "";
      for (const cell of table.rows[0]?.cells ?? []) cell.style.width = "";
    };
    const observer = new ResizeObserver(([seen]) => {
      if (!seen || seen.contentRect.width === width) return;
      width = seen.contentRect.width;
      release();
      const cells = [...(table.rows[0]?.cells ?? [])];
      const widths = cells.map((cell) => cell.getBoundingClientRect().width);
      for (const [place, cell] of cells.entries()) cell.style.width = `${widths[place]}px`;
      table.style.tableLayout = "fixed";
    });
    observer.observe(area.current!);
    return () => {
      observer.disconnect();
      release();
    };
  }, [area, long, crowded]);
}

/** Which rows of a table stand in the area in which it scrolls. A crowded table has other columns than a roomy one. */
export function useRowsInView(
  area: RefObject<HTMLElement | null>,
  records: { id: number | string }[],
  crowded: boolean,
): RowsInView {
  "use no memo";
  const long = records.length >= longFrom;
  // Rows are much alike. A good guess spares reckoning all places anew for each row that comes into view.
  const likelyHeight = useRef(48);
  // At the top the newest record comes into view; further down, what is read stays in its place.
  const scrolled = useRef(false);
  const virtualizer = useVirtualizer<HTMLElement, HTMLTableRowElement>({
    count: records.length,
    getScrollElement: () => area.current,
    getItemKey: (place) => records[place]?.id ?? place,
    estimateSize: () => likelyHeight.current,
    measureElement: ({ offsetHeight }) => {
      likelyHeight.current = offsetHeight;
      return offsetHeight;
    },
    overscan: around,
    anchorTo: scrolled.current ? "end" : "start",
  });
  useLayoutEffect(() => {
    scrolled.current = (virtualizer.scrollOffset ?? 0) > 0;
  });
  useSteadyColumns(area, long, crowded);

  const { measureElement: measure } = virtualizer;
  const rows = virtualizer.getVirtualItems();
  if (!long || rows.length === 0) {
    return { places: [...records.keys()].slice(0, longFrom), before: 0, after: 0, measure };
  }
  return {
    places: rows.map(({ index }) => index),
    before: rows[0]!.start,
    after: virtualizer.getTotalSize() - rows.at(-1)!.end,
    measure,
  };
}
