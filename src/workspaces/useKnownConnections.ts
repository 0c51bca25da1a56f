import { useWhatsAppsContext } from "../channels/connections/WhatsAppsContext";
import type { Whatsapp } from "../channels/connections/whatsapp";

/** The company's connections; nothing while nobody knows which there are. `NoConnections` says why. */
export function useKnownConnections(): Whatsapp[] | undefined {
  const { whatsApps, loading, failed } = useWhatsAppsContext();
  return whatsApps.length === 0 && (loading || failed) ? undefined : whatsApps;
}
