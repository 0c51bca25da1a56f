import { useEffect, useEffectEvent } from "react";
import { useReconnect } from "./useRealtime";

/**
 * Calls `handler` when the line to the back end is back. Where nobody is signed in there is no connection that would
 * tell, so the browser's word counts too.
 */
export function useLineBack(handler: () => void, enabled: boolean): void {
  const onBack = useEffectEvent(handler);
  useReconnect(handler, enabled);
  useEffect(() => {
    if (!enabled) return;
    const back = () => onBack();
    addEventListener("online", back);
    return () => removeEventListener("online", back);
  }, [enabled]);
}
