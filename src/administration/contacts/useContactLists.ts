/*
 * Gives components the requests for whole contact lists: find, save, update, delete and list. Each
 * one resolves to what body takes from the answer.
 */
import { api, body } from "../../core/http/api";
import type { ContactList } from "./contactList";

type Id = number | string;

const address = (id: Id | undefined) => `/contact-lists/${encodeURIComponent(String(id))}`;

/**
 * Built once, outside the hook, so every render receives the same object and effects that depend
 * on it don't run again.
 */
const service = {
  findById: (id: Id): Promise<ContactList> => api.get(address(id)).then(body),
  save: (list: Omit<ContactList, "id">): Promise<ContactList> => api.post("/contact-lists", list).then(body),
  update: (list: ContactList): Promise<ContactList> => api.put(address(list.id), list).then(body),
  deleteRecord: (id: Id): Promise<unknown> => api.delete(address(id)).then(body),
  // Without a companyId the request carries no such filter.
  list: (query: { companyId?: Id } = {}, signal?: AbortSignal): Promise<ContactList[]> =>
    api.get("/contact-lists/list", { params: query, signal }).then(body),
};

/** The company's contact lists. Failures are the caller's to report. */
export const useContactLists = () => service;
