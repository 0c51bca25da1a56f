import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { useLineBack } from "../realtime/useLineBack";
import { isSame } from "./isSame";
import type { Reload } from "./reload";
import { tellUnread } from "./tellUnread";
import { useLostAnswers } from "./useLostAnswers";

interface Options {
  /** Waits so many ms before asking for a new key, as somebody may still be typing it. */
  delay?: number;
  /**
   * False keeps a failure from the error toast, for screens that show it in their place. A reading that somebody asked
   * for by a press is told all the same.
   */
  report?: boolean;
  /**
   * False leaves it as it is when a change of something got no answer: for a reading that sets something going, that
   * fetches what never changes, or whose data holds what is being typed.
   */
  reread?: boolean;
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
  /** An answer is on its way, be it to a reading of which the screen shows nothing. */
  awaiting: boolean;
  /** Made since the request was sent. */
  changes: Change<T>[];
  /** A change got no answer, and what it has done could not be read either. */
  unread?: boolean;
}

/** What has a reading sent again. A quiet one leaves `loading` and `error` alone, as a page may draw by them. */
interface Round {
  quiet: boolean;
}

const begin = <T>(key: string | null, held?: State<T>): State<T> => ({
  ...(held?.key === key ? held : { key }),
  loading: key !== null,
  awaiting: key !== null,
  changes: [],
});

/**
 * Loads what `key` stands for: a ticket, a record, a search. With a new key the former answer leaves the
 * screen at once, and an answer that is still on its way is dropped. A null key loads nothing. What failed is asked
 * for again once the line is back. After a change that got no answer, it is read again without a sign of it.
 */
export function useLoad<T>(
  key: string | number | null | undefined,
  load: (signal: AbortSignal) => Promise<T>,
  { delay = 0, report = true, reread = true }: Options = {},
): Loaded<T> {
  const wanted = key === null || key === undefined ? null : String(key);
  const [state, setState] = useState<State<T>>(() => begin(wanted));
  const [round, setRound] = useState<Round>();
  const ask = useEffectEvent(load);
  const plan = useEffectEvent(() => {
    const first = state.key !== wanted || !round;
    return { first, quiet: !first && !state.loading && round.quiet };
  });
  /** Somebody pressed for the reading that is on its way. */
  const awaited = useRef(false);

  useEffect(() => {
    const { first, quiet } = plan();
    if (first) awaited.current = false;
    const asking = wanted !== null;
    setState((held) => {
      if (quiet) return { ...held, awaiting: true, changes: [] };
      return held.key === wanted && held.loading === asking ? held : begin(wanted, held);
    });
    if (!asking) return;
    const request = new AbortController();
    const timer = setTimeout(
      () => {
        ask(request.signal).then(
          (answer) => {
            if (request.signal.aborted) return;
            awaited.current = false;
            setState((held) => {
              const data = held.changes.reduce<T | undefined>((known, change) => change(known), answer);
              return {
                key: wanted,
                // The same record while nothing has changed: a new one would end a search in a field that offers it.
                data: quiet && isSame(held.data, data) ? held.data : data,
                loading: false,
                awaiting: false,
                changes: [],
              };
            });
          },
          (error) => {
            if (request.signal.aborted) return;
            if (quiet) {
              setState((held) => ({ ...held, awaiting: false, changes: [], unread: true }));
              return;
            }
            if (report || awaited.current) tellUnread(error, awaited.current);
            awaited.current = false;
            setState((held) => ({ ...held, error, loading: false, awaiting: false, changes: [] }));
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
    setRound({ quiet: false });
  }, []);
  const rereadQuietly = () => setRound({ quiet: true });
  useLostAnswers(rereadQuietly, reread && wanted !== null);
  const setData = useCallback((change: Change<T>) => {
    setState((held) => {
      if (!held.awaiting) return { ...held, data: change(held.data) };
      const changes = [...held.changes, change];
      return held.data === undefined ? { ...held, changes } : { ...held, data: change(held.data), changes };
    });
  }, []);
  const held = state.key === wanted;
  const failed = held && wanted !== null && !state.loading && state.error !== undefined;
  useLineBack(() => (failed ? reload("background") : rereadQuietly()), failed || state.unread === true);

  return {
    data: held ? state.data : undefined,
    error: held ? state.error : undefined,
    loading: wanted !== null && (held ? state.loading : true),
    reload,
    setData,
  };
}
