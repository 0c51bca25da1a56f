import { api, body, formOf, longWork, repeatable, shownBody } from "../../core/http/api";
import type { Contact } from "./contact";
import type { ContactTimeline } from "./contactTimeline";

/** What the back end says to a new contact: besides the record, whether it is one. */
interface CreatedContact extends Partial<Contact> {
  /** Somebody with this number is known already, and nobody was added. */
  alreadyExists?: boolean;
  existingContact?: Contact | null;
  /** Nobody can be reached under this number. */
  invalido?: boolean;
}

/** Contacts whose name or number holds the text. */
export const searchContacts = (searchParam: string, signal: AbortSignal) =>
  api
    .get<{ contacts?: Contact[] }>("/contacts", { params: { searchParam }, signal })
    .then(body)
    .then(({ contacts }) => contacts ?? []);

/** One page of the company's contacts, as the register shows them. */
export const pageOfContacts = (params: { searchParam: string; pageNumber: number }, signal: AbortSignal) =>
  api
    .get<{ contacts?: Contact[]; hasMore?: boolean }>("/contacts/", { params, signal })
    .then(body)
    .then(({ contacts = [], hasMore = false }) => ({ records: contacts, hasMore }));

/** The whole company's contacts, with little more than their names. */
export const listContacts = (companyId: number, signal: AbortSignal) =>
  api.get<Pick<Contact, "id" | "name">[]>("/contacts/list", { params: { companyId }, signal }).then(body);

export const readContact = (id: number, signal: AbortSignal) =>
  api.get<Contact>(`/contacts/${id}`, { signal }).then(body);

export const updateContact = (id: number, contact: Partial<Contact>) => api.put(`/contacts/${id}`, contact);

export const createContact = (contact: Omit<Partial<Contact>, "id">, config = {}): Promise<CreatedContact> =>
  api.post<CreatedContact>("/contacts", contact, config).then(body);

export const removeContact = (id: number) => api.delete(`/contacts/${id}`);

export const readTimeline = (id: number, signal: AbortSignal) =>
  api.get<ContactTimeline>(`/contacts/${id}/timeline`, { signal }).then(shownBody);

/** The back end reads the spreadsheet. */
export const uploadContacts = (file: File) => api.post("/contacts/upload", formOf({ file }));

/** Asks for the contacts in the telephone of the company's connection. They arrive in their own time. */
export const importPhoneBook = () => api.post("/contacts/import", undefined, { ...repeatable, ...longWork });
