/*
 * Reads and writes the messages of a ticket. Reading gathers the customer's messages up to that
 * ticket, filters them by search text and cuts pages from the newest end. Writing checks access
 * and the connection, turns the request into one or more sets of fields, and hands them to
 * sendMessage in order. readMessages is exported so that a form with files can be turned into the
 * same fields elsewhere.
 */
import type { FastifyRequest } from "fastify";
import type { Message } from "../../src/conversation/messages/message";
import { readForm } from "../forms";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { mayOpen, seesEverything, takesPart } from "../world/access";
import type { Company } from "../world/company";
import { sendMessage } from "../world/messages";
import { findTicket, markRead } from "../world/tickets";

const pageLength = 40;

/**
 * Wraps the file's details in the nested shape that dataJson holds for documents; other kinds get
 * null there.
 */
const documentJson = (fileName: string, fileLength: number, mimetype: string) =>
  JSON.stringify({ message: { documentMessage: { fileName, fileLength, mimetype } } });

/** What kind of message a file becomes when the sender doesn't say. */
const kindOf = (type: string) => /^(image|audio|video)\//.exec(type)?.[1] ?? "document";

/** Every file of a form with the text that follows it, in the order in which they came. */
export async function readMessages(request: FastifyRequest, company: Company): Promise<Partial<Message>[]> {
  const { files, all, text } = await readForm(request, company);
  const bodies = all("body");
  // Files and texts are paired by their place in the form. A file without text takes its own name
  // as body, except a gif, which stays without one.
  return files.map(({ name, type, bytes, address }, place) => {
    const mediaType = text("forceMediaType") || kindOf(type);
    return {
      mediaType,
      mediaUrl: address,
      body: bodies[place] || (mediaType === "gif" ? "" : name),
      dataJson: mediaType === "document" ? documentJson(name, bytes.length, type) : null,
    };
  });
}

const messages: Resource = (app) => {
  app.get<{
    Params: { ticketId: string };
    Querystring: { pageNumber?: string; q?: string; searchParam?: string };
  }>("/messages/:ticketId", async (request) => {
    const { company, user } = signedIn(request);
    const ticket = findTicket(company, request.params.ticketId);
    if (!mayOpen(user, ticket)) refuse(400, "ERR_NO_PERMISSION");
    const q = request.query.q || request.query.searchParam;
    // A missing, zero, negative or unreadable page number becomes page 1.
    const page = Math.max(1, Number(request.query.pageNumber) || 1);
    // Above a conversation stands what the same customer said in earlier ones.
    const all = company.tickets
      .filter(({ id, contactId }) => contactId === ticket.contactId && id <= ticket.id)
      .flatMap(({ id }) => company.messages.get(id) ?? [])
      .filter(({ body }) => !q || body?.toLowerCase().includes(q.toLowerCase()));
    // Pages count back from the end. Of 95 messages, page 1 is 55 to 94 and page 3 is 0 to 14,
    // where start is 0 and hasMore turns false. A page beyond the first message gives an empty
    // list, as both bounds stop at 0.
    const end = Math.max(0, all.length - (page - 1) * pageLength);
    const start = Math.max(0, end - pageLength);
    // A look at what waits for somebody, or at a colleague's work, doesn't count as reading.
    if (page === 1 && takesPart(user, ticket)) markRead(company, ticket);
    return { messages: all.slice(start, end), hasMore: start > 0, count: all.length, ticket };
  });

  app.post<{ Params: { ticketId: string }; Body: Partial<Message> }>(
    "/messages/:ticketId",
    async (request) => {
      const { company, user } = signedIn(request);
      const ticket = findTicket(company, request.params.ticketId);
      // Once a ticket belongs to somebody, only those who take part in it or see everything may
      // write there.
      if (ticket.userId && !takesPart(user, ticket) && !seesEverything(user))
        refuse(400, "ERR_NO_PERMISSION");
      // Checked before anything is read or sent, so a lost connection leaves neither a message nor
      // a read mark behind.
      if (company.connections.find(({ id }) => id === ticket.whatsappId)?.status !== "CONNECTED") {
        refuse(400, "ERR_SENDING_WAPP_MSG");
      }
      const { body, quotedMsg } = request.body ?? {};
      // Each file of a form becomes a message of its own; a plain body gives exactly one, and only
      // that one can carry a quote.
      const sent = request.isMultipart()
        ? await readMessages(request, company)
        : [{ body: body ?? "", quotedMsg: quotedMsg ?? null }];
      markRead(company, ticket);
      for (const fields of sent) sendMessage(company, ticket, user, fields);
      return {};
    },
  );
};

export default messages;
