import type { ContactList } from "../../src/administration/contacts/contactList";
import type { ContactListItem } from "../../src/administration/contacts/contactListItem";
import { type Company, companyState } from "./company";
import { nextId } from "./ids";

type Person = Pick<ContactListItem, "name" | "number"> & { email?: string | null };

/** A Brazilian mobile number; the world knows no other telephones with WhatsApp. */
export const isOnWhatsapp = (number: string) => /^55\d{2}9\d{8}$/.test(number);

/** A number as people type it, with the country's digits. */
export const wholeNumber = (typed: string) => {
  const digits = typed.replace(/\D/g, "");
  return digits.length === 10 || digits.length === 11 ? `55${digits}` : digits;
};

export const makeItem = (company: Company, list: ContactList, person: Person): ContactListItem => ({
  id: nextId("contactListItem"),
  email: "",
  ...person,
  isWhatsappValid: isOnWhatsapp(person.number),
  contactListId: list.id,
  companyId: company.id,
});

/** The lists to which campaigns are sent, and who is in them. */
export const contactListsOf = companyState((company) => {
  const lists = ["Clientes da fibra", "Inadimplentes de maio"].map(
    (name): ContactList => ({ id: nextId("contactList"), name, companyId: company.id }),
  );
  const people = company.contacts.filter(({ isGroup }) => !isGroup).slice(0, 6);
  const everybody = company.contacts.filter(({ isGroup }) => !isGroup).slice(0, 300);
  const landline = { name: "Portaria do Edifício Central", number: "551133330000" };
  const items = lists.flatMap((list, place) =>
    [...people.slice(place * 3), landline].map(({ name, number }) =>
      makeItem(company, list, { name, number }),
    ),
  );
  // Companies with many customers have them all in a list too.
  if (company.contacts.length > 50) {
    const all: ContactList = { id: nextId("contactList"), name: "Base de clientes", companyId: company.id };
    lists.push(all);
    items.push(...everybody.map(({ name, number }) => makeItem(company, all, { name, number })));
  }
  return { lists, items };
});
