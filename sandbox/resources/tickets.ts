/*
 * Lists, opens, creates, changes and deletes the conversations of a company. Reading one and
 * changing one both go through open, which joins the session, the lookup and the right to see the
 * ticket; deleting takes an administrator instead. The changing request runs its conflict and
 * permission checks before its first write, then notes the closing reason, moves the deal and
 * updates the ticket, in that order.
 */
import type { FastifyRequest } from "fastify";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { pageOf } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator, type Session, signedIn } from "../session";
import { mayOpen, seesEverything, takesPart } from "../world/access";
import { companyState } from "../world/company";
import { enterContact } from "../world/contacts";
import { closeIntoStage } from "../world/crm";
import { closingReasons } from "../world/history";
import { lastMessageMeta } from "../world/messages";
import { searchTickets, type TicketQuery } from "../world/ticketSearch";
import { denyAccess, findTicket, membersOf, openTicket, removeTicket, updateTicket } from "../world/tickets";
import { contactsOf } from "./rarePreferences";

/** How many conversations a page of the list holds; a measurement asks for more. */
export const pageSize = companyState(() => ({ tickets: 40 }));

/**
 * Returns the session together with the ticket, so a handler needs no second lookup. The ticket is
 * sought in the caller's company only.
 */
const open = (request: FastifyRequest, key: string): Session & { ticket: Ticket } => {
  const session = signedIn(request);
  const ticket = findTicket(session.company, key);
  if (!mayOpen(session.user, ticket)) refuse(400, "Acesso ao atendimento negado");
  return { ...session, ticket };
};

/** Somebody else attends this customer already. */
function refuseConflict({ company, user }: Session, contactId: number, except?: Ticket): void {
  // Looks at the customer's other tickets. If Bruno holds ticket 7 open, Ana can't open ticket 9
  // of the same contact; one that is pending, or that she holds herself, is no obstacle.
  const held = company.tickets.find(
    (ticket) =>
      ticket !== except &&
      ticket.contactId === contactId &&
      ticket.status === "open" &&
      !!ticket.userId &&
      ticket.userId !== user.id,
  );
  if (held) refuse(409, `TICKET_ALREADY_OPEN|${held.user?.name}`);
}

interface NewTicket {
  contactId?: number;
  number?: string;
  contactName?: string;
  queueId?: number | null;
  whatsappId?: number | null;
  userId?: number | null;
  status?: Ticket["status"];
}

const tickets: Resource = (app) => {
  app.get<{ Querystring: TicketQuery & { pageNumber?: string } }>("/tickets", async (request) => {
    const { company, user } = signedIn(request);
    const found = searchTickets(company, user, request.query, contactsOf(user));
    const page = pageOf("tickets", found, request.query.pageNumber, pageSize(company).tickets);
    // The rows are copies, so lastMessageMeta never sticks to the stored tickets, and it is worked
    // out for this page only.
    const rows = page.tickets.map((ticket) => ({
      ...ticket,
      lastMessageMeta: lastMessageMeta(company, ticket),
    }));
    return { ...page, tickets: rows };
  });

  app.get<{ Params: { key: string } }>(
    "/tickets/u/:key",
    async (request) => open(request, request.params.key).ticket,
  );
  app.get<{ Params: { id: string } }>(
    "/tickets/:id",
    async (request) => open(request, request.params.id).ticket,
  );

  app.post<{ Body: NewTicket }>("/tickets", async (request) => {
    const { company } = signedIn(request);
    const { contactId, number, contactName, queueId, whatsappId, userId, status = "open" } = request.body;
    // A missing contactId becomes NaN and matches nobody. An unknown number is entered as a new
    // contact, named after the number if no name came; with neither a match nor a number the
    // request fails.
    const contact =
      company.contacts.find((one) => one.id === Number(contactId) || (!!number && one.number === number)) ??
      (number
        ? enterContact(company, { name: contactName || number, number })
        : refuse(404, "ERR_NO_CONTACT_FOUND"));
    const ticket = company.tickets.find((one) => one.contactId === contact.id && one.status !== "closed");
    // An ordinary answer, not a refusal, so that the caller gets the running ticket along with the
    // error.
    if (ticket) return { error: true, type: "TICKET_ALREADY_EXISTS", ticket };
    // An unknown or missing whatsappId falls back to the company's first connection.
    const connection =
      company.connections.find(({ id }) => id === Number(whatsappId)) ??
      company.connections[0] ??
      refuse(400, "ERR_NO_DEF_WAPP_FOUND");
    const more = { status, userId: userId ?? null, queueId: queueId ?? null };
    return updateTicket(company, openTicket(company, { contact, connection }), more);
  });

  app.put<{
    Params: { id: string };
    Body: Partial<Ticket> & { closureReason?: string; crmDealStageId?: number | string | null };
  }>("/tickets/:id", async (request) => {
    const { ticket, ...session } = open(request, request.params.id);
    const { status, userId, queueId, ticketUsers, useIntegration, promptId, integrationId } = request.body;
    const { company, user } = session;
    // The checks apply only when the ticket is to be open with somebody. They compare the holder
    // with the caller, not with the userId sent, so a holder can pass an own ticket on.
    if (status === "open" && userId) {
      const other = ticket.status === "open" && ticket.userId && ticket.userId !== user.id;
      if (other) refuse(409, `TICKET_ALREADY_OPEN|${ticket.user?.name}`);
      refuseConflict(session, ticket.contactId, ticket);
    }
    // A ticket that nobody holds can be changed by anyone whom open let through.
    if (ticket.userId && !takesPart(user, ticket) && !seesEverything(user)) refuse(400, "ERR_NO_PERMISSION");
    // Only these fields of the body reach the ticket; whatever else a client sends along is
    // dropped.
    const sent = {
      status,
      userId,
      queueId,
      ticketUsers,
      useIntegration,
      // "false" unbinds.
      promptId: promptId === undefined ? undefined : promptId || null,
      integrationId: integrationId === undefined ? undefined : integrationId || null,
    };
    // Undefined means "not sent" and goes, null stays: { status: "pending", userId: null } clears
    // the holder, { status: "pending" } alone leaves the holder in place.
    const changes = Object.fromEntries(Object.entries(sent).filter(([, value]) => value !== undefined));
    if (request.body.closureReason) closingReasons.set(ticket, request.body.closureReason);
    // Read before updateTicket, because afterwards the people removed could no longer be told from
    // the ticket.
    const former = membersOf(company, ticket);
    const { crmDealStageId } = request.body;
    if (crmDealStageId) closeIntoStage(company, ticket, crmDealStageId, user.name);
    updateTicket(company, ticket, changes);
    // An empty list is truthy, so taking out all participants gets here too.
    if (ticketUsers) denyAccess(company, ticket, former, "Você não participa mais deste atendimento.");
    return ticket;
  });

  app.delete<{ Params: { id: string } }>("/tickets/:id", async (request) => {
    const { company } = administrator(request);
    removeTicket(company, findTicket(company, request.params.id));
    return {};
  });
};

export default tickets;
