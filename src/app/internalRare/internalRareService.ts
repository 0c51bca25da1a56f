/*
 * Holds the requests for internal conversations: reading lists and messages, starting a
 * conversation, sending and marking as read. Most hand back the answer's content, while listRares
 * also fills gaps in it. findRare is built on listRares and goes through its pages one at a time.
 */
import type { Page } from "../../core/data/pagedListState";
import { identified } from "../../core/data/records";
import { api, body, traceless } from "../../core/http/api";
import type { InternalRare, InternalRareMessage } from "./internalRare";
import { type Colleague, directRare } from "./rareRows";

/**
 * An answer without records or hasMore becomes an empty last page, so callers can rely on both
 * fields.
 */
export const listRares = (pageNumber: number, signal?: AbortSignal): Promise<Page<InternalRare>> =>
  api
    .get<Partial<Page<InternalRare>>>("/chats/", { params: { searchParam: "", pageNumber }, signal })
    .then(({ data }) => ({ records: data.records ?? [], hasMore: Boolean(data.hasMore) }));

export const listColleagues = (signal: AbortSignal) =>
  api.get<Colleague[]>("/chats/users/list", { signal }).then(({ data }) => identified(data));

/** The conversation with a colleague as the back end has it now. */
export async function findRare(userId: number, colleagueId: number): Promise<InternalRare | undefined> {
  for (let pageNumber = 1; ; pageNumber++) {
    const { records, hasMore } = await listRares(pageNumber);
    const found = directRare(records, userId, colleagueId);
    // Stops at the first match or the last page. An empty page ends the search too, even if it
    // claims that more follow, as the loop has no other limit.
    if (found || !hasMore || !records.length) return found;
  }
}

/** Begins a conversation with a colleague. */
export const startRare = ({ id, name }: Colleague) =>
  api.post<InternalRare>("/chats", { title: name, users: [{ id, name }] }).then(body);

/** The latest messages come first. */
export const listRareMessages = (rareId: number, pageNumber: number, signal: AbortSignal) =>
  api
    .get<Page<InternalRareMessage>>(`/chats/${rareId}/messages`, { params: { pageNumber }, signal })
    .then(body);

export const sendRareMessage = (rareId: number, message: string) =>
  api.post(`/chats/${rareId}/messages`, { message, messageType: "text" });

export const markRareRead = (rareId: number) => api.post(`/chats/${rareId}/read`, undefined, traceless);
