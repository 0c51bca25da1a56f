/*
 * Derives what the contacts table shows and exports from the records it is given: the text of the
 * last interaction, the counts on the cards and a CSV file. Nothing is fetched here.
 */
import { saveCsv } from "../../core/export/saveCsv";
import { dateFormat } from "../../core/format/dates";
import type { Contact } from "./contact";

const formatShort = dateFormat({
  day: "2-digit",
  month: "2-digit",
  year: "2-digit",
  hour: "2-digit",
  minute: "2-digit",
});

/** "07/05/26 21:05", when the contact's latest conversation last changed. */
export function formatLastInteraction({ tickets }: Pick<Contact, "tickets">): string {
  // Takes the last ticket without comparing dates, so tickets must come with the latest at the
  // end. No tickets give "".
  return formatShort(tickets?.at(-1)?.updatedAt, "").replace(",", "");
}

/** What the cards above the list count: only what has been loaded. */
export function countContacts(contacts: Contact[]) {
  // A test may return any value, and only truthy ones count: an empty email or a ticket list of
  // length 0 doesn't.
  const count = (test: (contact: Contact) => unknown) => contacts.filter(test).length;
  return {
    loaded: contacts.length,
    active: count(({ active }) => active !== false),
    withEmail: count(({ email }) => email),
    attended: count(({ tickets }) => tickets?.length),
  };
}

export function exportContacts(contacts: Contact[]): void {
  // The order of these cells must match the header row below.
  const rows = contacts.map(({ name, number, email }) => [name, number, email]);
  saveCsv("tarvix.csv", [["name", "number", "email"], ...rows]);
}
