/*
 * Talks to the back end about queue integrations: list, read, save, delete and test. The list
 * drops credentials from its records, while reading a single one returns the body as it came,
 * because the form's save and test fall back to the credentials in it.
 */
import { asList } from "../../core/data/records";
import { api, body, traceless } from "../../core/http/api";
import { type QueueIntegration, withoutCredentials } from "./queueIntegration";

const path = "/queueIntegration";

/**
 * A missing or null list goes through asList before the records are stripped.
 */
export const listQueueIntegrations = (searchParam: string, pageNumber: number, signal: AbortSignal) =>
  api
    .get<{ queueIntegrations?: QueueIntegration[] | null; hasMore: boolean }>(`${path}/`, {
      params: { searchParam, pageNumber },
      signal,
    })
    .then(({ data: { queueIntegrations, hasMore } }) => ({
      records: asList(queueIntegrations).map(withoutCredentials),
      hasMore,
    }));

/**
 * Its signature, an id and then a signal, is the one that the dialog's `load` is given.
 */
export const readQueueIntegration = (id: number, signal: AbortSignal) =>
  api.get<QueueIntegration>(`${path}/${id}`, { signal }).then(body);

/** Changes the record that has an id, or adds one. */
export const sendQueueIntegration = ({ id, ...fields }: Partial<QueueIntegration>) =>
  id ? api.put(`${path}/${id}`, { id, ...fields }) : api.post(path, fields);

export const removeQueueIntegration = (id: number) => api.delete(`${path}/${id}`);

/** Tries a DialogFlow project. Nothing is stored. */
export const testQueueIntegration = (
  project: Pick<QueueIntegration, "projectName" | "jsonContent" | "language">,
) => api.post(`${path}/testSession`, project, traceless);
