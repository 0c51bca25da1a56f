import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { useWhatsAppsContext } from "./WhatsAppsContext";

/** Stands where a dialog offers the company's connections, and says why there is none to choose. */
export function NoConnections() {
  const { whatsApps, loading, failed, reload } = useWhatsAppsContext();
  if (whatsApps.length > 0) return null;
  if (loading) return <SkeletonRows rows={2} />;
  if (failed) return <LoadFailure text="Não foi possível carregar as conexões." onRetry={reload} />;
  return <p>Nenhuma conexão de WhatsApp nesta empresa.</p>;
}
