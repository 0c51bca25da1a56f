/*
 * Signs people in, renews their sessions and signs them out, with sandbox routes for changing
 * people and companies under test. A sign-in passes the attempt limit, the password, the reasons
 * for keeping somebody out and the second factor, in that order, and stops at the first that
 * fails. Renewal repeats the check for those reasons, so a change made through the sandbox routes
 * takes effect on sessions that already exist.
 */
import { announce } from "../realtime";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { answerSession, dropCookie, readCookie } from "../signin/answerSession";
import { forgetAttempts, limitAttempts, noteFailedAttempt } from "../signin/attempts";
import { publicUser } from "../signin/publicUser";
import { isTotpCode } from "../signin/totp";
import type { Company, Person } from "../world/company";
import { findPerson, world } from "../world/world";

/** Why somebody with the right password is kept out all the same. */
function refusalOf(company: Company, user: Person): string | undefined {
  if (company.blocked) return "ERR_COMPANY_ACCESS_BLOCKED";
  // Only an explicit false keeps somebody out; a person without this field counts as confirmed.
  if (user.emailConfirmed === false) return "ERR_EMAIL_NOT_CONFIRMED";
  return user.centralRefusal;
}

const auth: Resource = (app) => {
  app.post<{ Body: { email?: string; password?: string; twoFactorCode?: string } }>(
    "/auth/login",
    async ({ body }, reply) => {
      // Spellings that differ in case or outer spaces count as one account for the attempt limit.
      // The lookup compares exactly, so stored addresses have to be in lower case to match.
      const account = String(body.email).trim().toLowerCase();
      // Comes before the lookup, so attempts on unknown accounts are limited too.
      limitAttempts(account);
      const found = findPerson(({ email }) => email === account);
      // An unknown account and a wrong password get the same answer, so it doesn't reveal which
      // addresses exist.
      if (!found || found.user.password !== body.password) {
        noteFailedAttempt(account);
        return refuse(401, "ERR_INVALID_CREDENTIALS");
      }
      const { company, user } = found;
      // Checked only after the password, so a stranger doesn't learn that an account is blocked.
      // This refusal isn't noted as a failed attempt.
      const refusal = refusalOf(company, user);
      if (refusal) return refuse(401, refusal);
      if (user.twoFactorSecret) {
        // Not a failure: the client is expected to send the sign-in again with the code. Earlier
        // failed attempts stay counted until that succeeds.
        if (!body.twoFactorCode) return { requiresTwoFactor: true };
        if (!isTotpCode(user.twoFactorSecret, body.twoFactorCode)) {
          noteFailedAttempt(account);
          return refuse(401, "Codigo 2FA invalido.");
        }
      }
      // Reached only once every check has passed, so a right password with a wrong code doesn't
      // reset the count.
      forgetAttempts(account);
      // Before the answer, so that it reaches only the sessions that this person already has.
      announce(company, "auth", { user: { id: user.id } }, { to: [user.id] });
      return answerSession(reply, user);
    },
  );

  app.post("/auth/refresh_token", async (request, reply) => {
    const claims = readCookie(request);
    const found = claims && findPerson(({ id }) => id === claims.userId);
    // Somebody blocked since signing in is refused here, with the same answer as a missing cookie.
    if (!found || refusalOf(found.company, found.user)) return refuse(401, "ERR_SESSION_EXPIRED");
    return answerSession(reply, found.user);
  });

  app.get("/auth/me", async (request) => publicUser(signedIn(request).user));

  app.delete("/auth/logout", async (_request, reply) => {
    dropCookie(reply);
    return {};
  });

  /** A session without a sign-in: it ends none of the person's others. */
  app.post<{ Body: { email: string } }>("/sandbox/session", async ({ body }, reply) => {
    const found = findPerson(({ email }) => email === body.email) ?? refuse(404, "ERR_NO_USER_FOUND");
    return answerSession(reply, found.user);
  });

  /** Changes anything about a person, as somebody at the platform could: flags, rights, what keeps them out. */
  app.post<{ Params: { id: string }; Body: Partial<Person> }>("/sandbox/people/:id", async (request) => {
    const found =
      findPerson(({ id }) => id === Number(request.params.id)) ?? refuse(404, "ERR_NO_USER_FOUND");
    return publicUser(Object.assign(found.user, request.body));
  });

  app.post<{ Params: { id: string }; Body: { blocked: boolean } }>(
    "/sandbox/companies/:id/access",
    async (request) => {
      const company = world.companies.find(({ id }) => id === Number(request.params.id));
      // An unknown company is passed over, and the answer is the same.
      if (company) company.blocked = request.body.blocked;
      return {};
    },
  );
};

export default auth;
