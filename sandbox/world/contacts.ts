import type { Contact } from "../../src/administration/contacts/contact";
import type { Company } from "./company";
import { nextId } from "./ids";

/** Enters a customer or a group in the company's address book. */
export function addContact(
  company: Company,
  fields: Partial<Contact> & { name: string; number: string },
): Contact {
  const contact: Contact = {
    id: nextId("contact"),
    pushName: null,
    lid: null,
    email: "",
    profilePicUrl: "",
    isGroup: false,
    remoteJid: fields.isGroup ? fields.number : `${fields.number}@s.whatsapp.net`,
    birthday: null,
    disableBot: false,
    active: true,
    extraInfo: [],
    companyId: company.id,
    ...fields,
  };
  company.contacts.push(contact);
  return contact;
}
