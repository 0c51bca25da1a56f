/*
 * Checks how the age of a time is shortened to one unit, and which message counts as the last
 * answer to the customer.
 */
import { expect, test } from "vitest";
import type { Message } from "../../conversation/messages/message";
import type { Ticket } from "../tickets/ticket";
import { lastReplyTime, ticketAge } from "./ticketTimes";

const now = Date.parse("2026-03-10T12:00:00Z");

// Units are rounded down: 11:00:01 is 59 minutes and 59 seconds ago, so "59 min", and 49 hours
// give "2 d". A time in the future is held at 0.
test.each([
  ["2026-03-10T12:05:00Z", "0 min"],
  ["2026-03-10T11:00:01Z", "59 min"],
  ["2026-03-10T11:00:00Z", "1 h"],
  ["2026-03-09T12:00:01Z", "23 h"],
  ["2026-03-08T11:00:00Z", "2 d"],
  ["ontem", undefined],
  [null, undefined],
])("%s was %s ago", (time, age) => {
  expect(ticketAge(time, now)).toBe(age);
});

test("only what reached the customer is an answer", () => {
  const ticket = { id: 1, operational: { lastReplyAt: "before" } } as Ticket;
  const message = (createdAt: string, more: Partial<Message>) =>
    ({ id: 1, ticketId: 1, fromMe: true, createdAt, ...more }) as Message;
  // Each breaks one condition of an answer, and they stand after "last", so the search from the
  // end has to pass over all four.
  const others = [
    message("system", { mediaType: "system" }),
    message("note", { channelType: "internal" }),
    message("customer", { fromMe: false }),
    message("earlier conversation", { ticketId: 9 }),
  ];
  expect(lastReplyTime(ticket, [message("first", {}), message("last", {}), ...others])).toBe("last");
  expect(lastReplyTime(ticket, others)).toBe("before");
});
