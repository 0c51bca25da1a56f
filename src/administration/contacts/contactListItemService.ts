/*
 * Carries the entries of contact lists to and from the back end: reading by page or by id,
 * creating, changing, deleting, and filling a list from a file. Reads take a signal, so that a
 * caller can abandon them.
 */
import { api, body, formOf } from "../../core/http/api";
import type { ContactListItem } from "./contactListItem";

type Sent = Omit<ContactListItem, "id" | "isWhatsappValid">;

const address = (id: number) => `/contact-list-items/${id}`;

/**
 * An answer without contacts becomes an empty page, and one without hasMore counts as the last.
 */
export const pageOfItems = (
  params: { searchParam: string; pageNumber: number; contactListId: string },
  signal: AbortSignal,
) =>
  api
    .get<{ contacts?: ContactListItem[]; hasMore?: boolean }>("/contact-list-items", { params, signal })
    .then(body)
    .then(({ contacts = [], hasMore = false }) => ({ records: contacts, hasMore }));

export const readItem = (id: number, signal: AbortSignal) =>
  api.get<ContactListItem>(address(id), { signal }).then(body);

export const createItem = (item: Sent) => api.post<ContactListItem>("/contact-list-items", item).then(body);

/**
 * Unlike createItem, this and removeItem resolve to what api returns, without passing it through
 * body.
 */
export const updateItem = (id: number, item: Sent) => api.put(address(id), item);

export const removeItem = (id: number) => api.delete(address(id));

/** The back end reads the spreadsheet, and tells when its contacts are in the list. */
export const uploadItems = (contactListId: string, file: File) =>
  api.post(`/contact-lists/${encodeURIComponent(contactListId)}/upload`, formOf({ file }));
