import { useCallback, useEffect, useEffectEvent, useState } from "react";
import { toastError } from "../http/toastError";

interface Options {
  /** Waits so many ms before asking, and starts the wait over when the key changes. */
  delay?: number;
  /** False keeps a failure from the error toast, for screens that show it in their place. */
  report?: boolean;
}

export interface Loaded<T> {
  data: T | undefined;
  error: unknown;
  loading: boolean;
  /** Asks again under the same key; what is shown stays until the answer. */
  reload: () => void;
  setData: (change: (data: T | undefined) => T | undefined) => void;
}

interface State<T> {
  key: string | null;
  data?: T;
  error?: unknown;
  loading: boolean;
}

/**
 * Loads what `key` stands for: a ticket, a record, a search. With a new key the former answer leaves the
 * screen at once, and an answer that is still on its way is dropped. A null key loads nothing.
 */
export function useLoad<T>(
  key: string | number | null | undefined,
  load: (signal: AbortSignal) => Promise<T>,
  { delay = 0, report = true }: Options = {},
): Loaded<T> {
  const wanted = key === null || key === undefined ? null : String(key);
  const [state, setState] = useState<State<T>>({ key: wanted, loading: wanted !== null });
  const [round, setRound] = useState(0);
  const ask = useEffectEvent(load);

  useEffect(() => {
    if (wanted === null) return;
    const request = new AbortController();
    const settle = (change: Partial<State<T>>) => {
      if (request.signal.aborted) return;
      setState((held) => ({ ...(held.key === wanted ? held : { key: wanted }), loading: false, ...change }));
    };
    setState((held) => ({ ...(held.key === wanted ? held : { key: wanted }), loading: true }));
    const timer = setTimeout(() => {
      ask(request.signal).then(
        (data) => settle({ data, error: undefined }),
        (error) => {
          if (request.signal.aborted) return;
          if (report) toastError(error);
          settle({ error });
        },
      );
    }, delay);
    return () => {
      clearTimeout(timer);
      request.abort();
    };
  }, [wanted, round, delay, report]);

  const reload = useCallback(() => setRound((count) => count + 1), []);
  const setData = useCallback(
    (change: (data: T | undefined) => T | undefined) =>
      setState((held) => ({ ...held, data: change(held.data) })),
    [],
  );
  const held = state.key === wanted;
  return {
    data: held ? state.data : undefined,
    error: held ? state.error : undefined,
    loading: wanted !== null && (held ? state.loading : true),
    reload,
    setData,
  };
}
