// @vitest-environment jsdom
import { beforeEach, expect, test } from "vitest";
import type { User } from "../../core/session/user";
import { redirectOf } from "./guard";

// Keeps anything stored during one case from reaching the next.
beforeEach(() => localStorage.clear());

/**
 * The base of the other users: each spreads it and adds what its case is about. The cast lets it
 * hold just a few of the fields of User.
 */
const agent = { id: 1, profile: "user", company: { name: "Conecta", companyType: "client" } } as User;
const newcomer = { ...agent, mustSetupTwoFactor: true };
/**
 * A platform owner inside a company like the agent's counts as away, and may open just the
 * patterns on the guard's list.
 */
const operator = { ...agent, platformOwner: true };
/**
 * Still a platform owner, but in another company; that alone turns "/contacts" from a redirect
 * into a pass.
 */
const atHome = { ...operator, company: { name: "Painel Calverin" } };
/**
 * Owes a first access and is away at once, which shows that the first access is checked before the
 * operator's list.
 */
const newOperator = { ...operator, mustChangePassword: true };

// The third column is a declared pattern, not an address, and an undefined `to` means that the
// screen may be seen.
test.each<[who: string, user: User | null, pattern: string, isPrivate: boolean, to: string | undefined]>([
  ["a visitor", null, "/login", false, undefined],
  ["a visitor", null, "/tickets/:ticketId?", true, "/login"],
  ["a visitor", null, "*", true, "/login"],
  ["an agent", agent, "/login", false, "/"],
  ["an agent", agent, "/webchat/:token", false, "/"],
  ["an agent", agent, "/tickets/:ticketId?", true, undefined],
  ["an agent", agent, "*", true, undefined],
  ["a newcomer", newcomer, "/users", true, "/primeiro-acesso"],
  ["a newcomer", newcomer, "/primeiro-acesso", true, undefined],
  ["an operator away", operator, "/users", true, undefined],
  ["an operator away", operator, "/contacts", true, "/dashboard"],
  ["an operator away", operator, "*", true, "/dashboard"],
  ["an operator away", operator, "/primeiro-acesso", true, "/dashboard"],
  ["a new operator away", newOperator, "/primeiro-acesso", true, undefined],
  ["a new operator away", newOperator, "/dashboard", true, "/primeiro-acesso"],
  ["an operator at home", atHome, "/contacts", true, undefined],
])("the guard lets %s pass or sends them on (case %#)", (_, user, pattern, isPrivate, to) => {
  // A visitor gets an empty user, because the guard returns before it reads the user when `isAuth`
  // is false.
  const session = { isAuth: user !== null, user: user ?? ({} as User) };
  expect(redirectOf(session, pattern, isPrivate)).toBe(to);
});
