/*
 * Turns the second step of signing in on and off for the signed-in user. Set-up only parks a new
 * secret in `pending`; enable moves it to the user once a code made from it arrives. An abandoned
 * set-up therefore leaves the account as it was.
 */
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { publicUser } from "../signin/publicUser";
import { isTotpCode, newTotpSecret } from "../signin/totp";

/** Secrets that were shown and not yet confirmed with a code, by user. */
const pending = new Map<number, string>();

const twoFactor: Resource = (app) => {
  app.get("/auth/2fa/status", async (request) => ({
    enabled: Boolean(signedIn(request).user.twoFactorSecret),
  }));

  // Every set-up makes the former secret worthless.
  app.post("/auth/2fa/setup", async (request) => {
    const { user } = signedIn(request);
    const secret = newTotpSecret();
    pending.set(user.id, secret);
    // The colon and the at sign are escaped too, so the label stays one piece of the address.
    const label = encodeURIComponent(`VeloraRare:${user.email}`);
    return { secret, otpauthUrl: `otpauth://totp/${label}?secret=${secret}&issuer=VeloraRare` };
  });

  app.post<{ Body: { code?: string } }>("/auth/2fa/enable", async (request) => {
    const { user } = signedIn(request);
    const secret = pending.get(user.id);
    // Without a set-up there is no secret, and the answer is the same as for a wrong code.
    if (!secret || !isTotpCode(secret, String(request.body.code))) refuse(400, "Codigo 2FA invalido.");
    // A confirmed secret leaves the map, so enabling again takes another set-up.
    pending.delete(user.id);
    Object.assign(user, { twoFactorSecret: secret, mustSetupTwoFactor: false });
    return { user: publicUser(user) };
  });

  app.post<{ Body: { password?: string; code?: string } }>("/auth/2fa/disable", async (request) => {
    const { user } = signedIn(request);
    const { password, code } = request.body;
    if (password !== user.password) refuse(400, "Senha atual incorreta.");
    if (!isTotpCode(user.twoFactorSecret ?? "", String(code))) refuse(400, "Codigo 2FA invalido.");
    user.twoFactorSecret = undefined;
    return { user: publicUser(user) };
  });
};

export default twoFactor;
