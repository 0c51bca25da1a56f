/*
 * Runs the list store against a small fake back end under fake timers, so that a deletion, a
 * failure or a refresh can fall exactly before or during an answer. The fake cuts its pages from
 * shared records and notes each page number asked for; both are reset before each test. Tests
 * start from a list with its first page in, or call start themselves where the first read matters.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Ticket } from "./ticket";
import type { TicketsPage } from "./ticketService";
import { createTicketsList } from "./ticketsListStore";

vi.mock("../../core/http/toastError", () => ({ toastError: () => undefined }));

const row = (id: number, lastMessage = "oi") => ({ id, lastMessage, unreadMessages: 0 }) as Ticket;
const pageSize = 3;
/** What the back end holds; each answer takes 100 ms and tells how it was when it was asked. */
let records: Ticket[] = [];
let failing = false;
let asked: number[] = [];

async function read(page: number): Promise<TicketsPage> {
  asked.push(page);
  const tickets = records.slice((page - 1) * pageSize, page * pageSize);
  const answer = { tickets, count: records.length, hasMore: records.length > page * pageSize };
  await new Promise((resolve) => setTimeout(resolve, 100));
  // Looked at when the 100 ms are over, not when the page is asked for.
  if (failing) throw new Error("down");
  return answer;
}

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  vi.useFakeTimers();
  records = [1, 2, 3, 4, 5, 6, 7].map((id) => row(id));
  failing = false;
  asked = [];
});
afterEach(() => {
  vi.useRealTimers();
});

async function loaded() {
  const list = createTicketsList();
  const stop = list.start({ read, takes: () => true });
  await pass(600);
  return { list, stop, ids: () => list.getState().tickets.map(({ id }) => id) };
}

test("rows that left move those behind them to an earlier page, and none is missed", async () => {
  const { list, ids } = await loaded();
  records = records.filter(({ id }) => id !== 2);
  list.change({ type: "DELETE_TICKET", payload: 2 });
  await pass(120);
  // One lost row sets the next page back from 2 to 1, as 2 - ceil(1 / 3) = 1. The first round thus
  // brings 4, the second 5, 6 and 7; in the third hasMore is false and nothing is asked.
  for (let scrolled = 0; scrolled < 3; scrolled++) {
    list.loadMore();
    await pass(100);
  }
  expect(ids()).toEqual([1, 3, 4, 5, 6, 7]);
});

test("whoever comes to the end while the list is read again gets the next page after that", async () => {
  const { list, ids } = await loaded();
  for (const fails of [false, true]) {
    const before = ids().length;
    list.refresh();
    list.loadMore();
    failing = fails;
    // The refresh ends here, well or badly, and starts the page that was put off; failing is
    // cleared before that page is answered.
    await pass(100);
    failing = false;
    await pass(100);
    expect(ids()).toHaveLength(Math.min(before + pageSize, records.length));
  }
});

test("an answer doesn't undo what happened while it was on its way", async () => {
  const { list, ids } = await loaded();
  list.change({ type: "DELETE_TICKET", payload: 5 });
  // Events are gathered for a moment; this one is taken in between the question and its answer.
  await pass(50);
  list.loadMore();
  // Counted from the deletion, the page is asked for at 50 ms, the batch comes out at 120 and the
  // answer, still with 5, at 150.
  await pass(200);
  expect(ids()).toEqual([1, 2, 3, 4, 6]);
});

test("what happens before a list asks holds also over an answer that the numbers beside it asked for", async () => {
  const list = createTicketsList();
  let numbers: Promise<TicketsPage>;
  list.start({
    read: (_page, _signal, since) => (since === undefined ? read(1) : numbers),
    takes: () => true,
  });
  // Set in time, because start puts even a read without a wait behind a timer.
  numbers = read(1);
  list.change({ type: "DELETE_TICKET", payload: 2 });
  await pass(600);
  expect(list.getState().tickets.map(({ id }) => id)).toEqual([1, 3]);
  expect(asked).toEqual([1]);
});

test("a reload is never lost, comes at most every five seconds, and shows what the back end has", async () => {
  const { list, ids } = await loaded();
  list.refreshSoon();
  await pass(100);
  records = [row(9), row(3, "novo"), row(1)];
  list.refreshSoon();
  list.refreshSoon();
  // Both calls share one timer, due 5000 ms after the last answer: not yet at 4000, but within the
  // 1200 that follow.
  await pass(4000);
  expect(asked).toEqual([1, 1]);
  await pass(1200);
  expect(asked).toEqual([1, 1, 1]);
  expect(ids()).toEqual([9, 3, 1]);
});

test("a failed page is the one asked for next, and what is there stays", async () => {
  const { list, ids } = await loaded();
  failing = true;
  list.loadMore();
  await pass(100);
  expect(list.getState()).toMatchObject({ failed: true, loading: false, count: 7 });
  failing = false;
  list.loadMore();
  await pass(100);
  expect(asked).toEqual([1, 2, 2]);
  expect(ids()).toEqual([1, 2, 3, 4, 5, 6]);
});

test("a list that can't be read anew keeps its rows, and says so when that goes on", async () => {
  const { list, ids } = await loaded();
  failing = true;
  list.refreshSoon();
  await pass(200);
  expect(list.getState().stale).toBe(false);
  // The first failure doubles the pause from 5000 to 10,000 ms; the second try fails within this
  // span, and the longer pause makes it count as stale.
  await pass(10_200);
  expect(list.getState().stale).toBe(true);
  expect(ids()).toEqual([1, 2, 3]);
  failing = false;
  records = records.slice(1);
  list.refresh();
  await pass(100);
  expect(list.getState().stale).toBe(false);
  expect(ids()).toEqual([2, 3, 4]);
});

test("an answer that comes after the list has ended changes nothing", async () => {
  const { list, stop, ids } = await loaded();
  list.loadMore();
  // This read ignores the abort signal, so its answer still comes and the store has to drop it.
  stop();
  await pass(1000);
  expect(ids()).toEqual([1, 2, 3]);
});

test("a refresh asks for the pages there are, and for none that is still to be asked for", async () => {
  records = [1, 2, 3, 4].map((id) => row(id));
  const list = createTicketsList();
  list.start({ read, takes: () => true }, 500);
  list.refreshSoon();
  await pass(6000);
  expect(asked).toEqual([1]);
  // Nine rows would be three pages, but only one is loaded, and the smaller number counts.
  list.reachTo(9);
  list.refreshSoon();
  await pass(6000);
  expect(asked).toEqual([1, 1]);
});
