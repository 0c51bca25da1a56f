import type { Contact } from "../../src/administration/contacts/contact";
import { announce } from "../realtime";
import type { Company } from "./company";
import { nextId } from "./ids";

type NewContact = Partial<Contact> & { name: string; number: string };

/** Enters a customer or a group in the company's address book. */
export function addContact(company: Company, fields: NewContact): Contact {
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

/** The same in front of everybody who has the address book open. */
export function enterContact(company: Company, fields: NewContact): Contact {
  const contact = addContact(company, fields);
  announce(company, "contact", { action: "create", contact });
  return contact;
}
