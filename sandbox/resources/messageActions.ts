/*
 * Serves what can be done to a single message: editing, deleting, reacting and forwarding. The
 * handlers first go through open, which finds the message within the signed-in company and checks
 * access to its ticket. Edits and deletions then share change, which alters the stored message and
 * announces it, while reactions and forwards go out as new messages through sendMessage.
 */
import type { FastifyRequest } from "fastify";
import type { Message } from "../../src/conversation/messages/message";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { mayOpen } from "../world/access";
import { announceMessage, findMessage, sendMessage } from "../world/messages";
import { openTicket } from "../world/tickets";

/**
 * Ids from a path are strings and from a forward body numbers, hence the conversion. The lines
 * after each refuse count on it not returning, so found is set and its ticket may be opened.
 */
const open = (request: FastifyRequest, id: string | number) => {
  const session = signedIn(request);
  const found = findMessage(session.company, Number(id)) ?? refuse(404, "Mensagem não encontrada.");
  if (!mayOpen(session.user, found.ticket)) refuse(400, "ERR_NO_PERMISSION");
  return { ...session, ...found };
};

/** Changes what the company's side has sent, for the customer as well. */
function change(request: FastifyRequest, id: string, changes: Partial<Message>) {
  const { company, ticket, message } = open(request, id);
  if (!message.fromMe) refuse(400, "ERR_NO_PERMISSION");
  // The stored object is altered in place, so the identity test below still matches it.
  Object.assign(message, changes, { updatedAt: new Date().toISOString() });
  // The ticket's preview follows its newest message only; editing an older one must leave it as it
  // is.
  if (company.messages.get(ticket.id)?.at(-1) === message) ticket.lastMessage = message.body ?? "";
  announceMessage(company, ticket, message, "update");
  return {};
}

const messageActions: Resource = (app) => {
  app.put<{ Params: { id: string }; Body: { body?: string } }>("/messages/:id", async (request) => {
    // Text of nothing but spaces is trimmed to an empty string and refused like a missing one.
    const body = request.body?.body?.trim() || refuse(400, "Escreva a mensagem.");
    return change(request, request.params.id, { body, isEdited: true });
  });

  app.delete<{ Params: { id: string } }>("/messages/:id", async (request) =>
    change(request, request.params.id, { isDeleted: true }),
  );

  app.post<{ Params: { id: string }; Body: { type: string } }>("/messages/:id/reactions", async (request) => {
    const { company, user, ticket, message } = open(request, request.params.id);
    const { type: body } = request.body;
    sendMessage(company, ticket, user, { mediaType: "reactionMessage", body, quotedMsg: message });
    return {};
  });

  app.post<{ Body: { messageId: number; contactId: number; signMessage?: boolean } }>(
    "/message/forward",
    async (request) => {
      const { messageId, contactId, signMessage } = request.body;
      const { company, user, message } = open(request, messageId);
      const contact =
        company.contacts.find(({ id }) => id === contactId) ?? refuse(404, "ERR_NO_CONTACT_FOUND");
      // The default runs only when the company has no connection at all; otherwise the first one
      // serves for a newly opened ticket.
      const [connection = refuse(400, "ERR_NO_DEF_WAPP_FOUND")] = company.connections;
      // A contact's unclosed ticket is reused, and only without one is a new ticket opened,
      // already assigned to whoever forwards.
      const ticket =
        company.tickets.find((one) => one.contactId === contactId && one.status !== "closed") ??
        openTicket(company, { contact, connection, more: { status: "open", userId: user.id } });
      const { mediaType, mediaUrl, dataJson, body } = message;
      // Only plain text is signed: "Oi" forwarded by Ana becomes "*Ana:*", a line break and "Oi".
      // Media keeps its body, since there it may be a caption or file name.
      const signed = signMessage && !mediaType ? `*${user.publicName || user.name}:*\n${body}` : body;
      sendMessage(company, ticket, user, {
        ...(signed !== undefined && { body: signed }),
        mediaType: mediaType ?? null,
        mediaUrl: mediaUrl ?? null,
        dataJson: dataJson ?? null,
        isForwarded: true,
      });
      return {};
    },
  );
};

export default messageActions;
