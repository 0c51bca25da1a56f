/*
 * Runs single events through readEvent against the criteria of one list and compares which actions
 * come out, in order. The fixtures all grow from one waiting conversation by spreading, so a case
 * states only the fields that decide it. Two more tests follow: one looks into the payload, for
 * the contact that an event carries beside its ticket, and one drives the repeat filter with a
 * clock that the test sets by hand.
 */
import { expect, test, vi } from "vitest";
import type { User } from "../../core/session/user";
import { createRepeatFilter } from "./repeatedEvents";
import type { Ticket } from "./ticket";
import { type EventOrigin, readEvent, type TicketEvent } from "./ticketEvents";
import type { ListCriteria } from "./ticketMembership";

/**
 * Queue 3 is the queue of the fixtures and of the lists' queueIds, so queue 4 in a case means a
 * queue that isn't this agent's.
 */
const agent = { id: 7, companyId: 1, profile: "user", queues: [{ id: 3, name: "Suporte" }] } as User;
const admin = { id: 8, companyId: 1, profile: "admin" } as User;
/**
 * It has no userId, so nobody has taken it; cases that need an agent add one.
 */
const waiting = {
  id: 1,
  companyId: 1,
  status: "pending",
  workflowStatus: "aguardando",
  queueId: 3,
} as Ticket;
/**
 * User 7 is the agent above, which makes the same record with userId 9 a colleague's.
 */
const open = { ...waiting, status: "open", workflowStatus: "em_atendimento", userId: 7 } as Ticket;
const automated = { ...waiting, workflowStatus: "automatico" } as Ticket;

/**
 * showAll, messenger, rows and onlyUnread stay undefined here, so the rules in judgeTicket that
 * hang on them are off until a case switches them on.
 */
const base: ListCriteria = { isGroup: false, queueIds: [3], filtered: false, user: agent };
/**
 * The automation and failures lists name a stage and no status: for them hasStatus compares
 * workflowStatus and otherwise asks only that the conversation isn't closed. The waiting list
 * names a status alone, and "pending" brings the stage "aguardando" with it, which is why an
 * automated conversation leaves it.
 */
const lists = {
  waiting: { ...base, status: "pending" },
  open: { ...base, status: "open" },
  all: { ...base, status: "all" },
  groups: { ...base, status: "group", isGroup: true },
  automation: { ...base, workflowStatus: "automatico" },
  failures: { ...base, workflowStatus: "erro" },
  searched: { ...base, status: "open", filtered: true },
} satisfies Record<string, ListCriteria>;

/**
 * Gives origin and event as a pair, in the order of readEvent's first two parameters.
 */
const update = (ticket: Partial<Ticket>): [EventOrigin, TicketEvent] => [
  "ticket",
  { action: "update", ticket: ticket as Ticket },
];
/**
 * "create" stands for a message that has just come, "update" for a change to one already there,
 * such as its delivery.
 */
const message = (ticket: Partial<Ticket>, action = "create"): [EventOrigin, TicketEvent] => [
  "appMessage",
  { action, ticket: ticket as Ticket, message: { id: 5, ticketId: 1 } },
];

// Each row holds a title, the list, the event and the expected action types. The same verdict can
// end differently by origin: a conversation that belongs elsewhere gives DELETE_TICKET for a
// "ticket" event, but nothing at all for a message.
test.each<[string, ListCriteria, [EventOrigin, TicketEvent], string[]]>([
  ["a waiting conversation joins those that wait", lists.waiting, update(waiting), ["UPDATE_TICKET"]],
  ["one that was taken leaves them", lists.waiting, update(open), ["DELETE_TICKET"]],
  ["one that went to the automation leaves them", lists.waiting, update(automated), ["DELETE_TICKET"]],
  ["a taken one joins those attended", lists.open, update(open), ["UPDATE_TICKET"]],
  ["a colleague's leaves an agent's list", lists.open, update({ ...open, userId: 9 }), ["DELETE_TICKET"]],
  [
    "a colleague's stays with an administrator",
    { ...lists.open, user: admin, queueIds: [] },
    update({ ...open, userId: 9 }),
    ["UPDATE_TICKET"],
  ],
  [
    "but not when only the own ones are wanted",
    { ...lists.open, user: admin, queueIds: [], showAll: false },
    update({ ...open, userId: 9 }),
    ["DELETE_TICKET"],
  ],
  [
    "one that moved to another queue leaves",
    lists.waiting,
    update({ ...waiting, queueId: 4 }),
    ["DELETE_TICKET"],
  ],
  ["a healthy one doesn't stand among the failures", lists.failures, update(automated), ["DELETE_TICKET"]],
  [
    "one that somebody took leaves the automation",
    lists.automation,
    update({ ...automated, userId: 9 }),
    ["DELETE_TICKET"],
  ],
  [
    "the automation of another queue shows with every queue",
    { ...lists.automation, showAll: true },
    update({ ...automated, queueId: 4 }),
    ["UPDATE_TICKET"],
  ],
  [
    "an attended group stands among the groups",
    lists.groups,
    update({ ...open, isGroup: true }),
    ["UPDATE_TICKET"],
  ],
  ["a customer doesn't", lists.groups, update(open), ["DELETE_TICKET"]],
  [
    "it stays there for who takes part in it, though an event leaves out who does",
    { ...lists.groups, rows: [{ ...open, userId: 9, isGroup: true, ticketUsers: [{ userId: 7 }] }] },
    update({ ...open, userId: 9, isGroup: true }),
    ["UPDATE_TICKET"],
  ],
  ["a group's message is nothing to customers' lists", lists.open, message({ ...open, isGroup: 1 }), []],
  ["who writes comes first", lists.open, message(open), ["UPDATE_TICKET_UNREAD_MESSAGES"]],
  ["except in the automation", lists.automation, message(automated), ["UPDATE_TICKET"]],
  [
    "unless the list looks like a messenger's",
    { ...lists.automation, messenger: true },
    message(automated),
    ["UPDATE_TICKET_UNREAD_MESSAGES"],
  ],
  ["a delivered message moves nobody", lists.open, message(open, "update"), ["UPDATE_TICKET"]],
  [
    "a search only follows the rows that it has",
    lists.searched,
    message(open),
    ["UPDATE_KNOWN_TICKET", "reload"],
  ],
  ["a taken one leaves a search at once", lists.searched, update(waiting), ["DELETE_TICKET"]],
  [
    "reading clears the count",
    lists.open,
    ["ticket", { action: "updateUnread", ticketId: 1 }],
    ["RESET_UNREAD"],
  ],
  ["a deleted one leaves", lists.open, ["ticket", { action: "delete", ticketId: 1 }], ["DELETE_TICKET"]],
  ["lost access ends a row", lists.open, ["ticket-access-denied", { ticketId: 1 }], ["DELETE_TICKET"]],
  [
    "the monitor brings a conversation",
    lists.automation,
    ["automation-monitor", { monitor: { ticket: automated } }],
    ["UPDATE_TICKET"],
  ],
  ["the monitor says only that something changed", lists.automation, ["automation-monitor", {}], ["reload"]],
])("%s", (_what, list, [origin, event], expected) => {
  // Whatever key is read from the storage, the answer is "1", the same company as in the fixtures.
  vi.stubGlobal("localStorage", { getItem: () => "1" });
  const { actions, reload } = readEvent(origin, event, list);
  // A reason to reload is added as a last word, so one array covers both; payloads and a denial
  // aren't compared.
  expect([...actions.map(({ type }) => type), ...(reload ? ["reload"] : [])]).toEqual(expected);
});

test("a new customer's row has the contact that stands beside the conversation", () => {
  const contact = { id: 20, name: "Maria" };
  const [, event] = message(waiting);
  const { actions } = readEvent("appMessage", { ...event, contact }, lists.waiting);
  expect(actions).toMatchObject([{ payload: { id: 1, contact } }]);
});

test("an event counts once, and again after a moment", () => {
  // The filter reads this variable through the function it is given, so moving it moves the
  // filter's time.
  let now = 0;
  const isRepeat = createRepeatFilter(() => now);
  const [, event] = update(waiting);
  const at = (time: number, sent: TicketEvent = event) => {
    now = time;
    return isRepeat("ticket", sent);
  };
  // The copies at 700 and 1400 are repeats; the one at 2300, 900 after its predecessor, counts
  // again.
  expect([at(0), at(700), at(1400), at(2300)]).toEqual([false, true, true, false]);
  // Only 10 later, but with a tag that the former lacked, so it is news and not a repeat.
  expect(at(2310, update({ ...waiting, tags: [{ id: 1, name: "VIP", color: "" }] })[1])).toBe(false);
  const ticks = (ack: number): TicketEvent => ({
    ...message(open, "update")[1],
    message: { id: 5, ticketId: 1, ack },
  });
  // An ack that rises from 3 to 4 counts although message and conversation are the same; the
  // second 4 is the repeat.
  expect([at(2311, ticks(3)), at(2312, ticks(4)), at(2313, ticks(4))]).toEqual([false, false, true]);
  // Two equal notices of reading, 10 apart, both count.
  const read: TicketEvent = { action: "updateUnread", ticketId: 1 };
  expect([at(2320, read), at(2330, read)]).toEqual([false, false]);
});
