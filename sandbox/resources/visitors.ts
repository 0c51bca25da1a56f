/*
 * Runs the web chat as a visitor's page sees it, and lets a story answer or drop visitors. The
 * token in the address leads to a company and its widget, the session token to a visitor's
 * contact, and what the visitor writes lands in an ordinary ticket of that company. Starting a
 * session enters only the contact; the ticket comes with the first message, from either side.
 * Sessions and the buttons under messages live in memory, and stored messages pass through
 * shownMessage before they reach the page.
 */
import { randomUUID } from "node:crypto";
import type { FastifyRequest } from "fastify";
import type { Contact } from "../../src/administration/contacts/contact";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type {
  Visitor,
  WebchatButton,
  WebchatPublicConfig,
  WebchatPublicMessage,
} from "../../src/channels/visitor/visitorService";
import type { Message } from "../../src/conversation/messages/message";
import { announce } from "../realtime";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { type Company, companyState } from "../world/company";
import { enterContact } from "../world/contacts";
import { nextId } from "../world/ids";
import { receiveMessage, sendMessage } from "../world/messages";
import { readLine } from "../world/seed/say";
import { openTicket } from "../world/tickets";
import { companyOf, world } from "../world/world";
import { readMessages } from "./messages";
import { type KeptWidget, widgetsOf } from "./webchatWidgets";

/**
 * Holds the contact and no ticket, because one session can run through several tickets, one after
 * another.
 */
interface VisitorSession {
  token: string;
  widget: KeptWidget;
  contact: Contact;
  startedAt: string;
}

/** The running sessions of a company's visitors, the latest one last. */
const sessionsOf = companyState<VisitorSession[]>(() => []);
/** The options under a message. */
const buttonsOf = new Map<number, WebchatButton[]>();

interface ByToken {
  Params: { token: string };
}
interface BySession {
  Params: { token: string; session: string };
}

/**
 * Checks first, since the URL constructor throws on an address that it can't read.
 */
const hostOf = (address: string) => (URL.canParse(address) ? new URL(address).hostname : "");

/** Whether the site that shows the page may do so. A link of its own is shown by no site. */
function isAllowed({ authorizedDomain }: KeptWidget, { headers }: FastifyRequest): boolean {
  // An empty array flattens to nothing, so blank entries vanish: "Loja.example, ," gives just
  // "loja.example".
  const domains = authorizedDomain.split(",").flatMap((domain) => domain.trim().toLowerCase() || []);
  if (!domains.length || headers["x-webchat-mode"] === "link") return true;
  const host = hostOf(String(headers["x-webchat-parent"] ?? ""));
  // The dot matters: for "loja.example" the host "blog.loja.example" passes, "minhaloja.example"
  // doesn't.
  return domains.some((domain) => host === domain || host.endsWith(`.${domain}`));
}

function findWidget(request: FastifyRequest<ByToken>): { company: Company; widget: KeptWidget } {
  const { token } = request.params;
  // The address names no company, so all are searched, by token or by slug. The first widget that
  // fits decides: if it is switched off or the domain isn't allowed, the search doesn't go on.
  for (const company of world.companies) {
    const widget = widgetsOf(company).find((one) => one.token === token || one.slug === token);
    if (!widget) continue;
    if (widget.status !== "active") refuse(404, "Atendimento desativado.");
    if (!isAllowed(widget, request)) refuse(403, "ERR_DOMAIN_NOT_ALLOWED");
    return { company, widget };
  }
  return refuse(404, "ERR_NOT_FOUND");
}

function findSession(request: FastifyRequest<BySession>): { company: Company; session: VisitorSession } {
  // Each request of a session passes the widget's checks again, so switching the widget off also
  // stops the conversations already running on it.
  const { company } = findWidget(request);
  const session = sessionsOf(company).find(({ token }) => token === request.params.session);
  return { company, session: session ?? refuse(404, "ERR_SESSION_NOT_FOUND") };
}

/** What the widget asks of a visitor and didn't get. */
function missing(
  { requireName, requirePhone, requireEmail }: KeptWidget,
  visitor: Visitor,
): string | undefined {
  // Only the first gap is reported; undefined means that nothing is missing.
  if (requireName && !visitor.name.trim()) return "Informe seu nome.";
  // Counts digits alone: "(11) 98765-4321" has 11 and passes, "98765-4321" has 9 and fails.
  if (requirePhone && visitor.phone.replace(/\D/g, "").length < 10) return "Informe um telefone com DDD.";
  // Wants text, an at sign and a dot in the domain, so "ana@loja" is refused.
  if (requireEmail && !/^\S+@\S+\.\S+$/.test(visitor.email.trim())) return "Informe um e-mail válido.";
  return undefined;
}

function countLink({ links }: KeptWidget, code: string): void {
  const link = links.find((one) => one.code === code);
  // A link without expiresAt doesn't run out.
  const isOver = link?.expiresAt && Date.parse(link.expiresAt) < Date.now();
  // Without maxUses, or with 0, there is no limit. With 3, visitors are let in at 0, 1 and 2 uses,
  // and the fourth is refused.
  const isUsedUp = link?.maxUses && link.uses >= link.maxUses;
  // An unknown link gets the same refusal as a revoked, expired or used-up one.
  if (link && !link.revokedAt && !isOver && !isUsedUp) link.uses++;
  else refuse(400, "Este link não está mais disponível.");
}

/** The visitor's conversation with the agents. It begins with the first message, and again after its end. */
function ticketOf(company: Company, { widget, contact }: VisitorSession): { ticket: Ticket; isNew: boolean } {
  // Closed tickets are passed over, so a message after the end opens a new one.
  const running = company.tickets.find((one) => one.contactId === contact.id && one.status !== "closed");
  if (running) return { ticket: running, isNew: false };
  // Prefers a connection that is up, but takes the first one rather than turn the visitor away.
  const connection =
    company.connections.find(({ status }) => status === "CONNECTED") ??
    company.connections[0] ??
    refuse(400, "Atendimento indisponível no momento.");
  // The widget's own queue comes first, then the company's first queue; without either the ticket
  // has none.
  const queueId = widget.defaultQueueId ?? company.queues[0]?.id ?? null;
  const more = { channelType: "webchat", queueId };
  return { ticket: openTicket(company, { contact, connection, more }), isNew: true };
}

function visitorWrites(company: Company, session: VisitorSession, fields: Partial<Message>): Message {
  const { ticket, isNew } = ticketOf(company, session);
  const message = receiveMessage(company, ticket, fields);
  // The agents are alerted once per ticket, at its first message; later ones find it running.
  if (isNew) {
    const text = `${ticket.contact.name} aguarda na fila ${ticket.queue?.name ?? "geral"}.`;
    announce(company, "queue-alert", { ticket, message: text, type: "pending" });
  }
  return message;
}

/** A message as the visitor's page gets it. */
function shownMessage({ id, fromMe, body, mediaType, mediaUrl, createdAt }: Message): WebchatPublicMessage {
  const isImage = mediaType === "image" || mediaType === "sticker";
  // Gets the file's name from the last part of its address: "/media/171_nota%20fiscal.pdf" gives
  // "nota fiscal.pdf". The leading digits and underscore go before decoding, so an encoded name
  // keeps its own characters.
  const name = decodeURIComponent(mediaUrl?.split("/").at(-1)?.replace(/^\d+_/, "") ?? "");
  const buttons = buttonsOf.get(id);
  // The payload has the keys for file and buttons only if there are such, so a plain text carries
  // an empty object.
  return {
    id,
    senderType: fromMe ? "agent" : "visitor",
    // A file without a text bears its name in the attendance.
    body: mediaUrl && body === name ? "" : body,
    messageType: mediaUrl ? (isImage ? "image" : "file") : "text",
    payload: { ...(mediaUrl && { url: mediaUrl, fileName: name }), ...(buttons && { buttons }) },
    createdAt,
  };
}

function messagesOf(
  company: Company,
  { widget, contact, startedAt }: VisitorSession,
): WebchatPublicMessage[] {
  const text = widget.initialMessage;
  // Collects from all tickets of the contact, closed ones included, so the page still shows what
  // was said before a conversation ended.
  const said = company.tickets
    .filter(({ contactId }) => contactId === contact.id)
    .flatMap(({ id }) => company.messages.get(id) ?? [])
    .filter(({ mediaType, channelType, isDeleted }) => {
      // System lines, internal notes and deleted messages stay with the agents.
      return mediaType !== "system" && channelType !== "internal" && !isDeleted;
    })
    .map(shownMessage);
  // Made up on each reading and never stored. The fixed id and the start of the session keep it
  // the same message for the page each time.
  const greeting = {
    id: "initial",
    senderType: "agent",
    body: text,
    messageType: "text",
    createdAt: startedAt,
  };
  return text ? [greeting, ...said] : said;
}

/** The page on which visitors of other websites write, and what an agent answers them in a story. */
const visitors: Resource = (app) => {
  app.get<ByToken>("/public/webchat/:token/config", async (request): Promise<WebchatPublicConfig> => {
    const { widget } = findWidget(request);
    // Picks the fields one by one, as the widget also holds its domains, links and queue, which
    // the page doesn't get.
    const { name, logoUrl, primaryColor, initialMessage, requireName, requirePhone, requireEmail } = widget;
    return { name, logoUrl, primaryColor, initialMessage, requireName, requirePhone, requireEmail };
  });

  app.post<ByToken & { Body: Visitor & { link?: string } }>(
    "/public/webchat/:token/sessions",
    async (request) => {
      const { company, widget } = findWidget(request);
      const { link, ...visitor } = request.body;
      // Comes before countLink and enterContact, so an incomplete form neither uses up a link nor
      // leaves a contact behind.
      const problem = missing(widget, visitor);
      if (problem) refuse(400, problem);
      if (link) countLink(widget, link);
      // The running id keeps visits apart even with the same phone: "webchat:11987654321:8" and
      // "webchat:11987654321:9" are two contacts, and neither sees the other's messages.
      const contact = enterContact(company, {
        name: visitor.name.trim() || "Visitante",
        number: `webchat:${visitor.phone.replace(/\D/g, "")}:${nextId("visitor")}`,
        remoteJid: null,
        email: visitor.email.trim(),
      });
      const token = randomUUID();
      sessionsOf(company).push({ token, widget, contact, startedAt: new Date().toISOString() });
      return { sessionToken: token };
    },
  );

  app.get<BySession>("/public/webchat/:token/sessions/:session/messages", async (request) => {
    const { company, session } = findSession(request);
    return messagesOf(company, session);
  });

  app.post<BySession & { Body: { body: string } }>(
    "/public/webchat/:token/sessions/:session/messages",
    async (request) => {
      const { company, session } = findSession(request);
      // Text of nothing but spaces is empty after trimming and refused.
      const text = request.body.body.trim() || refuse(400, "Digite uma mensagem.");
      return shownMessage(visitorWrites(company, session, { body: text }));
    },
  );

  app.post<BySession>("/public/webchat/:token/sessions/:session/media", async (request) => {
    const { company, session } = findSession(request);
    // The default runs only when no file came. Of several files the first one is used.
    const [file = refuse(400, "ERR_NO_FILE")] = await readMessages(request, company);
    return shownMessage(visitorWrites(company, session, file));
  });

  app.post<BySession>("/public/webchat/:token/sessions/:session/end", async (request) => {
    const { company, session } = findSession(request);
    const sessions = sessionsOf(company);
    // Ends the session alone; the ticket stays as it is for the agents.
    sessions.splice(sessions.indexOf(session), 1);
    return {};
  });

  app.post<{ Body: { companyId: number; text?: string; file?: string; buttons?: WebchatButton[] } }>(
    "/sandbox/visitors/answer",
    async ({ body: { companyId, text = "", file, buttons } }) => {
      const company = companyOf(companyId);
      // The story names no visitor, so the one who came last is answered. If that visitor hasn't
      // written yet, ticketOf opens the ticket here.
      const session = sessionsOf(company).at(-1) ?? refuse(404, "ERR_SESSION_NOT_FOUND");
      const { ticket } = ticketOf(company, session);
      const fields = file ? readLine(`> [${file}] ${text}`) : { body: text };
      const agent = company.users.find(({ profile }) => profile === "user");
      const message = sendMessage(company, ticket, agent, fields);
      // Stored after sending, because the message has its id only then; shownMessage finds the
      // buttons by it.
      if (buttons) buttonsOf.set(message.id, buttons);
      return { ticket, message };
    },
  );

  app.post<{ Body: { companyId: number } }>("/sandbox/visitors/drop", async ({ body }) => {
    // Empties the shared array in place, so the next lookup of any of these sessions answers 404.
    // Contacts and tickets remain.
    sessionsOf(companyOf(body.companyId)).length = 0;
    return {};
  });
};

export default visitors;
