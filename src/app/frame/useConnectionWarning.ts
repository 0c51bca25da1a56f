import { useEffect, useState } from "react";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";

const troubled = ["qrcode", "PAIRING", "DISCONNECTED", "TIMEOUT", "OPENING"];

/** True while a connection needs somebody. A connection that only blinks is not worth a warning. */
export function useConnectionWarning(): boolean {
  const { whatsApps } = useWhatsAppsContext();
  const [warning, setWarning] = useState(false);
  useEffect(() => {
    if (whatsApps.length === 0) return;
    const timer = setTimeout(
      () => setWarning(whatsApps.some(({ status }) => troubled.includes(status))),
      2000,
    );
    return () => clearTimeout(timer);
  }, [whatsApps]);
  return warning;
}
