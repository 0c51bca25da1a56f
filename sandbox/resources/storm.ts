/*
 * Makes load on demand: a run of random events at a chosen rate, a heap of new conversations, or a
 * long past for one conversation. The routes write through the same world functions, such as
 * `openTicket` and `writeMessage`, so what they make sits among the company's other data. Each
 * answers once its work is done.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import type { Company } from "../world/company";
import { addContact } from "../world/contacts";
import { receiveMessage, writeMessage } from "../world/messages";
import { chance } from "../world/seed/random";
import { findTicket, openTicket, updateTicket } from "../world/tickets";
import { companyOf, world } from "../world/world";
import { pageSize } from "./tickets";

const tick = 20;

/** One thing that happens on a busy day: mostly somebody writes, sometimes a conversation changes hands. */
function happen(
  company: Company,
  tickets: Ticket[],
  { next, oneOf }: ReturnType<typeof chance>,
  count: number,
) {
  const ticket = oneOf(tickets);
  // What isn't a message moves a ticket between its two states: a held one goes back to pending
  // without a user, a free one is opened by a random user. Status and user change in one update so
  // that they agree.
  if (next() < 0.8) receiveMessage(company, ticket, { body: `Mensagem ${count}` });
  else if (ticket.userId) updateTicket(company, ticket, { status: "pending", userId: null });
  else updateTicket(company, ticket, { status: "open", userId: oneOf(company.users).id });
}

interface ManyTickets {
  companyId: number;
  count: number;
  /** Whose they are; without it they wait. */
  userId?: number;
  /** How many conversations each page of the list holds from now on. */
  pageSize?: number;
}

/** Amounts, for measuring speed. */
const storm: Resource = (app) => {
  /** Answers when it is over. */
  app.post<{ Body: { companyId: number; perSecond: number; seconds: number } }>(
    "/sandbox/storm",
    async ({ body: { companyId, perSecond, seconds } }) => {
      const company = companyOf(companyId);
      // Picked once, before the first event; conversations opened while the storm runs get none of
      // it.
      const tickets = company.tickets.filter(({ status, isGroup }) => status !== "closed" && !isGroup);
      if (!tickets.length) refuse(400, "ERR_NO_TICKET_FOUND");
      const luck = chance(7);
      const start = Date.now();
      let events = 0;
      await new Promise<void>((resolve) => {
        const timer = setInterval(() => {
          // Capped at the full length, so a late last tick can't add events beyond the rate.
          const passed = Math.min(Date.now() - start, seconds * 1000);
          // Counts from the time passed, not from the ticks, so a slow timer catches up. At 100
          // per second, 50 ms allow 0.05 * 100 = 5 events in all; if 2 are done, 3 follow now.
          while (events < (passed / 1000) * perSecond) happen(company, tickets, luck, ++events);
          if (passed < seconds * 1000) return;
          clearInterval(timer);
          resolve();
        }, tick);
      });
      return { events };
    },
  );

  app.post<{ Body: ManyTickets }>("/sandbox/tickets/many", async ({ body }) => {
    const company = companyOf(body.companyId);
    const [connection = refuse(400, "ERR_NO_DEF_WAPP_FOUND")] = company.connections;
    // Zero or no size leaves the present one.
    if (body.pageSize) pageSize(company).tickets = body.pageSize;
    const now = Date.now();
    for (let place = 1; place <= body.count; place++) {
      // With 12 contacts held, the number is 5521900000012.
      const number = `5521${String(900_000_000 + company.contacts.length)}`;
      const contact = addContact(company, { name: `Cliente ${place}`, number });
      // Deals the tickets out in turn: with three queues, places 1, 2 and 3 get indexes 1, 2 and
      // 0. Without queues the remainder is NaN, nothing is found and the ticket gets null.
      const queueId = company.queues[place % company.queues.length]?.id ?? null;
      const more = {
        queueId,
        userId: body.userId ?? null,
        status: body.userId ? "open" : "pending",
      } as const;
      // Ten seconds apart going back, so place 1 is the newest.
      const at = now - place * 10_000;
      const ticket = openTicket(company, { contact, connection, at, more });
      writeMessage(company, ticket, {
        body: "Bom dia, preciso de ajuda",
        createdAt: new Date(at).toISOString(),
      });
    }
    // Every ticket of the company counts here, not just the new ones.
    return { count: company.tickets.length };
  });

  /** Puts older messages before everything that a conversation holds. */
  app.post<{ Body: { ticketId: number; count: number } }>("/sandbox/messages/many", async ({ body }) => {
    const company =
      world.companies.find(({ messages }) => messages.has(body.ticketId)) ??
      refuse(404, "ERR_NO_TICKET_FOUND");
    const ticket = findTicket(company, body.ticketId);
    const said = company.messages.get(ticket.id) ?? [];
    // Set aside before the loop and put back after it, so that writing old messages doesn't pass
    // for new activity on the ticket.
    const { lastMessage, updatedAt, unreadMessages, operational } = ticket;
    // The new messages end a minute before this moment: with a count of 3 they lie 3, 2 and 1
    // minutes earlier. An empty conversation counts back from the ticket's creation.
    const first = Date.parse(said[0]?.createdAt ?? ticket.createdAt);
    const older: typeof said = [];
    // An empty list takes the place of the held one while the old messages are written; the former
    // ones are then added behind them, which keeps the order by time.
    company.messages.set(ticket.id, older);
    for (let place = 0; place < body.count; place++) {
      const fromMe = place % 3 === 1;
      writeMessage(company, ticket, {
        body: `Mensagem ${place + 1} ${"de um assunto que já dura bastante ".repeat(place % 4)}`.trim(),
        fromMe,
        read: true,
        ack: 4,
        ...(fromMe && { authorType: "OPERADOR", authorName: ticket.user?.name ?? null }),
        createdAt: new Date(first - (body.count - place) * 60_000).toISOString(),
      });
    }
    older.push(...said);
    Object.assign(ticket, { lastMessage, updatedAt, unreadMessages, operational });
    return { count: older.length };
  });
};

export default storm;
