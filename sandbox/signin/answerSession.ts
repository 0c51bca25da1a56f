/*
 * Signs a person in with two tokens of the same make: one for seven days in the `jrt` cookie,
 * which scripts can't read, and one for fifteen minutes in the answer's body. `readCookie` gives
 * the claims of the first while it is good, and `dropCookie` ends it in the browser.
 */
import type { FastifyReply, FastifyRequest } from "fastify";
import { makeToken, readToken } from "../tokens";
import type { Person } from "../world/company";
import { publicUser } from "./publicUser";

const cookieSeconds = 7 * 24 * 60 * 60;
const tokenSeconds = 15 * 60;

export function answerSession(reply: FastifyReply, user: Person) {
  const { id, companyId } = user;
  const cookie = makeToken(id, companyId, cookieSeconds);
  reply.header("Set-Cookie", `jrt=${cookie}; Path=/; HttpOnly; SameSite=Lax; Max-Age=${cookieSeconds}`);
  return { token: makeToken(id, companyId, tokenSeconds), user: publicUser(user) };
}

export function readCookie(request: FastifyRequest) {
  return readToken(/(?:^|;\s*)jrt=([^;]+)/.exec(request.headers.cookie ?? "")?.[1]);
}

export function dropCookie(reply: FastifyReply): void {
  // Name and path must match those of `answerSession`, or the browser keeps the old cookie.
  reply.header("Set-Cookie", "jrt=; Path=/; HttpOnly; SameSite=Lax; Max-Age=0");
}
