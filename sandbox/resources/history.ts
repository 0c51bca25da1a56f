/*
 * Builds the history of a conversation, serves the media and recordings that go with it, and lists
 * a customer's earlier conversations. The first route gathers the items of one ticket or of all
 * the contact's tickets, then filters them and cuts them to the requested page, while day counts,
 * files and calls stay unfiltered. The last route works on whole tickets instead of items and
 * leaves out those the user may not see.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { TicketHistory, TicketHistoryItem } from "../../src/conversation/history/ticketHistory";
import { matches, pageOf } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { mayOpen, maySee } from "../world/access";
import { callsOf, closingReason, historyDay, historyOf, scoreOf } from "../world/history";
import { findMessage } from "../world/messages";
import { findTicket } from "../world/tickets";
import { readStored } from "./files";

/**
 * Query values arrive as text. The bounds from and to are days in the form that historyDay gives,
 * kinds names a single kind, and scope widens the history when it is "client".
 */
interface HistoryQuery {
  page?: string;
  pageSize?: string;
  from?: string;
  to?: string;
  kinds?: string;
  q?: string;
  scope?: string;
}

/**
 * Compares times as text, which gives the order in time as long as they share one ISO form.
 */
const byStart = (a: Ticket, b: Ticket) => a.createdAt.localeCompare(b.createdAt);

/**
 * Two of the wanted values are not kinds themselves: "files" takes items of any kind that carry
 * media, and "system" covers both events and closings. "calls" is the plural of the stored "call",
 * and other values are compared as they are.
 */
function isOfKind({ kind, media }: TicketHistoryItem, wanted: string): boolean {
  if (wanted === "files") return !!media;
  if (wanted === "system") return kind === "event" || kind === "closed";
  return kind === (wanted === "calls" ? "call" : wanted);
}

const history: Resource = (app) => {
  app.get<{ Params: { key: string }; Querystring: HistoryQuery }>(
    "/finished-tickets/:key/history",
    async (request): Promise<TicketHistory> => {
      const { company } = signedIn(request);
      const ticket = findTicket(company, request.params.key);
      const { from, to, kinds, q, scope } = request.query;
      // With the default size, page 2 means items 1 to 300, not 151 to 300.
      const page = Math.max(1, Number(request.query.page) || 1);
      const pageSize = Number(request.query.pageSize) || 150;

      // Oldest first and including the ticket itself, since the links to previous and next are
      // read from its place in this order. The filter makes a copy, so the company's own list is
      // not reordered.
      const own = company.tickets.filter(({ contactId }) => contactId === ticket.contactId).sort(byStart);
      const shown = scope === "client" ? own : [ticket];
      const everything = shown.flatMap((one) => historyOf(company, one));
      // Both bounds are inclusive: from and to set to the same day keep that day's items.
      const found = everything.filter(
        (item) =>
          (!from || historyDay(item.at) >= from) &&
          (!to || historyDay(item.at) <= to) &&
          (!kinds || isOfKind(item, kinds)),
      );
      // Counted over everything rather than over found, so the days on offer do not shrink when a
      // filter is set.
      const days = new Map<string, number>();
      for (const { at } of everything) days.set(historyDay(at), (days.get(historyDay(at)) ?? 0) + 1);
      // A page holds everything before it too, because each answer replaces the one shown.
      const items = found.slice(0, page * pageSize);
      // The position is found by object identity, so findTicket must return the object held in the
      // company's list. For the first ticket the index before it is -1, which gives undefined and
      // no previous link.
      const place = own.indexOf(ticket);
      const before = own[place - 1];
      // The last update serves as the closing time. A ticket started at 10:00 and closed at 10:45
      // gets a duration of 45 minutes; one that is not closed has null here, and with it no
      // duration, reason or closing entry in the audit.
      const closedAt = ticket.status === "closed" ? ticket.updatedAt : null;
      // The ids in matches come from all of found, so they can name items beyond the page, and
      // total counts found as well.
      return {
        ticket: {
          id: ticket.id,
          protocol: ticket.protocol,
          status: ticket.status,
          contactName: ticket.contact.name,
          contactNumber: ticket.contact.number,
          channel: ticket.channelType,
          queueName: ticket.queue?.name ?? null,
          userName: ticket.user?.name ?? null,
          startedAt: ticket.createdAt,
          closedAt,
          durationMin: closedAt
            ? Math.round((Date.parse(closedAt) - Date.parse(ticket.createdAt)) / 60_000)
            : null,
          reason: closedAt && closingReason(ticket),
          ...(scoreOf(ticket) && { score: scoreOf(ticket) }),
        },
        ...(scope === "client" && { scope }),
        tickets: own.map(({ id, protocol, status, createdAt, queue }) => ({
          id,
          protocol,
          status,
          createdAt,
          queueName: queue?.name ?? null,
        })),
        days: [...days].map(([date, count]) => ({ date, count })),
        items,
        matches: q
          ? found
              .filter(({ text, event, media }) => matches(q, [text, event?.title, media?.name]))
              .map(({ id }) => id)
          : [],
        links: {
          ...(before && { previous: { id: before.id, createdAt: before.createdAt } }),
          next: own
            .slice(place + 1)
            .map(({ id, createdAt, status, uuid }) => ({ id, createdAt, status, uuid })),
        },
        calls: shown.flatMap((one) => callsOf(company, one)),
        files: everything.flatMap(({ id, kind, at, media }) =>
          media ? [{ id, at, from: kind === "customer" ? "customer" : "company", ...media }] : [],
        ),
        audit: [
          { userName: null, action: "Atendimento criado", createdAt: ticket.createdAt },
          ...(closedAt
            ? [{ userName: ticket.user?.name ?? null, action: "Atendimento finalizado", createdAt: closedAt }]
            : []),
        ],
        shown: items.length,
        total: found.length,
        hasMore: found.length > items.length,
      };
    },
  );

  app.get<{ Params: { key: string; messageId: string } }>(
    "/finished-tickets/:key/media/:messageId",
    async (request, reply) => {
      const { company } = signedIn(request);
      const found = findMessage(company, Number(request.params.messageId));
      // A message that does not exist and a file that cannot be read end in the same 404.
      const file = found && (await readStored(found.message.mediaUrl ?? ""));
      return file ? reply.type(file.type).send(file.bytes) : refuse(404, "ERR_NOT_FOUND");
    },
  );

  app.get("/finished-tickets/recordings/:id", async (request, reply) => {
    signedIn(request);
    // One sample sound answers for every recording id.
    const file = await readStored("/public/media/ligacao.mp3");
    return file ? reply.type(file.type).send(file.bytes) : refuse(404, "ERR_NOT_FOUND");
  });

  /** The customer's earlier conversations that this person may see. */
  app.get<{
    Params: { id: string };
    Querystring: {
      q?: string;
      from?: string;
      to?: string;
      channel?: string;
      operatorId?: string;
      page?: string;
    };
  }>("/api/v1/tickets/:id/history", async (request) => {
    const { company, user } = signedIn(request);
    const ticket = findTicket(company, request.params.id);
    if (!mayOpen(user, ticket)) refuse(403, "ERR_NO_PERMISSION");
    const { q, from, to, channel, operatorId, page } = request.query;
    // Earlier means a lower id, so the open ticket is left out. Swapping the arguments of byStart
    // puts the newest first.
    const others = company.tickets
      .filter((one) => one.contactId === ticket.contactId && one.id < ticket.id && maySee(user, one))
      .sort((a, b) => byStart(b, a));
    // The bounds are compared with the full time, and to is exclusive, unlike in the route above:
    // with "2026-12-11" a conversation of that day is already left out. The search also looks into
    // the message bodies.
    const found = others.filter(
      (one) =>
        matches(q, [
          one.lastMessage,
          one.protocol,
          ...(company.messages.get(one.id) ?? []).map(({ body }) => body),
        ]) &&
        (!from || one.createdAt >= from) &&
        (!to || one.createdAt < to) &&
        (!channel || one.channelType === channel) &&
        (!operatorId || one.userId === Number(operatorId)),
    );
    // Keyed by id so that an operator with several conversations appears once. Like the channels,
    // the operators come from the unfiltered list, so choosing one does not remove the other
    // choices.
    const operators = new Map(others.flatMap(({ user }) => (user ? [[user.id, user]] : [])));
    const { items, count, hasMore } = pageOf("items", found, page, 10);
    return {
      count,
      hasMore,
      items: items.map(({ id, status, createdAt, channelType, queue, user, lastMessage }) => ({
        id,
        status,
        createdAt,
        channelType,
        queue,
        user,
        summary: lastMessage,
      })),
      options: {
        channels: [...new Set(others.map(({ channelType }) => channelType))],
        operators: [...operators.values()],
      },
    };
  });
};

export default history;
