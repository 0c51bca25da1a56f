/*
 * Puts together the history of one contact from the company's tickets and their messages, newest
 * first. The note and the router are fixed samples, tied to the contact's oldest ticket in that
 * order.
 */
import type { Contact } from "../../src/administration/contacts/contact";
import type { ContactTimeline } from "../../src/administration/contacts/contactTimeline";
import type { Company } from "./company";

const latest = 10;

/** What is known of a contact. Those who have talked to the company also have a note and a router. */
export function timelineOf(company: Company, contact: Contact): ContactTimeline {
  const tickets = company.tickets
    .filter(({ contactId }) => contactId === contact.id)
    .sort((a, b) => b.updatedAt.localeCompare(a.updatedAt));
  const messages = tickets
    .flatMap(({ id }) => company.messages.get(id) ?? [])
    .sort((a, b) => b.createdAt.localeCompare(a.createdAt));
  // The list runs from the latest update to the earliest, so this is the ticket longest untouched.
  // Without tickets it is undefined, and notes and equipments then drop out of the result
  // altogether.
  const first = tickets.at(-1);
  const notes = first && [
    {
      id: first.id,
      note: "Prefere ser atendido depois das 18 h.",
      createdAt: first.createdAt,
      user: first.user ? { name: first.user.name } : null,
    },
  ];
  const equipments = first && [
    {
      id: first.id,
      product: { name: "Roteador AC1200" },
      status: "Em comodato",
      serialNumber: `RT${contact.id}`,
      macAddress: "00:1A:2B:3C:4D:5E",
      assetTag: null,
    },
  ];
  // The summary counts before the lists are cut: 25 tickets give a count of 25 and a list of 10.
  return {
    contact: { name: contact.name, number: contact.number },
    summary: {
      tickets: tickets.length,
      messages: messages.length,
      ...(notes && { notes: notes.length }),
      ...(equipments && { equipments: equipments.length }),
    },
    tickets: tickets.slice(0, latest),
    messages: messages.slice(0, latest),
    ...(notes && { notes }),
    ...(equipments && { equipments }),
  };
}
