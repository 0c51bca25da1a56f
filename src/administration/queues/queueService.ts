import { api, body } from "../../core/http/api";
import type { Queue } from "./queue";

/** Every queue of the company, or of the one that the platform's people name. */
export const listQueues = (signal: AbortSignal, companyId?: number) =>
  api
    .get<Queue[]>("/queue", { signal, params: { companyId } })
    .then(body)
    .then((queues) => (Array.isArray(queues) ? queues : []));
