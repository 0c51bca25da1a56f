/*
 * Lets somebody who forgot their password set a new one with a code sent by mail. The first route
 * stores the code in recoveryCodes and the second compares and uses it up, with failed tries
 * counted per address. A further route issues invitations for a given address.
 */
import { randomInt } from "node:crypto";
import { sendMail } from "../outbox";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { forgetAttempts, limitAttempts, noteFailedAttempt } from "../signin/attempts";
import { invite, recoveryCodes } from "../signin/invite";
import { findPerson } from "../world/world";

const passwordRecovery: Resource = (app) => {
  app.post<{ Body: { email?: string } }>("/forgetpassword", async ({ body }) => {
    const address = String(body.email).trim().toLowerCase();
    // The answer doesn't tell whether the address has an account.
    if (findPerson(({ email }) => email === address)) {
      // Padding keeps the leading zeros, so 4217 becomes "004217".
      const code = String(randomInt(1_000_000)).padStart(6, "0");
      // A new request replaces the former code, so only the latest one works.
      recoveryCodes.set(address, code);
      sendMail({ to: address, subject: "Seu código para redefinir a senha", code });
    }
    return {};
  });

  app.post<{ Body: { email?: string; token?: string; password?: string } }>(
    "/resetpasswords",
    async ({ body }) => {
      const address = String(body.email).trim().toLowerCase();
      const account = `recovery ${address}`;
      limitAttempts(account);
      const found = findPerson(({ email }) => email === address);
      // The test for a missing token is needed: without a stored code, undefined would equal
      // undefined and pass. An unknown address gets the same answer as a wrong code.
      if (!found || !body.token || recoveryCodes.get(address) !== body.token) {
        noteFailedAttempt(account);
        return refuse(400, "Codigo invalido ou expirado.");
      }
      forgetAttempts(account);
      // The code works once; it is removed as soon as it has been accepted.
      recoveryCodes.delete(address);
      // Whoever read the code has shown that the address is theirs.
      Object.assign(found.user, { password: body.password, emailConfirmed: true, mustChangePassword: false });
      return {};
    },
  );

  app.post<{ Body: { email: string } }>("/sandbox/invitations", async ({ body }) => {
    invite(body.email);
    return {};
  });
};

export default passwordRecovery;
