import { useEffect, useEffectEvent, useRef } from "react";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    /** Something about the company's telephony is new: calls begin with "telephony:". */
    "telephony-event": { type?: string } | null | undefined;
  }
}

interface Options {
  /** How long after the last event of a burst. */
  wait: number;
  /** Which events matter; all by default. */
  concerns?: (type: string | undefined) => boolean;
}

/** Reads again what is on the screen once a burst of telephony events is over, or the connection is back. */
export function useTelephonyEvents(reload: () => void, { wait, concerns = () => true }: Options): void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const onQuiet = useEffectEvent(reload);
  const later = useEffectEvent(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => onQuiet(), wait);
  });
  useRealtime("telephony-event", (event) => {
    if (concerns(event?.type)) later();
  });
  useReconnect(reload);
  useEffect(() => () => clearTimeout(timer.current), []);
}
