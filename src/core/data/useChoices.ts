import type { RealtimeEvents } from "../realtime/realtimeEvents";
import { useReloadOn } from "../realtime/useReloadOn";
import { type Loaded, useLoad } from "./useLoad";

/**
 * The records among which a form chooses. They follow the events of `topic`: whoever misses one makes it in another tab
 * and finds it here, with all that was typed in the form.
 */
export function useChoices<T>(
  topic: keyof RealtimeEvents,
  key: string | null,
  load: (signal: AbortSignal) => Promise<T>,
  options?: Parameters<typeof useLoad>[2],
): Loaded<T> {
  const choices = useLoad(key, load, options);
  useReloadOn(topic, choices.reload, 700);
  return choices;
}
