import { api, body } from "../../core/http/api";
import type { Queue } from "./queue";

/** Every queue of the company. */
export const listQueues = (signal: AbortSignal) =>
  api
    .get<Queue[]>("/queue", { signal })
    .then(body)
    .then((queues) => (Array.isArray(queues) ? queues : []));
