/*
 * Lays its children out in one row that can be moved by arrow buttons, by the keyboard and, if
 * draggable, by pulling. After scrolling or resizing, look measures the row and decides which
 * arrow buttons are drawn. Two effects run after every render, so that measuring and the single
 * stop of Tab follow children that come and go. A pull lives in a ref from pointer down to pointer
 * up, and the click that ends it is swallowed.
 */
import LeftIcon from "@mui/icons-material/ChevronLeft";
import RightIcon from "@mui/icons-material/ChevronRight";
import IconButton from "@mui/material/IconButton";
import { type KeyboardEvent, type PointerEvent, type ReactNode, useEffect, useRef, useState } from "react";
import styles from "./ScrollRow.module.css";

interface Props {
  label: string;
  children: ReactNode;
  /** The row may be pulled with the mouse or a finger. */
  draggable?: boolean;
}

/**
 * Pixels for one press of an arrow button; the step inside onKeyDown counts buttons instead.
 */
const step = 200;
/** A smooth scroll is over by then. */
const settled = 300;
/** A hand that clicks trembles by less. */
const click = 4;

/** Buttons in one row that scrolls sideways. */
export function ScrollRow({ label, children, draggable = false }: Props) {
  const row = useRef<HTMLDivElement>(null);
  // Where the pointer went down and how far the row was scrolled then; null while nothing is
  // pulled. Being a ref, it changes without a render.
  const pull = useRef<{ x: number; left: number; moved: boolean } | null>(null);
  const [more, setMore] = useState({ left: false, right: false });

  const look = () => {
    const area = row.current;
    if (!area) return;
    const left = area.scrollLeft > 0;
    // The one pixel of slack is for fractional scroll positions: with a scrollWidth of 900 and a
    // clientWidth of 400, a row resting at 499.5 counts as at its end.
    const right = area.scrollLeft + area.clientWidth < area.scrollWidth - 1;
    // Returning the held object when nothing changed avoids a render. A new one each time would
    // render, observe and look again without end.
    setMore((held) => (held.left === left && held.right === right ? held : { left, right }));
  };
  // The children are observed too, because the row's own box can keep its size while its content
  // grows. An observer reports once as it starts, which gives the first measurement.
  useEffect(() => {
    const area = row.current;
    if (!area) return;
    const observer = new ResizeObserver(look);
    observer.observe(area);
    for (const child of area.children) observer.observe(child);
    return () => observer.disconnect();
  });

  // One stop of Tab, with arrow keys inside.
  const buttons = () => [...(row.current?.children ?? [])] as HTMLElement[];
  useEffect(() => {
    const all = buttons();
    // Buttons start with a tabIndex of 0, so the first becomes the stop. Later the one reached by
    // arrow keys keeps it through renders, and if no button has 0 any more, the first takes over.
    const stop = all.find((button) => button.tabIndex === 0) ?? all[0];
    for (const button of all) button.tabIndex = button === stop ? 0 : -1;
  });
  const onKeyDown = (event: KeyboardEvent) => {
    const step = { ArrowRight: 1, ArrowLeft: -1 }[event.key];
    const all = buttons();
    const next = step && all[all.indexOf(event.target as HTMLElement) + step];
    // Other keys, and arrows pressed at either end, find no button and keep their usual effect;
    // the row doesn't wrap around.
    if (!next) return;
    event.preventDefault();
    for (const button of all) button.tabIndex = button === next ? 0 : -1;
    next.focus();
  };

  const scroll = (distance: number) => {
    row.current?.scrollBy({ left: distance, behavior: "smooth" });
    setTimeout(look, settled);
  };
  const onPointerMove = ({ clientX, pointerId }: PointerEvent) => {
    const area = row.current;
    if (!pull.current || !area) return;
    const moved = clientX - pull.current.x;
    // Moves of up to 3 pixels leave the press a click. The pointer is captured only after that, so
    // a plain click still reaches its button.
    if (!pull.current.moved && Math.abs(moved) < click) return;
    pull.current.moved = true;
    area.setPointerCapture(pointerId);
    // The row moves twice as far as the pointer: started at 100 and pulled 30 to the left, it
    // stands at 160.
    area.scrollLeft = pull.current.left - 2 * moved;
  };
  const pulling = draggable && {
    onPointerDown: ({ clientX, button }: PointerEvent) => {
      // Only the main button, number 0, starts a pull.
      pull.current = button ? null : { x: clientX, left: row.current?.scrollLeft ?? 0, moved: false };
    },
    onPointerMove,
    onPointerUp: () => {
      // The click that ends a pull means no button. It comes right after this.
      const { moved } = pull.current ?? {};
      pull.current = null;
      if (moved) row.current?.addEventListener("click", swallow, { capture: true, once: true });
      // If no click follows, the listener must go, or it would swallow the next real one.
      setTimeout(() => row.current?.removeEventListener("click", swallow, { capture: true }));
    },
    onPointerCancel: () => {
      pull.current = null;
    },
  };
  return (
    <div className={styles.frame}>
      {more.left && (
        <IconButton size="small" aria-label="Rolar para a esquerda" onClick={() => scroll(-step)}>
          <LeftIcon fontSize="small" />
        </IconButton>
      )}
      <div
        ref={row}
        role="group"
        aria-label={label}
        className={styles.row}
        data-draggable={draggable || undefined}
        // The mouse leaves the focus in the text field.
        onMouseDown={(event) => event.preventDefault()}
        onScroll={look}
        onKeyDown={onKeyDown}
        {...pulling}
      >
        {children}
      </div>
      {more.right && (
        <IconButton size="small" aria-label="Rolar para a direita" onClick={() => scroll(step)}>
          <RightIcon fontSize="small" />
        </IconButton>
      )}
    </div>
  );
}

/**
 * Stands outside the component so that adding and removing name the same function across renders.
 * Stopped in the capture phase at the row, the click never reaches the button inside.
 */
function swallow(event: Event): void {
  event.stopPropagation();
  event.preventDefault();
}
