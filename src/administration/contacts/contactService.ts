import { api, body } from "../../core/http/api";
import type { Contact } from "./contact";

/** What the back end says to a new contact: besides the record, whether it is one. */
export interface CreatedContact extends Partial<Contact> {
  /** Somebody with this number is known already, and nobody was added. */
  alreadyExists?: boolean;
  existingContact?: Contact | null;
  /** Nobody can be reached under this number. */
  invalido?: boolean;
}

export const createContact = (
  contact: Omit<Partial<Contact>, "id">,
  signal?: AbortSignal,
): Promise<CreatedContact> => api.post<CreatedContact>("/contacts", contact, signal && { signal }).then(body);
