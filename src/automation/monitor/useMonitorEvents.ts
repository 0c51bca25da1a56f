import { useEffect, useRef } from "react";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";

const calm = 300;

/** Reads again once the automation has been quiet for a moment: one customer's answer brings many events. */
export function useMonitorEvents(reload: () => void): void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  useRealtime("automation-monitor", () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(reload, calm);
  });
  useReconnect(reload);
}
