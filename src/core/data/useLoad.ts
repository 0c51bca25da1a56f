import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { useLineBack } from "../realtime/useLineBack";
import type { Reload } from "./reload";
import { tellUnread } from "./tellUnread";

interface Options {
  /** Waits so many ms before asking for a new key, as somebody may still be typing it. */
  delay?: number;
  /**
   * False keeps a failure from the error toast, for screens that show it in their place. A reading that somebody asked
   * for by a press is told all the same.
   */
  report?: boolean;
}

export interface Loaded<T> {
  data: T | undefined;
  error: unknown;
  loading: boolean;
  /** Asks again under the same key; what is shown stays until the answer. */
  reload: Reload;
  /**
   * Changes what is shown. A change that comes while an answer is on its way is made to that answer too, which
   * may be older than it, so it must be good to make twice.
   */
  setData: (change: Change<T>) => void;
}

type Change<T> = (data: T | undefined) => T | undefined;

interface State<T> {
  key: string | null;
  data?: T;
  error?: unknown;
  loading: boolean;
  /** Made since the request was sent. */
  changes: Change<T>[];
}

const begin = <T>(key: string | null, held?: State<T>): State<T> => ({
  ...(held?.key === key ? held : { key }),
  loading: key !== null,
  changes: [],
});

/**
 * Loads what `key` stands for: a ticket, a record, a search. With a new key the former answer leaves the
 * screen at once, and an answer that is still on its way is dropped. A null key loads nothing. What failed is asked
 * for again once the line is back.
 */
export function useLoad<T>(
  key: string | number | null | undefined,
  load: (signal: AbortSignal) => Promise<T>,
  { delay = 0, report = true }: Options = {},
): Loaded<T> {
  const wanted = key === null || key === undefined ? null : String(key);
  const [state, setState] = useState<State<T>>(() => begin(wanted));
  const [round, setRound] = useState(0);
  const ask = useEffectEvent(load);
  const isNew = useEffectEvent(() => state.key !== wanted || round === 0);
  /** Somebody pressed for the reading that is on its way. */
  const awaited = useRef(false);

  useEffect(() => {
    const first = isNew();
    if (first) awaited.current = false;
    const asking = wanted !== null;
    setState((held) => (held.key === wanted && held.loading === asking ? held : begin(wanted, held)));
    if (!asking) return;
    const request = new AbortController();
    const timer = setTimeout(
      () => {
        ask(request.signal).then(
          (answer) => {
            if (request.signal.aborted) return;
            awaited.current = false;
            setState(({ changes }) => ({
              key: wanted,
              data: changes.reduce<T | undefined>((data, change) => change(data), answer),
              loading: false,
              changes: [],
            }));
          },
          (error) => {
            if (request.signal.aborted) return;
            if (report || awaited.current) tellUnread(error, awaited.current);
            awaited.current = false;
            setState((held) => ({ ...held, error, loading: false, changes: [] }));
          },
        );
      },
      first ? delay : 0,
    );
    return () => {
      clearTimeout(timer);
      request.abort();
    };
  }, [wanted, round, delay, report]);

  const reload = useCallback<Reload>((by) => {
    if (by !== "background") awaited.current = true;
    setRound((count) => count + 1);
  }, []);
  const setData = useCallback((change: Change<T>) => {
    setState((held) => {
      if (!held.loading) return { ...held, data: change(held.data) };
      const changes = [...held.changes, change];
      return held.data === undefined ? { ...held, changes } : { ...held, data: change(held.data), changes };
    });
  }, []);
  const held = state.key === wanted;
  const failed = held && wanted !== null && !state.loading && state.error !== undefined;
  useLineBack(() => reload("background"), failed);

  return {
    data: held ? state.data : undefined,
    error: held ? state.error : undefined,
    loading: wanted !== null && (held ? state.loading : true),
    reload,
    setData,
  };
}
