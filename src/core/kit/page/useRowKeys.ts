import { type FocusEvent, type KeyboardEvent, useEffect, useRef, useState } from "react";
import { isPressed } from "../../browser/cursor";
import { sideways, steps } from "./rowSteps";

interface Row {
  id: number;
}

interface Options {
  /** All rows from top to bottom; in the page each is marked by `data-row` with its id. */
  rows: Row[];
  /** Those that are in the page. */
  drawn?: Row[];
  /** Where the keyboard enters the list at first; else that is the top. */
  entry?: Row;
  /** Scrolls to a row that isn't in the page. */
  onShow?: (place: number) => void;
  /** Whether this row has left by the person's own doing; else it has when they have pressed something. */
  isOwnDoing?: (id: number) => boolean;
}

const rowOf = ({ target }: { target: EventTarget }) => (target as Element).closest<HTMLElement>("[data-row]");

/**
 * Makes a list one stop of Tab. Up and down lead from row to row, right and left through what a row offers. When the row
 * with the focus leaves, the next one takes it over if that was the person's doing; else the list itself has it, where
 * only these keys do something, and go on from there.
 */
export function useRowKeys({ rows, drawn = rows, entry, onShow, isOwnDoing = isPressed }: Options) {
  const list = useRef<HTMLUListElement>(null);
  const [last, setLast] = useState<number>();
  /** The place of the row that has the focus. */
  const place = useRef(-1);
  /** Gets the focus as soon as it is in the page. */
  const awaited = useRef<number>(undefined);

  const find = (id: number | undefined) => {
    const row = list.current?.querySelector<HTMLElement>(`[data-row="${id}"]`);
    return row?.querySelector<HTMLElement>("a, input, button") ?? row;
  };
  const focusRow = (id: number | undefined) => {
    const row = find(id);
    awaited.current = row ? undefined : id;
    row?.focus();
  };
  const go = (wanted: number) => {
    const next = Math.max(0, Math.min(wanted, rows.length - 1));
    focusRow(rows[next]?.id);
    if (awaited.current !== undefined) onShow?.(next);
  };
  const goOnFrom = (left: number) => {
    const next = (rows[left] ?? rows.at(-1))?.id;
    const row = last !== undefined && isOwnDoing(last) && find(next);
    if (row) row.focus();
    else list.current?.focus({ preventScroll: true });
    setLast(next);
  };

  useEffect(() => {
    const holder = document.activeElement;
    // Whoever has gone elsewhere meanwhile awaits no row any more.
    if (holder !== document.body && !list.current?.contains(holder)) awaited.current = undefined;
    if (awaited.current !== undefined) focusRow(awaited.current);
    else if (place.current >= 0 && holder === document.body) goOnFrom(place.current);
    // A row that leaves with the focus doesn't say so; its list must not ask for the focus later.
    else if (!list.current?.contains(holder)) place.current = -1;
  });

  const placeOf = (row: HTMLElement | null) => rows.findIndex(({ id }) => String(id) === row?.dataset.row);
  const stop = (drawn.find(({ id }) => id === last) ?? entry ?? drawn[0])?.id;
  return {
    /** The row by which Tab enters the list. */
    stop,
    listProps: {
      ref: list,
      tabIndex: -1,
      onFocus: (event: FocusEvent) => {
        const row = rowOf(event);
        place.current = placeOf(row);
        if (row) setLast(rows[place.current]?.id);
      },
      onBlur: () => {
        place.current = -1;
      },
      onKeyDown: (event: KeyboardEvent) => {
        if (event.ctrlKey || event.metaKey || event.altKey || event.shiftKey) return;
        const row = rowOf(event);
        const down = steps[event.key];
        const aside = sideways[event.key];
        if (event.target === list.current) {
          if (down !== undefined) go(Number.isFinite(down) ? rows.findIndex(({ id }) => id === stop) : down);
          // The space bar would scroll.
          else if (event.key !== " ") return;
          // A select's arrows are its own.
        } else if (!row || (event.target as Element).matches("select")) return;
        else if (down !== undefined) go(placeOf(row) + down);
        else if (aside !== undefined) {
          const controls = [...row.querySelectorAll<HTMLElement>("a, button, select")];
          const offered = controls.filter((control) => control.checkVisibility());
          offered[offered.indexOf(event.target as HTMLElement) + aside]?.focus();
        } else return;
        event.preventDefault();
      },
    },
  };
}
