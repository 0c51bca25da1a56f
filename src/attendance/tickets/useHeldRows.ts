import { type PointerEvent, useEffect, useRef, useState } from "react";
import { holdRows, type ShownRow } from "./steadyRows";
import type { Ticket } from "./ticket";

/** So long after its last movement the pointer isn't on its way to a row any more. */
const restAfter = 1000;

/** Keeps the rows where they are while a pointer moves among them, so that a click hits what it aimed at. */
export function useHeldRows(rows: Ticket[]) {
  const [order, setOrder] = useState<number[] | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const place = useRef("");
  const shown: ShownRow[] = order && rows.length > 0 ? holdRows(order, rows) : rows;

  const release = () => {
    clearTimeout(timer.current);
    setOrder(null);
  };
  useEffect(() => () => clearTimeout(timer.current), []);

  return {
    shown,
    onPointerMove({ pointerType, clientX, clientY }: PointerEvent) {
      // Rows that pass under a resting pointer look like a movement, too.
      const now = `${clientX},${clientY}`;
      if (pointerType !== "mouse" || now === place.current) return;
      place.current = now;
      clearTimeout(timer.current);
      timer.current = setTimeout(release, restAfter);
      if (!order) setOrder(shown.map(({ id }) => id));
    },
    onPointerLeave: release,
  };
}
