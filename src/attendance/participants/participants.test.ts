/*
 * Checks which source of a ticket the participants are taken from, comparing just the id and the
 * queue of each one found.
 */
import { expect, test } from "vitest";
import type { Ticket } from "../tickets/ticket";
import { participantsOf } from "./participants";

const user = { id: 7, name: "Ana" };

// The rows follow the precedence: `ticketUsers`, then `users`, then `user`. In the first, agents 9
// and 7 must not turn up.
test.each<[string, Partial<Ticket>, [id: number, queueId: number | null][]]>([
  [
    "its members",
    { user, ticketUsers: [{ userId: 8, queueId: 3 }], users: [{ id: 9, name: "Carla" }] },
    [[8, 3]],
  ],
  [
    "the older form of them",
    { user, ticketUsers: [], users: [{ id: 9, name: "C", TicketUser: { queueId: 4 } }] },
    [[9, 4]],
  ],
  ["the agent who holds it", { user, ticketUsers: [], users: [] }, [[7, null]]],
  ["nobody", { user: null }, []],
])("the participants of a group are %s", (_who, ticket, expected) => {
  const found = participantsOf(ticket as Ticket);
  expect(found.map(({ id, queueId }) => [id, queueId])).toEqual(expected);
});
