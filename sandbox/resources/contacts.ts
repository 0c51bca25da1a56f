/*
 * Serves the company's contacts: listing, editing, a timeline, and entry in bulk from a
 * spreadsheet or a fixed phone book. Both bulk ways meet in one helper that passes over numbers
 * already known, while single entry goes through the create hook, which cleans and checks the
 * number first. Removing a contact takes its tickets along.
 */
import type { Contact } from "../../src/administration/contacts/contact";
import { byName, collection } from "../collection";
import { readUpload } from "../forms";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import type { Company } from "../world/company";
import { readContactSheet } from "../world/contactSheet";
import { enterContact } from "../world/contacts";
import { removeTicket } from "../world/tickets";
import { timelineOf } from "../world/timeline";

/** What the telephone of the company's connection has in its phone book. */
const phoneBook = [
  { name: "Agenda Dona Cida", number: "5511955510001" },
  { name: "Agenda Padaria Pão Quente", number: "5511955510002" },
  { name: "Agenda Seu Geraldo", number: "5511955510003" },
];

/** Enters those whose number nobody has yet. */
function enter(company: Company, people: { name: string; number: string; email?: string }[]): void {
  // The numbers are gathered once, before anything is entered, and compared as exact text, so a
  // number written with other punctuation counts as unknown.
  const known = new Set(company.contacts.map(({ number }) => number));
  for (const person of people.filter(({ number }) => !known.has(number))) {
    enterContact(company, person);
  }
}

const contacts: Resource = (app) => {
  app.get("/contacts/list", async (request) =>
    signedIn(request).company.contacts.map(({ id, name }) => ({ id, name })),
  );

  app.get<{ Params: { id: string } }>("/contacts/:id/timeline", async (request) => {
    const { company } = signedIn(request);
    // The id in the path is text and must become a number for the strict comparison; a text that
    // is no number gives NaN and ends in the 404.
    const contact = company.contacts.find(({ id }) => id === Number(request.params.id));
    return contact ? timelineOf(company, contact) : refuse(404, "ERR_NO_CONTACT_FOUND");
  });

  app.post("/contacts/upload", async (request) => {
    const { company } = signedIn(request);
    enter(company, await readContactSheet(await readUpload(request, company)));
    return {};
  });

  app.post("/contacts/import", async (request) => {
    enter(signedIn(request).company, phoneBook);
    return {};
  });

  collection<Contact>(app, {
    path: "/contacts",
    name: "contact",
    plural: "contacts",
    of: (company) => company.contacts,
    searched: ({ name, pushName, number, email }) => [name, pushName, number, email],
    order: byName,
    // Adds the contact's tickets, oldest change first. The sort works on the new array made by
    // filter and map, so the company's own ticket order stays untouched.
    listed: ({ id }, { tickets }) => ({
      tickets: tickets
        .filter(({ contactId }) => contactId === id)
        .map((ticket) => ({ id: ticket.id, updatedAt: ticket.updatedAt }))
        .sort((a, b) => a.updatedAt.localeCompare(b.updatedAt)),
    }),
    removed: ({ id }, company) => {
      // The loop runs over a filtered copy, so taking tickets out of company.tickets meanwhile
      // cannot make it skip one.
      for (const ticket of company.tickets.filter(({ contactId }) => contactId === id)) {
        removeTicket(company, ticket);
      }
    },
    /** Says when the number is known already, or is none. */
    create: (sent, { company }) => {
      // Only digits are kept: "+55 (11) 95551-0001" becomes "5511955510001", 13 digits and so
      // within the accepted 10 to 15.
      const number = (sent.number ?? "").replace(/\D/g, "");
      const existingContact = company.contacts.find((contact) => contact.number === number) ?? null;
      const invalido = number.length < 10 || number.length > 15;
      // Nothing is entered in either case, and the reply is an ordinary one whose flags tell why.
      // With an invalid, unknown number, existingContact is null and spreading it adds no fields.
      if (existingContact || invalido) {
        return { ...existingContact, alreadyExists: !!existingContact, existingContact, invalido };
      }
      // An empty name falls back to the number as well, because of ||. The cleaned number comes
      // after the spread so that it replaces the one typed.
      const contact = enterContact(company, { ...sent, name: sent.name || number, number });
      return { ...contact, alreadyExists: false, existingContact, invalido };
    },
  });
};

export default contacts;
