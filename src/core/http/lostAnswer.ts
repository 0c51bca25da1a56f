import { useQuestion } from "../kit/page/questions";
import { AxiosHeaders } from "./axios";
import { asFailure, backendKey, isUnreachable } from "./failure";

/**
 * Whether the failed request may have been carried out although nobody said so, and would do its work twice when it
 * is sent again. Outside the signed-in frame, where nobody can be asked, it never counts as such.
 */
export function isAnswerLost(thrown: unknown): boolean {
  if (!useQuestion.getState().canAsk || !isUnreachable(thrown) || backendKey(thrown)) return false;
  const { method = "get", headers, __repeatable } = asFailure(thrown).config ?? {};
  if (AxiosHeaders.from(headers).has("Idempotency-Key")) return false;
  return !(__repeatable ?? !/^(?:post|delete)$/i.test(method));
}
