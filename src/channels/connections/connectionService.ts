import { api, body } from "../../core/http/api";
import type { Whatsapp } from "./whatsapp";

/** Every connection of the company. */
export const listConnections = (signal: AbortSignal) =>
  api.get<Whatsapp[]>("/whatsapp", { signal }).then(body);
