import { api, body } from "../../core/http/api";
import type { QuickMessage } from "./quickMessage";

const path = "/quick-messages";

const operations = {
  save: (record: Omit<QuickMessage, "id">) => api.post<QuickMessage>(path, record).then(body),
  update: (record: QuickMessage) => api.put<QuickMessage>(`${path}/${record.id}`, record).then(body),
  deleteRecord: (id: number) => api.delete<unknown>(`${path}/${id}`).then(body),
  list: (params: Record<string, unknown>, signal?: AbortSignal) =>
    api.get<QuickMessage[]>(`${path}/list`, { params, ...(signal && { signal }) }).then(body),
};

/** The company's ready messages at the back end. */
export const useQuickMessages = () => operations;
