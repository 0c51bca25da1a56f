import type { FastifyReply, FastifyRequest } from "fastify";
import type { User } from "../../src/core/session/user";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { makeToken, readToken } from "../tokens";
import type { Person } from "../world/company";
import { findPerson } from "../world/world";

const tokenSeconds = 15 * 60;
const sessionSeconds = 7 * 24 * 60 * 60;

export function publicUser({
  password: _p,
  twoFactorSecret: _s,
  hint: _h,
  emailConfirmed: _e,
  ...user
}: Person): User {
  return user;
}

function answerSession(reply: FastifyReply, user: Person) {
  const cookie = makeToken(user.id, user.companyId, sessionSeconds);
  reply.header("Set-Cookie", `jrt=${cookie}; Path=/; HttpOnly; SameSite=Lax; Max-Age=${sessionSeconds}`);
  return { token: makeToken(user.id, user.companyId, tokenSeconds), user: publicUser(user) };
}

const cookieOf = (request: FastifyRequest) => /(?:^|;\s*)jrt=([^;]+)/.exec(request.headers.cookie ?? "")?.[1];

const auth: Resource = (app) => {
  app.post<{ Body: { email?: string; password?: string; twoFactorCode?: string } }>(
    "/auth/login",
    async ({ body }, reply) => {
      const found = findPerson(({ email }) => email === body.email?.trim().toLowerCase());
      if (!found || found.user.password !== body.password) return refuse(401, "ERR_INVALID_CREDENTIALS");
      return answerSession(reply, found.user);
    },
  );

  app.post("/auth/refresh_token", async (request, reply) => {
    const claims = readToken(cookieOf(request));
    const found = claims && findPerson(({ id }) => id === claims.userId);
    return found ? answerSession(reply, found.user) : refuse(401, "ERR_SESSION_EXPIRED");
  });

  app.get("/auth/me", async (request) => publicUser(signedIn(request).user));

  app.delete("/auth/logout", async (_request, reply) => {
    reply.header("Set-Cookie", "jrt=; Path=/; HttpOnly; SameSite=Lax; Max-Age=0");
    return {};
  });
};

export default auth;
