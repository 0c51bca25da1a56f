import { useQuestion } from "../kit/page/questions";
import { AxiosHeaders } from "./axios";
import { asFailure, backendKey, isReading, isUnreachable } from "./failure";
import { forgetReadings } from "./shareReading";

/**
 * Whether the failed request may have changed something although nobody said so. Outside the signed-in frame, where
 * nothing is looked up afterwards and nobody can be asked, it never counts as such.
 */
export function mayBeDone(thrown: unknown): boolean {
  if (!useQuestion.getState().canAsk || !isUnreachable(thrown) || backendKey(thrown)) return false;
  return !isReading(thrown) && !asFailure(thrown).config?.__traceless;
}

/** What the HTTP client calls an answer that didn't come in time. */
const tooLate = ["ECONNABORTED", "ETIMEDOUT"];

/** Whether people have to be told so. Where trying again does no harm, a cut line speaks for itself. */
export function isUnsure(thrown: unknown): boolean {
  const { code = "", response } = asFailure(thrown);
  return isAnswerLost(thrown) || (mayBeDone(thrown) && (response !== undefined || tooLate.includes(code)));
}

/** Whether it would also do its work twice when it is sent again. */
export function isAnswerLost(thrown: unknown): boolean {
  if (!mayBeDone(thrown)) return false;
  const { method = "get", headers, __repeatable } = asFailure(thrown).config ?? {};
  if (AxiosHeaders.from(headers).has("Idempotency-Key")) return false;
  return !(__repeatable ?? !/^(?:post|delete)$/i.test(method));
}

const readers = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Has `reread` called after every change that got no answer, until what it answers is called. */
export function followLostAnswers(reread: () => void): () => void {
  readers.add(reread);
  return () => void readers.delete(reread);
}

/**
 * Has everything on the screen read again if this failure leaves open what the back end holds by now: people look
 * there before they repeat it. It begins once the screen has taken back what it showed too early.
 */
export function rereadIfLost(thrown: unknown): void {
  if (!mayBeDone(thrown)) return;
  clearTimeout(timer);
  timer = setTimeout(() => {
    forgetReadings();
    for (const reread of [...readers]) reread();
  });
}
