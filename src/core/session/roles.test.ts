// @vitest-environment jsdom
import { beforeEach, expect, test } from "vitest";
import { can, isPlatformMasterCompany, isPlatformOwner } from "./roles";

beforeEach(() => localStorage.clear());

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
