import { api, body, repeatable, traceless } from "../../core/http/api";
import type { User } from "../../core/session/user";

/** What an authenticator has to know: as text, and as the address that a QR code carries. */
export interface TwoFactorSetup {
  secret: string;
  otpauthUrl: string;
}

export const readTwoFactor = (signal: AbortSignal) =>
  api.get<{ enabled?: boolean }>("/auth/2fa/status", { signal }).then(({ data }) => Boolean(data.enabled));

export const setUpTwoFactor = () =>
  api.post<TwoFactorSetup>("/auth/2fa/setup", undefined, traceless).then(body);

export const enableTwoFactor = (code: string) =>
  api.post<{ user?: User }>("/auth/2fa/enable", { code }, repeatable).then(body);

export const disableTwoFactor = (password: string, code: string) =>
  api.post("/auth/2fa/disable", { password, code }, repeatable);
