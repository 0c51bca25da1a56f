import { useCallback, useEffect, useEffectEvent, useReducer, useRef } from "react";
import { toastError } from "../http/toastError";
import { useLineBack } from "../realtime/useLineBack";
import { useReconnect } from "../realtime/useRealtime";
import { type Change, emptyList, type Page, pagedListReducer } from "./pagedListState";
import { dropRecord, numericId, putRecord, sameId } from "./records";
import type { Reload } from "./reload";
import { tellUnread } from "./tellUnread";
import { useLostAnswers } from "./useLostAnswers";

export interface PagedListState<T> {
  /** What the records were asked for. */
  key: string | null;
  records: T[];
  /** Those of them that the latest page added. */
  added: T[];
  loading: boolean;
  failed: boolean;
  hasMore: boolean;
  /** True once the back end has said that there is nothing. */
  empty: boolean;
  /** Asks for the next page, or for the failed one again. */
  loadMore: () => void;
  /** Begins anew at page 1. */
  restart: () => void;
  /** Reads again what is shown: the first page at once, the others when the reader comes to them. */
  reload: Reload;
  /** Some of what is shown waits for that. */
  outdated: boolean;
  /** Tells which part of the list the reader sees, from 0 at its beginning to 1 at its end. */
  onSeen: (from: number, to: number) => void;
  put: (record: T) => void;
  /**
   * Shows a record of the list as it was just saved, or a new one before the others, and then what the back end makes
   * of it.
   */
  showSaved: (record: T | undefined, isNew: boolean) => void;
  drop: (id: unknown) => void;
  /**
   * For merges of a screen's own; the same array back means no change. A change that arrives while a page is
   * on its way is made to that page too, so it must be good to make twice.
   */
  change: (change: Change<T>) => void;
}

/**
 * A list that loads page by page while it is scrolled; a `ListEnd` stands where it ends. `key` holds everything
 * that decides its content (the search, filters). A list that opens asks at once; when its key changes it begins anew
 * after `delay` ms, and late answers are dropped.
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
    waits: held.key !== wanted && held.key !== null,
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

  const { rereading } = state;
  /** Somebody pressed for what is read again. */
  const awaited = useRef(false);
  useEffect(() => {
    if (!rereading) return;
    const request = new AbortController();
    const { page } = rereading;
    ask(page, request.signal).then(
      (answer) => {
        if (request.signal.aborted) return;
        awaited.current = false;
        dispatch({ type: "reread", page, answer });
      },
      (failure) => {
        if (request.signal.aborted) return;
        if (awaited.current) tellUnread(failure, true);
        awaited.current = false;
        dispatch({ type: "reread-failure" });
      },
    );
    return () => request.abort();
  }, [rereading]);

  // What changed while the connection was down is in the pages, not in the events. So may be a change without an answer.
  const readMissed = () => dispatch({ type: "reload", missed: true });
  useReconnect(readMissed, enabled);
  useLineBack(readMissed, enabled && state.unread);
  useLostAnswers(readMissed, enabled);

  return {
    key: wanted,
    records: state.records,
    added: state.added,
    loading,
    failed,
    hasMore,
    empty: state.answered && !loading && !failed && !hasMore && state.records.length === 0,
    loadMore: useCallback(() => dispatch({ type: "more" }), []),
    restart: useCallback(() => dispatch({ type: "restart" }), []),
    reload: useCallback((by) => {
      if (by !== "background") awaited.current = true;
      dispatch({ type: "reload", missed: false });
    }, []),
    outdated: state.outdated.length > 0 && !rereading,
    onSeen: useCallback((from: number, to: number) => dispatch({ type: "seen", from, to }), []),
    put: useCallback(
      (record: T) => dispatch({ type: "change", change: (list) => putRecord(list, record) }),
      [],
    ),
    showSaved: useCallback((record: T | undefined, isNew: boolean) => {
      if (record && numericId(record.id)) {
        // A new one that the list holds already came with an event or an answer, which know more of it.
        const isHeld = (list: T[]) => list.some(({ id }) => sameId(id, record.id));
        const change = (list: T[]) => (isHeld(list) === isNew ? list : putRecord(list, record));
        dispatch({ type: "change", change });
      } else awaited.current = true;
      dispatch({ type: "reload", missed: false });
    }, []),
    drop: useCallback(
      (id: unknown) => dispatch({ type: "change", change: (list) => dropRecord(list, id) }),
      [],
    ),
    change: useCallback((change: Change<T>) => dispatch({ type: "change", change }), []),
  };
}
