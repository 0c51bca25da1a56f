import { type RefObject, useLayoutEffect } from "react";

/**
 * Finds out whether a table is wider than its frame. `needed` is the width that it would take, undefined while it fits;
 * it is kept until there is so much room again, as a crowded table takes less.
 */
export function useCrowding(
  area: RefObject<HTMLElement | null>,
  records: readonly unknown[],
  needed: number | undefined,
  setNeeded: (width: number | undefined) => void,
) {
  useLayoutEffect(() => {
    const frame = area.current;
    if (!frame) return;
    const look = () => {
      const { clientWidth, scrollWidth } = frame;
      if (needed === undefined && scrollWidth > clientWidth) setNeeded(scrollWidth);
      else if (needed !== undefined && clientWidth >= needed) setNeeded(undefined);
    };
    look();
    const observer = new ResizeObserver(look);
    observer.observe(frame);
    return () => observer.disconnect();
  }, [area, records, needed, setNeeded]);
}
