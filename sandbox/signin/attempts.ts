import { refuse } from "../refusal";

const allowed = 5;
const pauseMs = 60_000;
const failures = new Map<string, { count: number; last: number }>();

/** Ends the request when this account has been tried too often in the last minute. */
export function limitAttempts(account: string): void {
  const held = failures.get(account);
  if (held && Date.now() - held.last > pauseMs) failures.delete(account);
  else if (held && held.count >= allowed)
    refuse(429, "Muitas tentativas. Aguarde um minuto e tente de novo.");
}

export function noteFailedAttempt(account: string): void {
  failures.set(account, { count: (failures.get(account)?.count ?? 0) + 1, last: Date.now() });
}

export function forgetAttempts(account: string): void {
  failures.delete(account);
}
