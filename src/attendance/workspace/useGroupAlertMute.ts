/*
 * Gives components the group mute setting and a way to change it, kept in step by a window event.
 */
import { useEffect, useState } from "react";
import { toast } from "../../core/notify/toast";
import { readGroupAlertMute, setGroupAlertMute } from "../notifications/soundPreferences";

/** Whether this device stays silent for all groups, wherever on the page that is changed. */
export function useGroupAlertMute() {
  const [muted, setMuted] = useState(readGroupAlertMute);
  useEffect(() => {
    const onChange = (event: Event) => {
      const { detail } = event as CustomEvent<{ muted?: boolean } | null>;
      // An event without a value makes the hook read the stored setting again; an explicit false
      // is kept.
      setMuted(detail?.muted ?? readGroupAlertMute());
    };
    window.addEventListener("tarvix:group-alert-mute-changed", onChange);
    return () => window.removeEventListener("tarvix:group-alert-mute-changed", onChange);
  }, []);

  // Does not set muted itself; that waits for the event.
  const mute = (next: boolean) => {
    setGroupAlertMute(next);
    toast.info(next ? "Alertas de todos os grupos silenciados." : "Alertas de grupos reativados.");
  };
  return { muted, mute };
}
