/*
 * Gathers the backend calls for registration, confirmation, password recovery and first access.
 * Each request goes through one of two clients, api or openApi, and most are piped through body
 * before they reach the caller; the two recovery calls return the client's result directly.
 */
import { api, body, openApi, repeatable } from "../../core/http/api";
import { backendBaseUrl } from "../../core/http/backendUrl";
import type { User } from "../../core/session/user";

interface Registration {
  name: string;
  email: string;
  document: string;
  phone: string;
  password: string;
  confirmPassword: string;
}

/**
 * All fields are optional, so a caller has to decide what a missing one means.
 */
export interface RegistrationAnswer {
  email?: string;
  confirmationEmailSent?: boolean;
  confirmationEmailPending?: boolean;
}

export const readRegisterLinkSetting = (signal: AbortSignal) =>
  api.get<{ value: string }>("/settings/public/viewregister", { signal }).then(body);

/**
 * enabled is typed unknown, which forces the caller to check its value before using it.
 */
export const readCentralSignOnStatus = (signal: AbortSignal) =>
  openApi.get<{ enabled?: unknown }>("/auth/central-sso/status", { signal }).then(body);

/**
 * Only builds the address and sends nothing. The leading slash makes the path start at the host's
 * root, so a path within backendBaseUrl would be dropped; searchParams encodes the slash of the
 * return path as %2F.
 */
export function centralSignOnAddress(): string {
  const address = new URL("/auth/central-sso/start", backendBaseUrl);
  address.searchParams.set("return_path", "/dashboard");
  return address.href;
}

export const register = (form: Registration) =>
  openApi.post<RegistrationAnswer>("/auth/register", form).then(body);

export const resendConfirmation = (email: string) =>
  openApi.post<{ message?: string }>("/auth/resend-confirmation", { email }).then(body);

export const confirmEmail = (token: string, signal: AbortSignal) =>
  openApi.get<{ message?: string }>("/auth/confirm-email", { params: { token }, signal }).then(body);

/** Asks for a code by e-mail. Whoever recovers a password has no session to send along. */
export const requestRecoveryCode = (email: string) => openApi.post("/forgetpassword", { email });

export const resetPassword = (form: { email: string; token: string; password: string }) =>
  openApi.post("/resetpasswords", form);

/**
 * The answer may come without a user, so the caller cannot count on getting the updated one from
 * it.
 */
export const saveFirstPassword = (password: string) =>
  api.post<{ user?: User }>("/auth/first-access/password", { password }, repeatable).then(body);
