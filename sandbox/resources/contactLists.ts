/*
 * Serves contact lists and the people in them, with plain listing and editing left to two
 * collection calls and a spreadsheet upload added beside them. Lists and items lie in separate
 * arrays of one state per company, tied by contactListId. The hooks therefore keep that link
 * intact, and the upload matches people by number within one list.
 */
import type { ContactList } from "../../src/administration/contacts/contactList";
import type { ContactListItem } from "../../src/administration/contacts/contactListItem";
import { byName, collection } from "../collection";
import { readUpload } from "../forms";
import { announce } from "../realtime";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { contactListsOf, isOnWhatsapp, makeItem } from "../world/contactLists";
import { readContactSheet } from "../world/contactSheet";

const contactLists: Resource = (app) => {
  app.get("/contact-lists/list", async (request) =>
    contactListsOf(signedIn(request).company).lists.map(({ id, name }) => ({ id, name })),
  );

  /** Enters the people of a spreadsheet; whose number the list has already gets the new name. */
  app.post<{ Params: { id: string } }>("/contact-lists/:id/upload", async (request) => {
    const { company } = signedIn(request);
    const { lists, items } = contactListsOf(company);
    const list = findById(lists, request.params.id);
    const people = await readContactSheet(await readUpload(request, company));
    // The index covers this list only, so the same number in another list is neither found nor
    // renamed. It is built after the sheet has been read.
    const held = new Map(
      items.filter(({ contactListId }) => contactListId === list.id).map((item) => [item.number, item]),
    );
    const records = people.map((person) => {
      const known = held.get(person.number);
      if (known) return Object.assign(known, person);
      const item = makeItem(company, list, person);
      // Entering the new item in the index lets a later row with the same number update it. Two
      // rows with one number, first "Ana" and then "Bia", leave a single item named "Bia", which
      // stands twice in records.
      held.set(item.number, item);
      items.push(item);
      return item;
    });
    announce(company, `ContactListItem-${list.id}`, { action: "reload", records });
    return {};
  });

  collection<ContactList>(app, {
    path: "/contact-lists",
    name: "contactList",
    plural: "records",
    topic: "ContactList",
    recordKey: "record",
    idKey: "id",
    of: (company) => contactListsOf(company).lists,
    searched: ({ name }) => [name],
    complete: (_sent, { company }) => ({ companyId: company.id }),
    removed: ({ id }, company) => {
      const state = contactListsOf(company);
      // The items go with their list. This puts a new array into the state, so items must be read
      // through contactListsOf again; an array fetched earlier still holds the removed ones.
      state.items = state.items.filter(({ contactListId }) => contactListId !== id);
    },
  });

  collection<ContactListItem>(app, {
    path: "/contact-list-items",
    name: "contactListItem",
    plural: "contacts",
    topic: "ContactListItem",
    recordKey: "record",
    idKey: "id",
    of: (company) => contactListsOf(company).items,
    // A query value is text, hence the conversion. Without contactListId in the query nothing
    // matches.
    filtered: ({ contactListId }, query) => String(contactListId) === query.contactListId,
    searched: ({ name, number, email }) => [name, number, email],
    order: byName,
    // Changes the sent record in place: the list id becomes a number, as the strict comparisons
    // with list ids need, and the WhatsApp mark is worked out here, replacing whatever was sent.
    validate: (sent) => {
      sent.contactListId = Number(sent.contactListId);
      sent.isWhatsappValid = isOnWhatsapp(sent.number ?? "");
    },
  });
};

export default contactLists;
