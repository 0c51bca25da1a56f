/*
 * Checks which conversations each person's list shows, and in what order, against the small seeded
 * company. Each case runs searchTickets as one user and compares the customers' first names, so
 * the expectations depend on the names, queues and times of that seed.
 */
import { expect, test } from "vitest";
import type { Company } from "./company";
import { createCompany } from "./createCompany";
import { searchTickets, type TicketQuery } from "./ticketSearch";
import { changeTicket } from "./tickets";

/**
 * Made anew for each case, so a ticket changed in one test doesn't show in another.
 */
const company = (): Company => createCompany({ companies: [] }, { size: "small" });

/** The customers' first names in the list that this person gets. */
function listOf(of: Company, firstName: string, query: TicketQuery): string[] {
  // The first user whose name begins so is taken; a missing one throws, or an empty list could
  // pass for a right answer.
  const user = of.users.find(({ name }) => name.startsWith(firstName));
  if (!user) throw new Error(`nobody is called ${firstName}`);
  return searchTickets(of, user, query).map(({ contact }) => contact.name.split(" ")[0] ?? "");
}

// The names are compared in order, so the two pending lists for Daniel, one plain and one sorted
// by waiting, must be each other's reverse. Mariana appears twice under "all" because she has two
// conversations.
test.each<[string, TicketQuery, string[]]>([
  // An agent has their own conversations and what waits in their queues.
  ["Ana", { status: "open", isGroup: "false" }, ["Otávio", "Mariana"]],
  ["Ana", { status: "pending" }, ["Vicente", "Sônia"]],
  ["Bruno", { status: "pending" }, ["Vicente"]],
  ["Bruno", { status: "closed" }, []],
  // What an automation answers, or failed to, doesn't wait for a person.
  ["Daniel", { workflowStatus: "automatico" }, ["Lívia"]],
  ["Daniel", { workflowStatus: "erro" }, ["Joaquim"]],
  ["Daniel", { status: "pending" }, ["Vicente", "Sônia"]],
  ["Daniel", { status: "open", isGroup: "false" }, ["Otávio", "Renato", "Mariana"]],
  ["Daniel", { status: "open", isGroup: "false", showAll: "false" }, []],
  ["Daniel", { status: "group" }, ["Condomínio"]],
  ["Daniel", { status: "pending", sort: "waiting" }, ["Sônia", "Vicente"]],
  [
    "Daniel",
    { status: "all", isGroup: "false", sort: "oldest", searchParam: "mariana" },
    ["Mariana", "Mariana"],
  ],
  ["Daniel", { status: "active", searchParam: "sonia" }, ["Sônia"]],
  ["Daniel", { status: "active", searchParam: "muito lenta" }, ["Mariana"]],
])("%s asks for %o", (person, query, names) => {
  expect(listOf(company(), person, query)).toEqual(names);
});

test("a queue filter keeps conversations without a queue and one's own", () => {
  const own = company();
  const [support, finance] = own.queues;
  const waiting = own.tickets.find(({ contact }) => contact.name === "Sônia Teles");
  if (!support || !finance || !waiting) throw new Error("the company lacks what this test needs");
  const query = { status: "active", isGroup: "false", queueIds: JSON.stringify([finance.id]) };
  // Otávio's and Mariana's stand in another queue, but Ana attends them.
  expect(listOf(own, "Ana", query)).toEqual(["Vicente", "Otávio", "Mariana", "Joaquim"]);
  // Sônia wasn't in the list above, as her conversation stood in a queue outside the filter.
  // Taking the queue away is the only change, so it alone must bring her in.
  changeTicket(own, waiting, { queueId: null });
  expect(listOf(own, "Ana", query)).toContain("Sônia");
});
