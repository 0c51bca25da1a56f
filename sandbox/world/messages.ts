/*
 * Writes messages into a company's conversations, keeps the ticket's summary fields in step, and
 * tells the connected clients. sendMessage and receiveMessage are the two directions; both store
 * through writeMessage first and announce afterwards, so that clients get the ticket with its new
 * last message and unread count. Messages and tickets are shared objects changed in place, which
 * is how a later delivery mark reaches the stored message.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { Message } from "../../src/conversation/messages/message";
import { announce, isIn } from "../realtime";
import { takesPart } from "./access";
import { type Company, companyState, type Person } from "./company";
import { nextId } from "./ids";

/** What a list shows of a message in one line. */
export function summaryOf({ mediaType, body }: Partial<Message>): string {
  // A contact's body is a vCard, whose line "FN:Ana Souza" gives the name "Ana Souza".
  const name = /^FN:(.+)$/m.exec(body ?? "")?.[1];
  if (mediaType === "contactMessage" || mediaType === "vcard") return name ?? "Contato";
  return body || (mediaType ? "Mídia" : "");
}

/** What a list shows of the last message beside its line. */
export function lastMessageMeta(company: Company, { id }: Ticket): Ticket["lastMessageMeta"] {
  // Internal notes and system lines are skipped, the same two that writeMessage keeps out of
  // lastMessage, so the text and its marks describe one message.
  const last = company.messages
    .get(id)
    ?.findLast(({ channelType, mediaType }) => channelType !== "internal" && mediaType !== "system");
  if (!last) return undefined;
  const { fromMe, ack, mediaType, isDeleted } = last;
  return {
    fromMe: Boolean(fromMe),
    ack: Number(ack) || 0,
    mediaType: mediaType ?? null,
    isDeleted: Boolean(isDeleted),
  };
}

/** Writes a message into its conversation, which then shows it as its last one. */
export function writeMessage(company: Company, ticket: Ticket, fields: Partial<Message>): Message {
  const createdAt = fields.createdAt ?? new Date().toISOString();
  const { name, number, profilePicUrl } = ticket.contact;
  // Defaults come first and the caller's fields replace them. createdAt is repeated at the end
  // because fields may hold it as undefined, which would wipe out the value worked out above.
  const message: Message = {
    id: nextId("message"),
    ticketId: ticket.id,
    body: "",
    fromMe: false,
    ack: fields.fromMe ? 1 : 0,
    read: !!fields.fromMe,
    mediaType: null,
    mediaUrl: null,
    dataJson: null,
    isDeleted: false,
    isEdited: false,
    isForwarded: false,
    quotedMsg: null,
    contact: fields.fromMe ? null : { name, number, profilePicUrl: profilePicUrl ?? null },
    channelType: ticket.channelType ?? null,
    queueId: ticket.queueId,
    queue: ticket.queue ? { name: ticket.queue.name } : null,
    updatedAt: createdAt,
    ...fields,
    createdAt,
  };
  // The ticket needs its list in company.messages beforehand; none is made here.
  company.messages.get(ticket.id)?.push(message);

  // Notes and system lines are stored but leave the last message, the unread count and the reply
  // state alone.
  if (message.channelType === "internal" || message.mediaType === "system") return message;
  ticket.lastMessage = summaryOf(message);
  ticket.updatedAt = createdAt;
  if (message.fromMe) {
    ticket.operational = { ...ticket.operational, awaitingReply: false, lastReplyAt: createdAt };
  } else {
    const sessionExpiresAt = new Date(Date.parse(createdAt) + 86_400_000).toISOString();
    // Only this provider gets a session end, 24 hours after the customer's latest message. For
    // others the empty object leaves the operational fields as they were.
    const window = ticket.whatsapp?.provider === "meta_cloud" ? { sessionExpiresAt } : {};
    ticket.unreadMessages += message.read ? 0 : 1;
    // Groups and closed tickets never wait for a reply, even when somebody writes in them.
    ticket.operational = {
      ...ticket.operational,
      ...window,
      awaitingReply: !ticket.isGroup && ticket.status !== "closed",
      lastInboundAt: createdAt,
    };
  }
  return message;
}

export function announceMessage(
  company: Company,
  ticket: Ticket,
  message: Message,
  action: "create" | "update" = "create",
): void {
  announce(company, "appMessage", { action, message, ticket, contact: ticket.contact });
}

/**
 * Message ids are unique across tickets, so the first hit is the one. It searches conversation by
 * conversation, and gives undefined if none has the id.
 */
export function findMessage(company: Company, id: number): { ticket: Ticket; message: Message } | undefined {
  for (const ticket of company.tickets) {
    const message = company.messages.get(ticket.id)?.find((one) => one.id === id);
    if (message) return { ticket, message };
  }
  return undefined;
}

/** What each customer's telephone got since the start, in order. */
export const telephones = companyState(() => new Map<number, Message[]>());

/**
 * Each delay counts from the moment of sending, not from the step before: the last mark comes
 * after 1.5 seconds in total.
 */
const steps = [
  { ack: 2, after: 150 },
  { ack: 3, after: 500 },
  { ack: 4, after: 1500 },
];

/** Sends what an agent wrote to the customer, whose telephone receives and reads it a moment later. */
export function sendMessage(
  company: Company,
  ticket: Ticket,
  author: Pick<Person, "name"> | undefined,
  fields: Partial<Message>,
): Message {
  // The caller's fields may replace the author's, but fromMe comes last and cannot be overridden.
  const message = writeMessage(company, ticket, {
    ...(author && { authorType: "OPERADOR", authorName: author.name }),
    ...fields,
    fromMe: true,
  });
  announceMessage(company, ticket, message);
  const inbox = telephones(company);
  inbox.set(ticket.id, [...(inbox.get(ticket.id) ?? []), message]);
  for (const { ack, after } of steps) {
    // Changes the stored object, so the telephone's list and the conversation both show the new
    // mark. unref lets the process end without waiting for these timers.
    setTimeout(() => {
      message.ack = ack;
      announceMessage(company, ticket, message, "update");
    }, after).unref();
  }
  return message;
}

/** The customer writes. Whoever takes part and has the conversation open reads it as it comes. */
export function receiveMessage(company: Company, ticket: Ticket, fields: Partial<Message>): Message {
  const members = company.users.filter((user) => takesPart(user, ticket)).map(({ id }) => id);
  // Looks for the ticket's room among those who take part only; somebody else watching does not
  // make the message read. A read given in fields still takes precedence.
  const read = isIn(`RareBox:${ticket.id}`, members);
  const message = writeMessage(company, ticket, { read, ...fields, fromMe: false });
  announceMessage(company, ticket, message);
  return message;
}
