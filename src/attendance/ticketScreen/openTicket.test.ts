/*
 * Checks the rules that decide whether an agent may see a conversation, must take it first or has
 * lost it to a colleague, and how later news is merged into the held one. The cases vary one
 * waiting ticket, so each row names only what differs from it.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { Contact } from "../../administration/contacts/contact";
import type { User } from "../../core/session/user";
import type { Ticket } from "../tickets/ticket";
import { admitTicket, isHeldByColleague, requiresAssumption, withContact, withTicket } from "./openTicket";

const agent = { id: 7, companyId: 1, profile: "user", queues: [{ id: 3, name: "Suporte" }] } as User;
const maria = { id: 20, name: "Maria", number: "5511955550000" } as Contact;
/**
 * Nobody owns it and its queue 4 isn't among the agent's, so only the rule for free work of the
 * own company lets the agent in.
 */
const foreign = {
  id: 1,
  companyId: 1,
  status: "pending",
  userId: null,
  queueId: 4,
  contact: maria,
} as Ticket;

beforeEach(() => {
  // Every key reads as "1", the same company that the agent and the ticket carry.
  vi.stubGlobal("localStorage", { getItem: () => "1" });
});

// The path matters only for a closed ticket the agent can access: below /atendimento it belongs
// with the finished ones, unless it is a group. For company 2 the ticket is still unowned, but no
// longer free to this agent.
test.each<[string, Partial<Ticket>, string, string]>([
  ["waits in a queue of others", {}, "/atendimento/aguardando/k", "shown"],
  ["is a colleague's", { status: "open", userId: 9 }, "/tickets/k", "denied"],
  ["waits in another company", { companyId: 2 }, "/tickets/k", "denied"],
  ["is finished and nobody's", { status: "closed" }, "/tickets/k", "denied"],
  [
    "is finished, among the running ones",
    { status: "closed", userId: 7 },
    "/atendimento/grupos/k",
    "finished",
  ],
  ["is finished, at its own address", { status: "closed", userId: 7 }, "/tickets/k", "shown"],
  [
    "is a finished group",
    { status: "closed", userId: 7, contact: { ...maria, isGroup: true } },
    "/atendimento/grupos/k",
    "shown",
  ],
])("a conversation that %s", (_what, changes, path, place) => {
  expect(admitTicket({ ...foreign, ...changes }, agent, path)).toBe(place);
});

// An id of 0 counts as no owner, and a closed ticket is neither to be taken nor out of reach.
test.each<[string, Partial<Ticket>, boolean, boolean]>([
  ["nobody", {}, true, false],
  ["the automation, with a user of no id", { userId: 0, user: { id: 0, name: "" } }, true, false],
  ["the agent", { userId: 7, status: "open" }, false, false],
  ["a colleague", { userId: 9, status: "open" }, false, true],
  ["a colleague who finished", { userId: 9, status: "closed" }, false, false],
])("a conversation held by %s: to be taken, out of reach", (_who, changes, free, taken) => {
  const ticket = { ...foreign, ...changes };
  expect([requiresAssumption(ticket), isHeldByColleague(ticket, agent)]).toEqual([free, taken]);
});

test("what arrives changes only what it names of the conversation and the contact", () => {
  const held = { ticket: { ...foreign, tags: [{ id: 1, name: "VIP", color: "red" }] }, contact: maria };
  const taken = { id: 1, status: "open", userId: 7 } as Ticket;
  expect(withTicket(taken)(held)).toMatchObject({ ticket: { ...held.ticket, ...taken }, contact: maria });
  // The id matches as a string too, but the held numeric id is kept.
  expect(withTicket({ ...taken, id: "1" as never })(held)?.ticket.id).toBe(1);
  // News of another conversation returns the very same object, hence toBe.
  expect(withTicket({ ...taken, id: 2 })(held)).toBe(held);
  expect(withContact({ id: 20, name: "Maria Alves" })(held)?.contact).toEqual({
    ...maria,
    name: "Maria Alves",
  });
  expect(withContact({ id: 21, name: "João" })(held)).toBe(held);
  expect(withTicket(taken)(undefined)).toBeUndefined();
});
