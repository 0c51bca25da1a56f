import { api, body } from "../../core/http/api";
import type { Tag } from "./tag";

/** Every tag of the company. */
export const listTags = (signal: AbortSignal) => api.get<Tag[]>("/tags/list", { signal }).then(body);

export const createTag = (tag: Partial<Tag>) => api.post<Tag>("/tags", tag).then(body);

/** Gives a conversation these tags and no others. */
export const syncTicketTags = (ticketId: number, tags: Tag[]) => api.post("/tags/sync", { ticketId, tags });
