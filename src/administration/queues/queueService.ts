import { asList } from "../../core/data/records";
import { api, body, formOf, repeatable } from "../../core/http/api";
import type { Queue } from "./queue";

/** Every queue of the company, or of the one that the platform's people name. */
export const listQueues = (signal: AbortSignal, companyId?: number) =>
  api.get<Queue[]>("/queue", { signal, params: { companyId } }).then(body).then(asList);

const address = (id: number, rest = "") => `/queue/${id}${rest}`;

export const readQueue = (id: number, signal: AbortSignal) =>
  api.get<Queue>(address(id), { signal }).then(body);

/** Creates a queue, or changes the one of this id. Answers what is known of it afterwards. */
export const saveQueue = async (queue: Partial<Queue>): Promise<Queue> => {
  if (!queue.id) return api.post<Queue>("/queue", queue).then(body);
  await api.put(address(queue.id), queue);
  return queue as Queue;
};

export const removeQueue = (id: number) => api.delete(address(id));

export const uploadQueueFile = (id: number, file: File) =>
  api.post(address(id, "/media-upload"), formOf({ file }), repeatable);

export const removeQueueFile = (id: number) => api.delete(address(id, "/media-upload"));

interface Named {
  id: number;
  name: string;
}

/** The company's AI prompts, by name. */
export const listPromptNames = (signal: AbortSignal) =>
  api.get<{ prompts?: Named[] }>("/prompt", { signal }).then(({ data }) => data.prompts ?? []);

/** The chatbots and other integrations that may serve a queue, by name. */
export const listIntegrationNames = (signal: AbortSignal) =>
  api
    .get<{ queueIntegrations?: Named[] }>("/queueIntegration", { signal })
    .then(({ data }) => data.queueIntegrations ?? []);
