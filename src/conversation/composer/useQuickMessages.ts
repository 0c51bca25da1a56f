/*
 * Reads and changes ready messages over HTTP, and reports the use of one. The operations are built
 * once at module level, so the hook returns the same object on every render.
 */
import { api, body } from "../../core/http/api";
import { asFailure } from "../../core/http/failure";
import type { QuickMessage } from "./quickMessage";

const path = "/quick-messages";

const operations = {
  save: (record: Omit<QuickMessage, "id">) => api.post<QuickMessage>(path, record).then(body),
  update: (record: QuickMessage) => api.put<QuickMessage>(`${path}/${record.id}`, record).then(body),
  deleteRecord: (id: number) => api.delete<unknown>(`${path}/${id}`).then(body),
  list: (params: Record<string, unknown>, signal?: AbortSignal) =>
    api.get<QuickMessage[]>(`${path}/list`, { params, ...(signal && { signal }) }).then(body),
};

/** Counts a use; the most used replies are worth keeping. */
export async function registerUse({ id }: QuickMessage): Promise<void> {
  // A failed count ends in a warning on the console, so whoever awaits this goes on as if it had
  // been counted.
  try {
    await api.post(`${path}/${id}/usage`);
  } catch (failure) {
    console.warn("Nao foi possivel registrar uso da resposta rapida", asFailure(failure).message);
  }
}

/** The company's ready messages at the back end. */
export const useQuickMessages = () => operations;
