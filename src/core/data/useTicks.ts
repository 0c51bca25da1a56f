import { useState } from "react";
import type { PagedListState } from "./usePagedList";

export interface Ticks<T> {
  /** Everything is ticked, and what further pages bring will be too. */
  all: boolean;
  /** The ticked records, in the list's order. */
  records: T[];
  has: (record: T) => boolean;
  toggle: (record: T) => void;
  toggleAll: () => void;
  /** From now on further pages bring no ticks; those that are there stay. */
  endAll: () => void;
  clear: () => void;
}

/**
 * The records of a list that somebody has chosen. A search for something else ends the choice. What others create or
 * change ticks and unticks nothing, and a record that leaves the list is no longer chosen.
 */
export function useTicks<T extends { id: number | string }>({
  key,
  records,
  added,
}: Pick<PagedListState<T>, "key" | "records" | "added">): Ticks<T> {
  const none = { key, added, all: false, ids: new Set<T["id"]>() };
  const [held, setHeld] = useState(none);
  let state = held;
  if (held.key !== key) state = none;
  else if (held.added !== added) {
    const ids = held.all ? new Set([...held.ids, ...added.map(({ id }) => id)]) : held.ids;
    state = { ...held, added, ids };
  }
  if (state !== held) setHeld(state);

  const { all, ids } = state;
  return {
    all,
    records: ids.size > 0 ? records.filter(({ id }) => ids.has(id)) : [],
    has: ({ id }) => ids.has(id),
    toggle: ({ id }) => {
      const next = new Set(ids);
      if (!next.delete(id)) next.add(id);
      setHeld({ ...state, ids: next });
    },
    toggleAll: () => setHeld({ ...state, all: !all, ids: new Set(all ? [] : records.map(({ id }) => id)) }),
    endAll: () => setHeld({ ...state, all: false }),
    clear: () => setHeld(none),
  };
}
