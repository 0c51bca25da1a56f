import { useEffect, useEffectEvent, useRef } from "react";
import type { Reload } from "../data/reload";
import type { RealtimeEvents } from "./realtimeEvents";
import { useRealtime, useReconnect } from "./useRealtime";

/**
 * Reads again what is on the screen once a burst of a topic's events has been over for `wait` ms, or the connection is
 * back. For events that only say that something is new; `concerns` picks those that count here.
 */
export function useReloadOn<Topic extends keyof RealtimeEvents>(
  topic: Topic,
  reload: Reload,
  wait: number,
  concerns: (event: RealtimeEvents[Topic]) => boolean = () => true,
): void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const onQuiet = useEffectEvent(() => reload("background"));
  useRealtime(topic, (event) => {
    if (!concerns(event)) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => onQuiet(), wait);
  });
  useReconnect(reload);
  useEffect(() => () => clearTimeout(timer.current), []);
}
