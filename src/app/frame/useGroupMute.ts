/*
 * Keeps a component in step with the device's group mute, which is stored outside React.
 */
import { useEffect, useState } from "react";
import { readGroupAlertMute, setGroupAlertMute } from "../../attendance/notifications/soundPreferences";

/** Whether this device silences every group, whoever in whichever tab switched it. */
export function useGroupMute(): [muted: boolean, change: (muted: boolean) => void] {
  // Passed as a function, so storage is read on the first render only.
  const [muted, setMuted] = useState(readGroupAlertMute);
  useEffect(() => {
    const onChange = (event: Event) => {
      const { detail } = event as CustomEvent<{ muted?: boolean } | undefined>;
      // An event without a value makes it read the stored one.
      setMuted(detail?.muted ?? readGroupAlertMute());
    };
    // Browsers send this event to the other tabs, not to the one that wrote.
    const onStorage = ({ key, newValue }: StorageEvent) => {
      if (key === "muteGroupSound") setMuted(newValue === "true");
    };
    window.addEventListener("tarvix:group-alert-mute-changed", onChange);
    window.addEventListener("storage", onStorage);
    return () => {
      window.removeEventListener("tarvix:group-alert-mute-changed", onChange);
      window.removeEventListener("storage", onStorage);
    };
  }, []);
  return [muted, setGroupAlertMute];
}
