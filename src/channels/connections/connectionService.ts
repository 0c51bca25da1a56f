import { api, body } from "../../core/http/api";
import type { Whatsapp } from "./whatsapp";

/** Every connection of the company, without what its session holds. */
export const listConnections = (signal: AbortSignal) =>
  api.get<Whatsapp[]>("/whatsapp/?session=0", { signal }).then(body);
