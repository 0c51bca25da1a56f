/*
 * Asks the server to synchronise the groups through useSave, reports the outcome in a toast and
 * then calls the caller's onSynced.
 */
import { syncGroups } from "../../channels/connections/connectionService";
import { useSave } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";

/** Fetches the groups of the connected telephones; afterwards everything shown is read again. */
export function useGroupSync(onSynced: () => void) {
  const { saving: syncing, run } = useSave();
  const sync = () =>
    run(
      async () => {
        const { message, data } = await syncGroups();
        // A missing, zero or non-numeric total becomes 0 and gets the neutral toast; "12" becomes
        // 12 and gets the success one.
        const total = Number(data?.totalGroups) || 0;
        if (total > 0) toast.success(message || `${total} grupo(s) sincronizado(s).`);
        else toast.info(message || "Nenhum grupo encontrado nas conexões WhatsApp conectadas.");
        onSynced();
      },
      { action: "sync" },
    );
  return { syncing, sync: () => void sync() };
}
