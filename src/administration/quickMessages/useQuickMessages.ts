/*
 * Maps the quick message operations onto HTTP calls under one path. The operations form a single
 * module constant, so the hook returns the same object on each render and its functions can stand
 * in dependency lists. Counting a use is kept apart from them because it handles its own failure,
 * while theirs reach the caller.
 */
import { api, body, formOf, repeatable } from "../../core/http/api";
import { asFailure } from "../../core/http/failure";
import type { QuickMessage } from "./quickMessage";

const path = "/quick-messages";

type Sent = Partial<QuickMessage> & { isMedia: true };

const operations = {
  save: (record: Sent) => api.post<QuickMessage>(path, record).then(body),
  update: (id: number, record: Sent) => api.put<QuickMessage>(`${path}/${id}`, record).then(body),
  deleteRecord: (id: number) => api.delete<unknown>(`${path}/${id}`).then(body),
  find: (id: number, signal?: AbortSignal) => api.get<QuickMessage>(`${path}/${id}`, { signal }).then(body),
  list: (params: Record<string, unknown>, signal?: AbortSignal) =>
    api.get<QuickMessage[]>(`${path}/list`, { params, signal }).then(body),
  // Answers without `records` become an empty list, so callers can go through the page without a
  // check.
  page: (params: { searchParam: string; pageNumber: number; category: string }, signal: AbortSignal) =>
    api
      .get<{ records?: QuickMessage[]; hasMore: boolean }>(path, { params, signal })
      .then(({ data: { records = [], hasMore } }) => ({ records, hasMore })),
  upload: (id: number, file: File) =>
    api.post(`${path}/${id}/media-upload`, formOf({ typeArch: "quickMessage", file }), repeatable),
  removeFile: (id: number) => api.delete(`${path}/${id}/media-upload`),
};

/** Counts a use; the most used replies are worth keeping. */
export async function registerUse({ id }: QuickMessage): Promise<void> {
  // The promise resolves even when counting fails, so sending a reply never depends on it.
  try {
    await api.post(`${path}/${id}/usage`);
  } catch (failure) {
    console.warn("Nao foi possivel registrar uso da resposta rapida", asFailure(failure).message);
  }
}

/** The company's ready messages at the back end. */
export const useQuickMessages = () => operations;
