/*
 * Plays the customers' side of a conversation: one call writes a message as a customer, another
 * shows what reached the customer's telephone. Writing first settles on a ticket, reusing a
 * running conversation or opening a new one, then hands the message to receiveMessage and raises a
 * queue alert if a ticket was added. The routes read no session; the company comes from the body
 * or is found through the ticket.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { Message } from "../../src/conversation/messages/message";
import { announce } from "../realtime";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import type { Company } from "../world/company";
import { enterContact } from "../world/contacts";
import { uploads } from "../world/files";
import { receiveMessage, telephones } from "../world/messages";
import { readLine } from "../world/seed/say";
import { findTicket, openTicket } from "../world/tickets";
import { companyOf, world } from "../world/world";

/** A customer's message as a story asks for it. */
interface CustomerWrites {
  companyId: number;
  /** Where it is written; else the contact's open conversation, else a new one. */
  ticketId?: number;
  contactId?: number;
  /** Of a contact who is entered when nobody has this name or number. */
  name?: string;
  number?: string;
  /** The queue of a new conversation. */
  queue?: string;
  text?: string;
  mediaType?: string;
  /** One of the sandbox's own files, such as "recado.ogg". */
  file?: string;
  /** The id of the message that is answered. */
  quotes?: number;
  /** Any further field of the message. */
  message?: Partial<Message>;
}

function newConversation(company: Company, { contactId, name, number, queue }: CustomerWrites): Ticket {
  // Without a number one is made from the count of contacts: with 12 contacts, 700012 gives
  // "5511955700012".
  const digits = number ?? `5511955${String(company.contacts.length + 700_000).slice(-6)}`;
  const contact =
    company.contacts.find((one) => one.id === contactId || one.number === number || one.name === name) ??
    enterContact(company, { name: name ?? digits, pushName: name ?? null, number: digits });
  // A contact with a conversation that is not closed continues in it, and the wanted queue then
  // has no effect.
  const running = company.tickets.find((one) => one.contactId === contact.id && one.status !== "closed");
  if (running) return running;
  // The default is evaluated only when the company has no connection, so refuse runs in that case
  // alone.
  const [connection = refuse(400, "ERR_NO_DEF_WAPP_FOUND")] = company.connections;
  // An unknown or missing queue name falls back to the first queue, and a company without queues
  // gives null.
  const queueId = (company.queues.find((one) => one.name === queue) ?? company.queues[0])?.id ?? null;
  return openTicket(company, { contact, connection, more: { queueId } });
}

export function customerWrites(wanted: CustomerWrites): { ticket: Ticket; message: Message } {
  const company = companyOf(wanted.companyId);
  // Counted before a ticket can be opened; the comparison further down tells from it whether this
  // message began a new conversation.
  const known = company.tickets.length;
  const named = wanted.ticketId ? findTicket(company, wanted.ticketId) : undefined;
  // Whoever writes after the end begins a new conversation.
  const ticket =
    named?.status === "closed"
      ? newConversation(company, { ...wanted, contactId: named.contactId })
      : (named ?? newConversation(company, wanted));
  // Looked up in the ticket settled on above, so a quote from a closed conversation is not found
  // in the new one and becomes null.
  const quotedMsg = company.messages.get(ticket.id)?.find(({ id }) => id === wanted.quotes) ?? null;
  // Later spreads win: a given mediaType replaces the one read from the file line, and the fields
  // in wanted.message override everything before them.
  const message = receiveMessage(company, ticket, {
    ...(wanted.file && readLine(`[${wanted.file}] ${wanted.text ?? ""}`)),
    ...(!wanted.file && { body: wanted.text ?? "" }),
    ...(wanted.mediaType && { mediaType: wanted.mediaType }),
    quotedMsg,
    ...wanted.message,
  });
  if (company.tickets.length > known) {
    const text = `${ticket.contact.name} aguarda na fila ${ticket.queue?.name ?? "geral"}.`;
    announce(company, "queue-alert", { ticket, message: text, type: "pending" });
  }
  return { ticket, message };
}

/** The customers' telephones. */
const customers: Resource = (app) => {
  app.post<{ Body: CustomerWrites }>("/sandbox/customers/write", async ({ body }) => customerWrites(body));

  app.get<{ Querystring: { ticketId: string } }>("/sandbox/customers/received", async ({ query }) => {
    // Ticket ids are searched across the companies, and the first one holding the id is used. If
    // none does, the answer is an empty list.
    const company = world.companies.find(({ tickets }) =>
      tickets.some(({ id }) => id === Number(query.ticketId)),
    );
    const received = company && telephones(company).get(Number(query.ticketId));
    return (received ?? []).map((message) => {
      // A message without a stored upload at its address is still listed, with file set to null.
      const file = uploads.get(message.mediaUrl ?? "");
      return {
        id: message.id,
        type: message.mediaType ?? "text",
        text: message.body,
        file: file ? { type: file.type, size: file.bytes.length, address: message.mediaUrl } : null,
        answers: message.quotedMsg?.id ?? null,
        forwarded: !!message.isForwarded,
        edited: !!message.isEdited,
        deleted: !!message.isDeleted,
      };
    });
  });
};

export default customers;
