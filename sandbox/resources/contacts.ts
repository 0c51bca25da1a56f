import type { Contact } from "../../src/administration/contacts/contact";
import { byName, collection } from "../collection";
import { announce } from "../realtime";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { addContact } from "../world/contacts";

const contacts: Resource = (app) => {
  app.get("/contacts/list", async (request) =>
    signedIn(request).company.contacts.map(({ id, name }) => ({ id, name })),
  );

  collection<Contact>(app, {
    path: "/contacts",
    name: "contact",
    plural: "contacts",
    of: (company) => company.contacts,
    searched: ({ name, pushName, number, email }) => [name, pushName, number, email],
    order: byName,
    /** Says when the number is known already, or is none. */
    create: (sent, { company }) => {
      const number = (sent.number ?? "").replace(/\D/g, "");
      const existingContact = company.contacts.find((contact) => contact.number === number) ?? null;
      const invalido = number.length < 10 || number.length > 15;
      if (existingContact || invalido) {
        return { ...existingContact, alreadyExists: !!existingContact, existingContact, invalido };
      }
      const contact = addContact(company, { ...sent, name: sent.name || number, number });
      announce(company, "contact", { action: "create", contact });
      return { ...contact, alreadyExists: false, existingContact, invalido };
    },
  });
};

export default contacts;
