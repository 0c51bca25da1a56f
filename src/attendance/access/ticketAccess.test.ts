/*
 * Checks who sees every conversation of a company, who may open a single one, and which pass the
 * queue filter. The tables start from one agent, one administrator and one waiting conversation;
 * each row changes only what its rule is about, so changing these three records shifts many rows
 * at once.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { User } from "../../core/session/user";
import type { Ticket } from "../tickets/ticket";
import { canAccessTicket, canViewAllCompanyChats, passesQueueFilter } from "./ticketAccess";

const agent: Partial<User> = { id: 7, companyId: 1, profile: "user", queues: [{ id: 3, name: "Suporte" }] };
const admin: Partial<User> = { id: 8, companyId: 1, profile: "admin" };
/**
 * Held by nobody and waiting in queue 3, which is the agent's; an empty set of changes therefore
 * means "visible to the agent".
 */
const waiting: Partial<Ticket> = { id: 1, companyId: 1, status: "pending", userId: null, queueId: 3 };

beforeEach(() => {
  // Answers 1 to whatever key is read, so a user without a company is taken to belong to company
  // 1, as the last row of the access table needs.
  vi.stubGlobal("localStorage", { getItem: () => "1" });
});

// A list of permissions narrows an administrator but never makes one: the agent with
// company.view_all_chats fails because no role administrates. Owners are turned away first, even
// when their role says admin.
test.each<[string, Partial<User>, boolean]>([
  ["an administrator", admin, true],
  ["an administrator with other permissions", { ...admin, permissions: ["company.edit"] }, false],
  ["one who may see every rare", { ...admin, permissions: ["rare.view_all_company"] }, true],
  ["a company administrator by role", { ...agent, rbacRole: " Company_Admin " }, true],
  ["a platform owner", { ...admin, platformOwner: true }, false],
  ["a platform owner by profile", { ...admin, role: "admin", profile: "Platform Owner" }, false],
  ["an agent with the permission", { ...agent, permissions: ["company.view_all_chats"] }, false],
])("whether %s sees every conversation of the company", (_who, user, all) => {
  expect(canViewAllCompanyChats(user)).toBe(all);
});

// The order of the rules decides several rows. The company is compared before the administrator's
// right, and taking part in a group counts before the holder is looked at. An own conversation
// passes before its closed status or foreign queue matters.
test.each<[string, Partial<Ticket>, Partial<User>, boolean]>([
  ["waits in an own queue", {}, agent, true],
  ["waits without a queue", { queueId: null }, agent, true],
  ["waits elsewhere", { queueId: 4 }, agent, false],
  ["waits elsewhere, for who sees all queues", { queueId: 4 }, { ...agent, allTicket: "Sim" }, true],
  ["is held by a colleague", { status: "open", userId: 9 }, agent, false],
  ["is a colleague's, with the agent taking part", { userId: 9, ticketUsers: [{ userId: 7 }] }, agent, false],
  ["is such a group", { userId: 9, ticketUsers: [{ userId: 7 }], isGroup: "sim" }, agent, true],
  ["is the agent's, and closed", { status: "closed", userId: 7, queueId: 4 }, agent, true],
  ["is closed and nobody's", { status: "closed" }, agent, false],
  ["is a colleague's, for an administrator", { userId: 9 }, admin, true],
  ["is another company's", { companyId: 2 }, admin, false],
  ["names no company", { companyId: undefined }, agent, true],
  ["is anybody's, for a user without an id", {}, { ...agent, id: 0 }, false],
  ["is the stored company's", {}, { ...agent, companyId: undefined }, true],
])("a conversation that %s", (_what, changes, user, seen) => {
  expect(canAccessTicket({ ...waiting, ...changes }, user)).toBe(seen);
});

// Ids are compared as numbers, so "3" finds queue 3. Neither 0 nor "x" is an id; with both dropped
// nothing is chosen, and everything passes.
test.each<[string, unknown[], Partial<Ticket>, boolean]>([
  ["its queue is chosen", ["3"], {}, true],
  ["another is", [4], {}, false],
  ["another is, and the agent holds it", [4], { userId: 7 }, true],
  ["none is", [0, "x"], {}, true],
])("the queue filter when %s", (_what, selected, changes, passes) => {
  expect(passesQueueFilter({ ...waiting, ...changes }, agent, selected)).toBe(passes);
});
