import { expect, it } from "vitest";
import type { Ticket } from "../../attendance/tickets/ticket";
import { noUnreadTickets, type UnreadChange, unreadTicketsReducer } from "./unreadTickets";

const ticket = (id: number, lastMessage = "") => ({ id, lastMessage }) as Ticket;
const loaded = (...ids: number[]): UnreadChange => ({ type: "loaded", tickets: ids.map((id) => ticket(id)) });
const written = (id: number): UnreadChange => ({ type: "written", ticket: ticket(id, "nova") });
const read = (id: number): UnreadChange => ({ type: "read", ticketId: String(id) });

it.each<[string, UnreadChange[], string[]]>([
  ["a new conversation comes first", [loaded(1, 2), written(3)], ["3 nova", "1", "2"]],
  ["a known one stays where it is", [loaded(1, 2), written(2)], ["1", "2 nova"]],
  ["what was read leaves", [loaded(1, 2), read(1)], ["2"]],
  ["an answer doesn't bring back what was read meanwhile", [read(1), loaded(1, 2)], ["2"]],
  [
    "nor lose what was written meanwhile",
    [written(3), written(4), written(2), loaded(1, 2)],
    ["4 nova", "3 nova", "1", "2 nova"],
  ],
  ["a later answer counts again", [loaded(1, 2), written(3), { type: "asked" }, loaded(2)], ["2"]],
])("%s", (_case, changes, expected) => {
  const { tickets } = unreadTicketsReducer(noUnreadTickets, changes);
  expect(tickets.map(({ id, lastMessage }) => `${id} ${lastMessage}`.trim())).toEqual(expected);
});
