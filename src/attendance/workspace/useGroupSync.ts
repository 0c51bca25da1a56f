import { useSave } from "../../core/data/useSave";
import { api, body } from "../../core/http/api";
import { toast } from "../../core/notify/toast";

interface Answer {
  message?: string;
  data?: { totalGroups?: number };
}

/** Fetches the groups of the connected telephones; afterwards everything shown is read again. */
export function useGroupSync(onSynced: () => void) {
  const { saving: syncing, run } = useSave();
  const sync = () =>
    run(async () => {
      const { message, data } = await api.post<Answer>("/whatsapp/sync-groups").then(body);
      const total = Number(data?.totalGroups) || 0;
      if (total > 0) toast.success(message || `${total} grupo(s) sincronizado(s).`);
      else toast.info(message || "Nenhum grupo encontrado nas conexões WhatsApp conectadas.");
      onSynced();
    });
  return { syncing, sync: () => void sync() };
}
