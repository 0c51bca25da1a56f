import { api, body, repeatable } from "../../core/http/api";
import type { Tag } from "./tag";

type SavedTag = Omit<Tag, "id" | "ticketsCount"> & { userId: number };

const address = (id: number) => `/tags/${id}`;

/** Every tag of the company. */
export const listTags = (signal: AbortSignal) => api.get<Tag[]>("/tags/list", { signal }).then(body);

/** One page of the tags, with how many conversations carry each. */
export const searchTags = (params: { searchParam: string; pageNumber: number }, signal: AbortSignal) =>
  api
    .get<{ tags: Tag[]; hasMore: boolean }>("/tags/", { params, signal })
    .then(({ data: { tags, hasMore } }) => ({ records: tags, hasMore }));

export const readTag = (id: number, signal: AbortSignal) => api.get<Tag>(address(id), { signal }).then(body);

/** A name is enough: the back end finds a colour. */
export const createTag = (tag: SavedTag | Pick<Tag, "name">) => api.post<Tag>("/tags", tag).then(body);

export const updateTag = (id: number, tag: SavedTag) => api.put<Tag>(address(id), tag).then(body);

export const removeTag = (id: number) => api.delete(address(id));

/** Gives a conversation these tags and no others. */
export const syncTicketTags = (ticketId: number, tags: Tag[]) =>
  api.post("/tags/sync", { ticketId, tags }, repeatable);
