import { api, body } from "../../core/http/api";
import type { Whatsapp } from "./whatsapp";

/** Every connection of the company, without what its session holds. */
export async function listConnections(signal: AbortSignal): Promise<Whatsapp[]> {
  const answer = await api.get<unknown>("/whatsapp/?session=0", { signal }).then(body);
  return Array.isArray(answer) ? answer : [];
}

/** Fetches the groups of the connected telephones. */
export const syncGroups = (): Promise<{ message?: string; data?: { totalGroups?: number } }> =>
  api.post("/whatsapp/sync-groups").then(body);
