/*
 * Tests how a conversation's list is kept: first the reducer alone, then the feed and the reducer
 * together against a back end that answers late. That back end reads from an array which a test
 * can add to without any event, and this plays an outage. Answers come through only while finish
 * runs a piece of work, so a test decides what happens before a page arrives.
 */
import { describe, expect, it } from "vitest";
import type { Message } from "./message";
import { createMessageFeed, type MessagesPage } from "./messageFeed";
import { type MessagesAction, messagesReducer } from "./messagesReducer";

/**
 * The id is also the minute of creation, so order by id and by time agree unless a test sets
 * createdAt itself.
 */
const message = (id: number, fields: Partial<Message> = {}): Message => ({
  id,
  ticketId: 1,
  createdAt: new Date(Date.UTC(2024, 2, 5, 12, id)).toISOString(),
  body: `m${id}`,
  ...fields,
});
const shown = (messages: Message[]) => messages.map(({ id }) => id);

describe("merging", () => {
  // Message 2 carries an ack and a mediaUrl, to tell fields that a merge keeps from those it
  // replaces.
  const held = [message(1), message(2, { ack: 1, mediaUrl: "a.jpg" })];

  it.each<[string, MessagesAction, Partial<Message>[]]>([
    [
      "a page that repeats messages",
      { type: "LOAD_MESSAGES", payload: [message(2, { body: "novo" }), message(0)] },
      [{ id: 0 }, { id: 1 }, { id: 2, body: "novo", mediaUrl: "a.jpg" }],
    ],
    ["a message that is known", { type: "ADD_MESSAGE", payload: message(2) }, [{ id: 1 }, { id: 2 }]],
    [
      "an update of one field",
      { type: "UPDATE_MESSAGE", payload: { id: 2, ack: 3 } },
      [{ id: 1 }, { id: 2, ack: 3, body: "m2", mediaUrl: "a.jpg" }],
    ],
    [
      "an update that empties a field",
      { type: "UPDATE_MESSAGE", payload: { id: 2, mediaUrl: null } },
      [{ id: 1 }, { id: 2, mediaUrl: null }],
    ],
    ["an update of an unknown message", { type: "UPDATE_MESSAGE", payload: { id: 9, ack: 3 } }, held],
    [
      "a message without a time",
      { type: "ADD_MESSAGE", payload: message(5, { createdAt: "?" }) },
      [{ id: 5 }, { id: 1 }, { id: 2 }],
    ],
  ])("%s", (_, action, expected) => {
    // Compared at the end, to prove that the reducer leaves the list it was given unchanged.
    const before = structuredClone(held);
    const after = messagesReducer(held, action);
    expect(after).toHaveLength(expected.length);
    expect(after).toMatchObject(expected);
    expect(held).toEqual(before);
  });

  it("orders equal times by the text of their ids", () => {
    // With equal times the ids decide as text, where "10" comes before "9"; as numbers they would
    // stand the other way round.
    const same = { createdAt: "2024-03-05T12:00:00Z" };
    const payload = [message(9, same), message(10, same)];
    expect(shown(messagesReducer([], { type: "LOAD_MESSAGES", payload }))).toEqual([10, 9]);
  });
});

describe("pages and events together", () => {
  /** A back end with three messages a page, which answers when the test says so. */
  function conversation(all: Message[]) {
    let list: Message[] = [];
    let answer = () => {};
    const asked: number[] = [];
    const ask = (pageNumber: number): Promise<MessagesPage> => {
      asked.push(pageNumber);
      // Pages count back from the newest message. With 13 messages, page 1 holds 11 to 13, page 2
      // holds 8 to 10, and page 5 has an end of 1, so it holds message 1 alone and hasMore is
      // false.
      const end = all.length - (pageNumber - 1) * 3;
      // Cut and cloned when it is asked for, not when it is answered, so the page can be older
      // than events that come in between.
      const page = { messages: structuredClone(all.slice(Math.max(0, end - 3), end)), hasMore: end > 3 };
      return new Promise((resolve) => {
        answer = () => resolve(page);
      });
    };
    const feed = createMessageFeed((action) => {
      list = messagesReducer(list, action);
    }, ask);
    const finish = async <T>(work: Promise<T>) => {
      // Repeated, because one piece of work may ask for several pages in turn; resolving the same
      // promise again does nothing.
      const timer = setInterval(() => answer());
      return work.finally(() => clearInterval(timer));
    };
    return { feed, finish, asked, all, list: () => list };
  }
  const { signal } = new AbortController();
  const upTo = (count: number, from = 1) =>
    Array.from({ length: count - from + 1 }, (_, place) => message(from + place));

  it("an event that overtakes the page it belongs to isn't undone by it", async () => {
    const { feed, finish, list } = conversation(upTo(3));
    // Under way but unanswered until finish runs, so both events below overtake it.
    const page = feed.read(1, signal);
    feed.event({ type: "UPDATE_MESSAGE", payload: { id: 3, isDeleted: true } });
    feed.event({ type: "ADD_MESSAGE", payload: message(4) });
    await finish(page);
    expect(shown(list())).toEqual([1, 2, 3, 4]);
    expect(list()[2]?.isDeleted).toBe(true);
  });

  it("an outage is read back to where it began, and no further", async () => {
    const { feed, finish, list, asked, all } = conversation(upTo(6));
    await finish(feed.read(1, signal));
    all.push(...upTo(13, 7));
    // Emptied in place, since the back end goes on writing to this same array.
    asked.length = 0;
    await finish(feed.catchUp(signal));
    // The first read knew 4 to 6. Pages 1 and 2 bring 8 to 13, all unknown; page 3 brings 5 to 7,
    // and the known 5 ends the reading.
    expect(shown(list())).toEqual([4, 5, 6, 7, 8, 9, 10, 11, 12, 13]);
    expect(asked).toEqual([1, 2, 3]);
  });

  it("an outage in a conversation that had just begun leaves nothing out", async () => {
    const { feed, finish, list, all } = conversation([]);
    await finish(feed.read(1, signal));
    all.push(...upTo(5));
    // The empty first page still counts as opened, but no known message can stop the reading. It
    // goes on until hasMore is false: page 1 brings 3 to 5, page 2 brings 1 and 2.
    await finish(feed.catchUp(signal));
    expect(shown(list())).toEqual([1, 2, 3, 4, 5]);
  });

  it("nothing is asked before the first page, nor merged after leaving", async () => {
    const { feed, finish, list, asked } = conversation(upTo(3));
    await feed.catchUp(signal);
    expect(asked).toEqual([]);
    const leaving = new AbortController();
    const page = feed.read(1, leaving.signal);
    leaving.abort();
    // The page is answered all the same, but the aborted signal makes the read throw before it
    // merges anything.
    await expect(finish(page)).rejects.toThrow();
    expect(list()).toEqual([]);
  });
});
