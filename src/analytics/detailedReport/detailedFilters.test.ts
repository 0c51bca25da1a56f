/*
 * Checks who may ask for whose conversations, and the exact query that the filters turn into. User
 * 7 plays the different profiles, and 9 stands for somebody else.
 */
import { afterEach, expect, test, vi } from "vitest";
import { applyUsersFilterRule, detailedQuery, firstFilters } from "./detailedFilters";

// Fake timers are global, so they are undone even when a test fails halfway.
afterEach(() => void vi.useRealTimers());

// A manager's own id is shown but not asked for, as the rule leaves userIds untouched there.
test.each<[profile: string, chosen: number[], asked: number[], shown: number[], refused: boolean]>([
  ["supervisor", [7, 9], [7, 9], [7, 9], false],
  ["supervisor", [], [], [], false],
  ["user", [7, 9], [7], [7], true],
  ["user", [], [7], [7], false],
  ["company_manager", [7], [], [7], false],
  ["company_manager", [9], [], [], true],
])("%s who chooses %j asks for %j", (profile, chosen, userIds, chosenUsers, refused) => {
  const user = { id: 7, profile };
  const { refused: told = false, ...filter } = applyUsersFilterRule(user, chosen, firstFilters(user));
  expect([filter, told]).toEqual([{ userIds, chosenUsers }, refused]);
});

test("an agent asks for this month's own conversations, whatever the filter holds", () => {
  // Month 4 is May. So late in the evening the UTC date can already be the 21st, yet dateTo must
  // be the local day.
  vi.useFakeTimers({ now: new Date(2024, 4, 20, 23, 30) });
  const user = { id: 7, profile: "user" };
  const filters = { ...firstFilters(user), userIds: [9], statuses: ["group"] };
  expect(detailedQuery(user, filters, { page: 3, pageSize: 10 })).toEqual({
    searchParam: "",
    ticketId: "",
    contactId: "",
    whatsappId: "[]",
    users: "[7]",
    queueIds: "[]",
    status: '["group"]',
    dateFrom: "2024-05-01",
    dateTo: "2024-05-20",
    page: 3,
    pageSize: 10,
  });
});
