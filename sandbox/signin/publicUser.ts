import type { User } from "../../src/core/session/user";
import type { Person } from "../world/company";

/** The record as the back end shows it: without what only it may know. */
export function publicUser({
  password: _password,
  twoFactorSecret: _secret,
  centralRefusal: _refusal,
  emailConfirmed: _confirmed,
  hint: _hint,
  ...user
}: Person): User {
  return user;
}
