import { type UIEvent, useCallback, useEffect, useEffectEvent, useReducer, useState } from "react";
import { toastError } from "../http/toastError";
import { useReconnect } from "../realtime/useRealtime";
import { dropRecord, mergePage, putRecord } from "./records";

interface Page<T> {
  records: T[];
  hasMore: boolean;
}

interface State<T> {
  key: string;
  records: T[];
  /** The page that is asked for next, or again after a failure. */
  pageNumber: number;
  hasMore: boolean;
  loading: boolean;
  failed: boolean;
  /** A page has been answered, so that an empty list really is one. */
  answered: boolean;
  /** Rises to ask for a page under an unchanged key. */
  round: number;
}

type Action<T> =
  | { type: "start"; key: string }
  | { type: "page"; key: string; page: Page<T> }
  | { type: "failure"; key: string }
  | { type: "more" }
  | { type: "restart" }
  | { type: "replace"; key: string; pages: Page<T>[] }
  | { type: "change"; change: (records: T[]) => T[] };

const fresh = <T>(key: string, round = 0): State<T> => ({
  key,
  records: [],
  pageNumber: 1,
  hasMore: false,
  loading: true,
  failed: false,
  answered: false,
  round,
});

function reduce<T extends { id: number | string }>(state: State<T>, action: Action<T>): State<T> {
  switch (action.type) {
    case "start":
      return fresh(action.key, state.round);
    case "page":
      if (action.key !== state.key) return state;
      return {
        ...state,
        records: mergePage(state.records, action.page.records),
        pageNumber: state.pageNumber + 1,
        hasMore: action.page.hasMore,
        loading: false,
        failed: false,
        answered: true,
      };
    case "failure":
      return action.key === state.key ? { ...state, loading: false, failed: true } : state;
    case "more":
      if (state.loading || !(state.hasMore || state.failed)) return state;
      return { ...state, loading: true, failed: false, round: state.round + 1 };
    case "restart":
      return fresh(state.key, state.round + 1);
    case "replace": {
      if (action.key !== state.key || state.loading) return state;
      const records = action.pages.reduce<T[]>((list, page) => mergePage(list, page.records), []);
      return { ...state, records, hasMore: action.pages.at(-1)?.hasMore ?? false };
    }
    case "change": {
      const records = action.change(state.records);
      return records === state.records ? state : { ...state, records };
    }
  }
}

export interface PagedListState<T> {
  records: T[];
  loading: boolean;
  failed: boolean;
  hasMore: boolean;
  /** True once the back end has said that there is nothing. */
  empty: boolean;
  /** Asks for the next page, or for the failed one again. */
  loadMore: () => void;
  /** Begins anew at page 1. */
  restart: () => void;
  /** For the element that scrolls. */
  onScroll: (event: UIEvent<HTMLElement>) => void;
  /** Also for the element that scrolls: a list shorter than its area asks for the next page by itself. */
  areaRef: (area: HTMLElement | null) => void;
  put: (record: T) => void;
  drop: (id: unknown) => void;
  /** For merges of a screen's own; the same array back means no change. */
  change: (change: (records: T[]) => T[]) => void;
}

/**
 * A list that loads page by page while it is scrolled. `key` holds everything that decides its content (the
 * search, filters); when it changes the list begins anew after `delay` ms, and late answers are dropped.
 */
export function usePagedList<T extends { id: number | string }>(
  key: string,
  load: (pageNumber: number, signal: AbortSignal) => Promise<Page<T>>,
  { delay = 500, enabled = true }: { delay?: number; enabled?: boolean } = {},
): PagedListState<T> {
  const [state, dispatch] = useReducer(reduce<T>, key, (first) => fresh<T>(first));
  // As state, so that an area that opens after its list has loaded is measured too.
  const [area, areaRef] = useState<HTMLElement | null>(null);
  const ask = useEffectEvent(load);
  const pageNumber = useEffectEvent(() => (state.key === key ? state.pageNumber : 1));

  useEffect(() => {
    if (!enabled) return;
    const request = new AbortController();
    const page = pageNumber();
    if (page === 1) dispatch({ type: "start", key });
    const timer = setTimeout(
      () => {
        ask(page, request.signal).then(
          (answer) => !request.signal.aborted && dispatch({ type: "page", key, page: answer }),
          (failure) => {
            if (request.signal.aborted) return;
            toastError(failure);
            dispatch({ type: "failure", key });
          },
        );
      },
      page === 1 ? delay : 0,
    );
    return () => {
      clearTimeout(timer);
      request.abort();
    };
  }, [key, state.round, enabled, delay]);

  const loadMore = useCallback(() => dispatch({ type: "more" }), []);

  // Without a scroll bar nobody can ask for the next page by scrolling.
  const { hasMore, loading, failed } = state;
  useEffect(() => {
    if (!area || !hasMore || loading || failed || area.clientHeight === 0) return;
    if (area.scrollHeight <= area.clientHeight) loadMore();
  }, [area, hasMore, loading, failed, state.records, loadMore]);

  const restart = useCallback(() => dispatch({ type: "restart" }), []);

  // What changed while the connection was down is in the pages, not in the events.
  useReconnect(async () => {
    if (state.key !== key || state.loading || !state.answered) return;
    const { signal } = new AbortController();
    try {
      const pages: Page<T>[] = [];
      for (let page = 1; page < state.pageNumber; page++) pages.push(await load(page, signal));
      dispatch({ type: "replace", key, pages });
    } catch {
      // The next reconnection or search reads the list again.
    }
  }, enabled);

  return {
    records: state.key === key ? state.records : [],
    loading: state.key === key ? state.loading : true,
    failed: state.key === key && state.failed,
    hasMore: state.hasMore,
    empty:
      state.key === key &&
      state.answered &&
      !state.loading &&
      !state.failed &&
      !state.hasMore &&
      state.records.length === 0,
    loadMore,
    restart,
    onScroll: useCallback(
      ({ currentTarget: { scrollHeight, scrollTop, clientHeight } }: UIEvent<HTMLElement>) => {
        if (scrollHeight - (scrollTop + 100) < clientHeight) loadMore();
      },
      [loadMore],
    ),
    areaRef,
    put: useCallback(
      (record: T) => dispatch({ type: "change", change: (list) => putRecord(list, record) }),
      [],
    ),
    drop: useCallback(
      (id: unknown) => dispatch({ type: "change", change: (list) => dropRecord(list, id) }),
      [],
    ),
    change: useCallback((change: (records: T[]) => T[]) => dispatch({ type: "change", change }), []),
  };
}
