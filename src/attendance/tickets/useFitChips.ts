import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useState } from "react";
import { fitChips } from "./fitChips";

/** Measures a row's chips whenever they or the row's width have changed; the last ones may find no place. */
export function useFitChips(area: RefObject<HTMLElement | null>, count: number) {
  const [over, setOver] = useState(0);
  const [lines, setLines] = useState(count > 3 ? 2 : 1);
  const look = useEffectEvent(() => {
    const { clientWidth = 0, children = [] } = area.current ?? {};
    // A list that is kept for later has no width.
    if (!clientWidth) return;
    // Widths are told in whole pixels.
    const widths = Array.from(children as HTMLCollectionOf<HTMLElement>, (chip) => chip.offsetWidth + 0.5);
    const fit = fitChips(widths.slice(0, count), clientWidth);
    setOver(fit.over);
    setLines(fit.lines);
  });
  useLayoutEffect(() => look());
  useEffect(() => {
    if (!area.current) return;
    const observer = new ResizeObserver(() => look());
    observer.observe(area.current);
    return () => observer.disconnect();
  }, [area]);
  return { over, lines };
}
