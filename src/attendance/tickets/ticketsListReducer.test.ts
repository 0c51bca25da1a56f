/*
 * Checks the rows of a list in two respects: which ids stand in which order after an action, and
 * whether records that say nothing new stay the very same objects. The second matters as much as
 * the first, hence toBe beside toEqual. All tests share one starting list, which works only
 * because the reducer and its helpers build new arrays and rows instead of changing the given
 * ones.
 */
import { expect, test } from "vitest";
import type { Ticket } from "./ticket";
import { mergeTicket, replaceTickets, type TicketsAction, ticketsListReducer } from "./ticketsListReducer";

/**
 * The contact's id is 50 more than the conversation's, so ticket(1) belongs to contact 51. Each
 * call builds a new record, equal in content but not in identity.
 */
const ticket = (id: number, more: Partial<Ticket> = {}) =>
  ({
    id,
    uuid: `u${id}`,
    status: "pending",
    userId: null,
    queueId: 3,
    contactId: 50 + id,
    unreadMessages: 0,
    lastMessage: "oi",
    contact: { id: 50 + id, name: `Cliente ${id}`, number: "" },
    queue: { id: 3, name: "Suporte" },
    ...more,
  }) as Ticket;
const had = [ticket(1), ticket(2), ticket(3)];
const ids = (list: Ticket[]) => list.map(({ id }) => id);

// The batch at the end runs so: 4 joins on top (4, 1, 2, 3), 2 writes (2, 4, 1, 3), 1 leaves (2,
// 4, 3), 3 writes (3, 2, 4), and 1 returns with a page, at the end (3, 2, 4, 1).
test.each<[string, TicketsAction, number[]]>([
  [
    "a page joins at the end",
    { type: "LOAD_TICKETS", payload: [ticket(3), ticket(4), ticket(5)] },
    [1, 2, 3, 4, 5],
  ],
  ["a new conversation comes first", { type: "UPDATE_TICKET", payload: ticket(4) }, [4, 1, 2, 3]],
  [
    "a changed one keeps its place",
    { type: "UPDATE_TICKET", payload: ticket(2, { lastMessage: "?" }) },
    [1, 2, 3],
  ],
  [
    "who writes comes first",
    { type: "UPDATE_TICKET_UNREAD_MESSAGES", payload: ticket(3, { unreadMessages: 1 }) },
    [3, 1, 2],
  ],
  ["only known ones change", { type: "UPDATE_KNOWN_TICKET", payload: ticket(4) }, [1, 2, 3]],
  ["one leaves, whatever its id is written like", { type: "DELETE_TICKET", payload: "2" as never }, [1, 3]],
  [
    "ids written as texts join as numbers",
    { type: "LOAD_TICKETS", payload: [ticket("2" as never), ticket("4" as never)] },
    [1, 2, 3, 4],
  ],
  ["all leave", { type: "RESET" }, []],
  [
    "a batch applies in order",
    {
      type: "BATCH",
      payload: [
        { type: "UPDATE_TICKET", payload: ticket(4) },
        { type: "UPDATE_TICKET_UNREAD_MESSAGES", payload: ticket(2, { unreadMessages: 1 }) },
        { type: "DELETE_TICKET", payload: 1 },
        { type: "UPDATE_TICKET_UNREAD_MESSAGES", payload: ticket(3, { unreadMessages: 1 }) },
        { type: "LOAD_TICKETS", payload: [ticket(1)] },
      ],
    },
    [3, 2, 4, 1],
  ],
])("%s", (_what, action, order) => {
  expect(ids(ticketsListReducer(had, action))).toEqual(order);
});

// Even an action that moves a row to the top does nothing when the row would say the same:
// ticket(3) is equal to the held one, so it stays last.
test.each<[string, TicketsAction]>([
  ["the same again", { type: "UPDATE_TICKET_UNREAD_MESSAGES", payload: ticket(3) }],
  ["a record without an id", { type: "UPDATE_TICKET", payload: {} as Ticket }],
  ["a contact nobody has", { type: "UPDATE_TICKET_CONTACT", payload: { id: 99, name: "Outro" } }],
  ["a contact as it was", { type: "UPDATE_TICKET_CONTACT", payload: { id: 51, name: "Cliente 1" } }],
  ["nothing unread already", { type: "RESET_UNREAD", payload: 1 }],
  ["a row that isn't there", { type: "DELETE_TICKET", payload: 9 }],
])("%s leaves the very same list", (_what, action) => {
  // Identity, not equality: a copy with the same rows would fail here.
  expect(ticketsListReducer(had, action)).toBe(had);
});

test("a change touches only its own rows", () => {
  // The fourth conversation shares contact 51 with the first, so one change of the contact has to
  // reach two rows.
  const twice = [...had, ticket(4, { contactId: 51 })];
  const renamed = ticketsListReducer(twice, {
    type: "UPDATE_TICKET_CONTACT",
    payload: { id: 51, name: "Maria" },
  });
  expect(renamed.map(({ contact }) => contact.name)).toEqual(["Maria", "Cliente 2", "Cliente 3", "Maria"]);
  expect([renamed[1], renamed[2]]).toEqual([had[1], had[2]]);
  expect(renamed[1]).toBe(had[1]);
});

test.each<[string, Partial<Ticket>, Partial<Ticket>]>([
  [
    "keeps what the event leaves out",
    { contact: undefined, queue: null },
    { contact: had[0]!.contact, queue: had[0]!.queue },
  ],
  ["forgets the former queue with its id", { queueId: 4, queue: undefined }, { queueId: 4, queue: null }],
  ["forgets the agent who gave it back", { userId: null, user: null }, { userId: null, user: null }],
  [
    "takes new tags alone",
    { tags: [{ id: 1, name: "VIP", color: "red" }] },
    { tags: [{ id: 1, name: "VIP", color: "red" }] },
  ],
])("a merge %s", (_what, came, expected) => {
  // The starting row has no agent, so a case that sets userId to null first gets agent 7;
  // otherwise there would be nobody to forget.
  const held = { ...had[0]!, ...(came.userId === null && { userId: 7, user: { id: 7, name: "Ana" } }) };
  // An undefined in the case overwrites the held value in the spread, and so plays a field that
  // the event leaves out.
  const [merged] = mergeTicket([held], { ...held, ...came } as Ticket);
  expect(merged).toMatchObject(expected);
});

test("a fresh answer decides who is there and in which order, and keeps what says the same", () => {
  const answer = [ticket(3), ticket(4), ticket(1, { lastMessage: "novo" })];
  const next = replaceTickets(had, answer);
  // 2 is gone because the answer lacks it, and 4 is new; the order is the answer's.
  expect(ids(next)).toEqual([3, 4, 1]);
  // ticket(3) in the answer is a new but equal record, so the held one is kept.
  expect(next[0]).toBe(had[2]);
  // Copies of all rows in the same order give back the original array itself.
  expect(
    replaceTickets(
      had,
      had.map((row) => ({ ...row })),
    ),
  ).toBe(had);
});
