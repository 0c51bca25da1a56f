import { useCallback, useEffect, useEffectEvent, useReducer } from "react";
import { toastError } from "../http/toastError";
import { useReconnect } from "../realtime/useRealtime";
import { type Change, emptyList, type Page, pagedListReducer } from "./pagedListState";
import { dropRecord, putRecord } from "./records";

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
  put: (record: T) => void;
  drop: (id: unknown) => void;
  /**
   * For merges of a screen's own; the same array back means no change. A change that arrives while a page is
   * on its way is made to that page too, so it must be good to make twice.
   */
  change: (change: Change<T>) => void;
}

async function readPages<T>(load: (page: number) => Promise<Page<T>>, count: number): Promise<Page<T>[]> {
  const pages: Page<T>[] = [];
  while (pages.length < count) pages.push(await load(pages.length + 1));
  return pages;
}

/**
 * A list that loads page by page while it is scrolled; `ListEnd` stands where it ends. `key` holds everything that decides its content (the
 * search, filters); when it changes the list begins anew after `delay` ms, and late answers are dropped.
 */
export function usePagedList<T extends { id: number | string }>(
  key: string,
  load: (pageNumber: number, signal: AbortSignal) => Promise<Page<T>>,
  { delay = 500, enabled = true }: { delay?: number; enabled?: boolean } = {},
): PagedListState<T> {
  const wanted = enabled ? key : null;
  const [held, dispatch] = useReducer(pagedListReducer<T>, wanted, (first) => emptyList<T>(first));
  const state = held.key === wanted ? held : emptyList<T>(wanted, held.round);
  const ask = useEffectEvent(load);
  /** The page to ask for, and whether the person may still be typing what they search. */
  const plan = useEffectEvent(() => ({
    page: state.pageNumber,
    waits: held.key !== wanted || held.round === 0,
  }));

  useEffect(() => {
    const { page, waits } = plan();
    dispatch({ type: "start", key: wanted });
    if (wanted === null) return;
    const request = new AbortController();
    const timer = setTimeout(
      () => {
        ask(page, request.signal).then(
          (answer) => !request.signal.aborted && dispatch({ type: "page", key: wanted, page: answer }),
          (failure) => {
            if (request.signal.aborted) return;
            toastError(failure);
            dispatch({ type: "failure", key: wanted });
          },
        );
      },
      waits ? delay : 0,
    );
    return () => {
      clearTimeout(timer);
      request.abort();
    };
  }, [wanted, state.round, delay]);

  const { hasMore, loading, failed } = state;

  // What changed while the connection was down is in the pages, not in the events.
  useReconnect(async () => {
    if (wanted === null || state.loading || !state.answered) return;
    const { signal } = new AbortController();
    dispatch({ type: "reread" });
    await readPages((page) => load(page, signal), state.pageNumber - 1).then(
      (pages) => dispatch({ type: "replace", key: wanted, pages }),
      // The next reconnection or search reads the list again.
      () => dispatch({ type: "reread-failure" }),
    );
  }, enabled);

  return {
    records: state.records,
    loading,
    failed,
    hasMore,
    empty: state.answered && !loading && !failed && !hasMore && state.records.length === 0,
    loadMore: useCallback(() => dispatch({ type: "more" }), []),
    restart: useCallback(() => dispatch({ type: "restart" }), []),
    put: useCallback(
      (record: T) => dispatch({ type: "change", change: (list) => putRecord(list, record) }),
      [],
    ),
    drop: useCallback(
      (id: unknown) => dispatch({ type: "change", change: (list) => dropRecord(list, id) }),
      [],
    ),
    change: useCallback((change: Change<T>) => dispatch({ type: "change", change }), []),
  };
}
