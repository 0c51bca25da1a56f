import { type FocusEvent, type KeyboardEvent, useEffect, useRef, useState } from "react";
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
}

const rowOf = ({ target }: { target: EventTarget }) => (target as Element).closest<HTMLElement>("[data-row]");

/**
 * Makes a list one stop of Tab. Up and down lead from row to row, right and left through what a row offers, and
 * when the row with the focus leaves, the next one takes it over.
 */
export function useRowKeys({ rows, drawn = rows, entry, onShow }: Options) {
  const list = useRef<HTMLUListElement>(null);
  const [last, setLast] = useState<number>();
  /** The place of the row that has the focus. */
  const place = useRef(-1);
  /** Gets the focus as soon as it is in the page. */
  const awaited = useRef<number>(undefined);

  const focusRow = (id: number | undefined) => {
    const row = list.current?.querySelector<HTMLElement>(`[data-row="${id}"]`);
    awaited.current = row ? undefined : id;
    (row?.querySelector<HTMLElement>("a, input, button") ?? row)?.focus();
  };
  const go = (wanted: number) => {
    const next = Math.max(0, Math.min(wanted, rows.length - 1));
    focusRow(rows[next]?.id);
    if (awaited.current !== undefined) onShow?.(next);
  };

  useEffect(() => {
    if (awaited.current !== undefined) focusRow(awaited.current);
    else if (place.current >= 0 && document.activeElement === document.body) go(place.current);
    // A row that leaves with the focus doesn't say so; its list must not ask for the focus later.
    else if (!list.current?.contains(document.activeElement)) place.current = -1;
  });

  const placeOf = (row: HTMLElement | null) => rows.findIndex(({ id }) => String(id) === row?.dataset.row);
  return {
    /** The row by which Tab enters the list. */
    stop: (drawn.find(({ id }) => id === last) ?? entry ?? drawn[0])?.id,
    listProps: {
      ref: list,
      onFocus: (event: FocusEvent) => {
        place.current = placeOf(rowOf(event));
        setLast(rows[place.current]?.id);
      },
      onBlur: () => {
        place.current = -1;
      },
      onKeyDown: (event: KeyboardEvent) => {
        const row = rowOf(event);
        // A select's arrows are its own.
        if (!row || (event.target as Element).matches("select")) return;
        if (event.ctrlKey || event.metaKey || event.altKey || event.shiftKey) return;
        const down = steps[event.key];
        const aside = sideways[event.key];
        if (down !== undefined) go(placeOf(row) + down);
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
