/*
 * Keeps a company's conversations in memory and tells connected clients when they change. The ids
 * on a ticket are what counts: changeTicket writes changes onto the ticket in place, then rebuilds
 * the nested user, queue and member records from its ids. openTicket and updateTicket both pass
 * through it, but openTicket announces nothing itself, while updateTicket and removeTicket do.
 * Messages live apart from tickets, in a map by ticket id, so opening and removing touch both
 * stores.
 */
import { randomUUID } from "node:crypto";
import type { Contact } from "../../src/administration/contacts/contact";
import type { Ticket, WorkflowKey } from "../../src/attendance/tickets/ticket";
import type { Whatsapp } from "../../src/channels/connections/whatsapp";
import { announce } from "../realtime";
import { refuse } from "../refusal";
import { maySee, takesPart } from "./access";
import type { Company, Person } from "./company";
import { nextId } from "./ids";

/**
 * A null or undefined id equals no record's number, so an unassigned user or queue gives
 * undefined.
 */
const pick = <T extends { id: number }>(records: T[], id: number | null | undefined) =>
  records.find((record) => record.id === id);

/**
 * The stage that a status implies when the change names none; "pending" alone leads to
 * "aguardando".
 */
const stageOf: Record<Ticket["status"], WorkflowKey> = {
  open: "em_atendimento",
  pending: "aguardando",
  closed: "finalizado",
};

/** Changes a conversation, and with its ids the records that they stand for. */
export function changeTicket(company: Company, ticket: Ticket, changes: Partial<Ticket>): Ticket {
  // The ids must be written before the lookups below. A `user` or `queue` passed in the changes is
  // replaced by what the ids give.
  Object.assign(ticket, changes);
  const user = pick(company.users, ticket.userId);
  const queue = pick(company.queues, ticket.queueId);
  ticket.user = user ? { id: user.id, name: user.name } : null;
  ticket.queue = queue ? { id: queue.id, name: queue.name, color: queue.color } : null;
  ticket.ticketUsers = ticket.ticketUsers?.map(({ userId, queueId }) => {
    const member = pick(company.users, userId);
    const sector = pick(company.queues, queueId);
    return {
      userId,
      queueId: queueId ?? null,
      ...(member && { user: { id: member.id, name: member.name } }),
      queue: sector ? { name: sector.name } : null,
    };
  });
  // Derived from ticketUsers, so a change to `users` alone is overwritten when ticketUsers is
  // there. A member whom the company doesn't know gets an empty name.
  ticket.users = ticket.ticketUsers?.map(({ userId, queueId, user: member }) => ({
    id: userId,
    name: member?.name ?? "",
    TicketUser: { queueId: queueId ?? null },
  }));
  // A change of workflowStatus without a status leaves chatbot and operational as they are. With
  // just { status: "open" }, an "automatico" ticket moves to "em_atendimento", stops being a
  // chatbot's and loses its flowName.
  if (changes.status) {
    ticket.workflowStatus = changes.workflowStatus ?? stageOf[changes.status];
    ticket.chatbot = ticket.workflowStatus === "automatico";
    const { operational } = ticket;
    const isAutomated = ticket.chatbot || ticket.workflowStatus === "erro";
    // These flags can be cleared here but not raised: needsHuman is lost on leaving "pending" and
    // doesn't come back on return.
    ticket.operational = {
      ...operational,
      flowName: isAutomated ? (operational?.flowName ?? null) : null,
      needsHuman: changes.status === "pending" && !!operational?.needsHuman,
      awaitingReply: changes.status !== "closed" && !!operational?.awaitingReply,
    };
  }
  return ticket;
}

interface Opening {
  contact: Contact;
  connection: Whatsapp;
  /**
   * Milliseconds since the epoch; the moment serves as both createdAt and updatedAt.
   */
  at?: number;
  more?: Partial<Ticket>;
}

/** Begins a conversation. It waits in a queue unless `more` says otherwise. */
export function openTicket(
  company: Company,
  { contact, connection, at = Date.now(), more }: Opening,
): Ticket {
  const id = nextId("ticket");
  // The protocol takes its date from this UTC text: ticket 42 on 2030-01-02 gets 2030010200042.
  const time = new Date(at).toISOString();
  const ticket: Ticket = {
    id,
    uuid: randomUUID(),
    status: "pending",
    companyId: company.id,
    contactId: contact.id,
    contact,
    userId: null,
    queueId: null,
    whatsappId: connection.id,
    whatsapp: {
      id: connection.id,
      name: connection.name,
      type: connection.type ?? null,
      provider: connection.provider ?? null,
    },
    ticketUsers: [],
    unreadMessages: 0,
    lastMessage: "",
    createdAt: time,
    updatedAt: time,
    isGroup: !!contact.isGroup,
    groupJid: contact.isGroup ? contact.number : null,
    remoteJid: contact.remoteJid ?? null,
    channelType: connection.type ?? "whatsapp",
    chatbot: false,
    useIntegration: false,
    promptId: null,
    integrationId: null,
    tags: [],
    operational: {},
    protocol: `${time.slice(0, 10).replaceAll("-", "")}${String(id).padStart(5, "0")}`,
  };
  company.tickets.push(ticket);
  company.messages.set(id, []);
  // Passing the status again makes changeTicket set the stage too, and a status in `more` wins.
  return changeTicket(company, ticket, { status: "pending", ...more });
}

/** A conversation by its id or its uuid. */
export function findTicket(company: Company, key: string | number): Ticket {
  // A uuid becomes NaN here, which equals no id, so it can match by uuid alone.
  const id = Number(key);
  return (
    company.tickets.find((ticket) => ticket.id === id || ticket.uuid === key) ??
    refuse(404, "ERR_NO_TICKET_FOUND")
  );
}

function announceTicket(company: Company, ticket: Ticket): void {
  announce(company, "ticket", { action: "update", ticket });
  if (ticket.chatbot) announce(company, "automation-monitor", { ticket });
}

/** Changes a conversation and tells everybody. */
export function updateTicket(company: Company, ticket: Ticket, changes: Partial<Ticket>): Ticket {
  // The new time comes first, so that a caller can set its own updatedAt.
  changeTicket(company, ticket, { updatedAt: new Date().toISOString(), ...changes });
  announceTicket(company, ticket);
  return ticket;
}

export function removeTicket(company: Company, ticket: Ticket): void {
  company.tickets.splice(company.tickets.indexOf(ticket), 1);
  company.messages.delete(ticket.id);
  announce(company, "ticket", { action: "delete", ticketId: ticket.id });
}

export function markRead(company: Company, ticket: Ticket): void {
  // With nothing unread, nothing is announced.
  if (!ticket.unreadMessages) return;
  ticket.unreadMessages = 0;
  for (const message of company.messages.get(ticket.id) ?? []) message.read = true;
  announce(company, "ticket", { action: "updateUnread", ticketId: ticket.id });
}

/** The agents who take part in a conversation. */
export const membersOf = (company: Company, ticket: Ticket): Person[] =>
  company.users.filter((user) => takesPart(user, ticket));

/** Tells those among the former members who can't see the conversation any more. */
export function denyAccess(company: Company, ticket: Ticket, former: Person[], message: string): void {
  // Access is judged by the ticket as it stands now, so gather `former` before the change and call
  // this after it.
  const to = former.filter((user) => !maySee(user, ticket)).map(({ id }) => id);
  if (to.length) announce(company, "ticket-access-denied", { ticketId: ticket.id, message }, { to });
}
