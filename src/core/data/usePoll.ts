import { useEffect, useEffectEvent } from "react";
import { useReconnect } from "../realtime/useRealtime";
import { repeatWhileVisible } from "./repeatWhileVisible";
import { type Loaded, useLoad } from "./useLoad";

/**
 * `useLoad` that asks again every `interval` ms while the page is looked at, and after a lost connection. A turn
 * that comes while an answer is still on its way is left out. A failure stays in `error` until the next answer
 * and stops nothing. The interval may depend on what was answered; null means that nothing more will change.
 */
export function usePoll<T>(
  key: string | number | null | undefined,
  load: (signal: AbortSignal) => Promise<T>,
  interval: number | ((data: T | undefined) => number | null),
  { delay = 0 }: { delay?: number } = {},
): Loaded<T> {
  const loaded = useLoad(key, load, { report: false, delay });
  const { data, loading, reload } = loaded;
  const enabled = key !== null && key !== undefined;
  const every = typeof interval === "number" ? interval : interval(data);
  const onTurn = useEffectEvent(() => {
    if (!loading) reload("background");
  });

  useEffect(() => {
    if (enabled && every !== null) return repeatWhileVisible(() => onTurn(), every);
  }, [enabled, key, every]);

  useReconnect(reload, enabled);
  return loaded;
}
