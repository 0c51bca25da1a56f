// @vitest-environment jsdom
import { beforeEach, expect, test } from "vitest";
import { can, hasPermission, isAdmin, isPlatformMasterCompany, isPlatformOwner } from "./roles";

// `isPlatformMasterCompany` also reads localStorage, so what one row stores would otherwise decide
// the next.
beforeEach(() => localStorage.clear());

// Every plain object inherits a "constructor", so that row fails unless `can` looks at own keys of
// the rules alone.
test.each([
  ["company_admin", "ticket-options:deleteTicket", true],
  ["supervisor", "tickets-manager:showall", true],
  ["supervisor", "ticket-options:deleteTicket", false],
  ["user", "dashboard:view", false],
  ["constructor", "dashboard:view", false],
  [undefined, "dashboard:view", false],
] as const)("%s may %s: %s", (profile, action, allowed) => {
  expect(can(profile, action)).toBe(allowed);
});

// Field and spelling both count: the role is compared in capitals, the profile in small letters.
test.each([
  [{ platformOwner: true }, true],
  [{ role: "PLATFORM_OWNER" }, true],
  [{ profile: "platform_owner" }, true],
  [{ role: "platform_owner" }, false],
  [{ profile: "platform_super_admin" }, false],
  [undefined, false],
])("%j runs the platform: %s", (user, owner) => {
  expect(isPlatformOwner(user)).toBe(owner);
});

// A stored type or name is read only where the record has none: Conecta with type "client" stays a
// client beside a stored "master". The stored `isPlatformMaster` flag counts whatever the record
// says. In the row with "client" and "platform", `type` is compared by itself before `companyType`
// hides it.
test.each<[company: object | undefined, stored: Record<string, string>, master: boolean]>([
  [{ isPlatformMaster: true }, {}, true],
  [{ companyType: "MASTER" }, {}, true],
  [{ type: "platform" }, {}, true],
  [{ companyType: "client", type: "platform" }, {}, true],
  [{ name: "Painel CALVERIN" }, {}, true],
  [{ name: "Conecta", companyType: "client" }, { companyType: "master", companyName: "Calverin" }, false],
  [{ name: "Conecta" }, { isPlatformMaster: "true" }, true],
  [undefined, { companyType: "Platform" }, true],
  [undefined, { companyName: "calverin" }, true],
  [undefined, {}, false],
])("the company %j, with %j stored, is the platform's own: %s", (company, stored, master) => {
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
  expect(isPlatformMasterCompany({ company })).toBe(master);
});

// A company_admin may do everything that `can` knows, yet doesn't count as an admin here.
test.each([
  [{ profile: "admin" }, true],
  [{ profile: "user", super: true }, true],
  [{ profile: "company_admin" }, false],
  [undefined, false],
])("%j has every right of the company: %s", (user, has) => {
  expect(isAdmin(user)).toBe(has);
});

// Only the list of given rights is looked at, so even an admin without a list gets false.
test("one of the asked rights is enough", () => {
  const user = { permissions: ["crm.view_own"] };
  expect(hasPermission(user, "company.view_all_crm", "crm.view_own")).toBe(true);
  expect(hasPermission(user, "crm.view")).toBe(false);
  expect(hasPermission({ profile: "admin" }, "crm.view_own")).toBe(false);
});
