import { type RefObject, useLayoutEffect, useRef } from "react";

function showFirstRow(frame: HTMLElement) {
  frame.scrollTop = 0;
  const top = frame.closest("main")?.getBoundingClientRect().top ?? 0;
  if (frame.getBoundingClientRect().top < top) frame.scrollIntoView({ block: "start" });
}

/**
 * Shows a table from its first row again when other records have taken the place of all that began it, as a new page
 * of it does. Records that come, change and go leave the reader where they are.
 */
export function useNewPage(area: RefObject<HTMLElement | null>, records: readonly { id: number | string }[]) {
  const former = useRef(records);
  useLayoutEffect(() => {
    const [first] = records;
    const [formerFirst] = former.current;
    const stays =
      !first ||
      !formerFirst ||
      records.some(({ id }) => id === formerFirst.id) ||
      former.current.some(({ id }) => id === first.id);
    // A list that is empty for a moment, while its next page is read, is no page.
    if (first) former.current = records;
    if (!stays && area.current) showFirstRow(area.current);
  }, [area, records]);
}
