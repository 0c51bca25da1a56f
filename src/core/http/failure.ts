import { type AxiosHeaders, isAxiosError, type RawAxiosHeaders } from "./axios";

/** The fields of a failed request that the rules for errors read. Any thrown thing may be looked at. */
interface Failure {
  message?: string;
  code?: string;
  name?: string;
  __skipToast?: boolean;
  /** Refused because its session has ended. */
  __sessionEnded?: boolean;
  config?: {
    __skipToast?: boolean;
    __repeatable?: boolean;
    __traceless?: boolean;
    __outward?: boolean;
    url?: string;
    method?: string;
    headers?: AxiosHeaders | RawAxiosHeaders;
  };
  response?: { status: number; data?: unknown };
}

export function asFailure(thrown: unknown): Failure {
  if (thrown === null || thrown === undefined) return {};
  return typeof thrown === "object" ? thrown : { message: String(thrown) };
}

/** What a gateway says of a back end that it couldn't reach, or not in time. */
const isGatewayStatus = (status: number | undefined) =>
  status !== undefined && status >= 502 && status <= 504;

/** A web server's own error page is no word of the back end, nor is the mere name of the status. */
const notItsWord =
  /^\s*(?:<|(?:internal server error|default backend - 404|(?:404 )?(?:page )?not found)\s*$)/i;

/** The back end's own word for what went wrong: the body's `error`, or a short plain body. */
export function backendKey(thrown: unknown): string | undefined {
  const data = asFailure(thrown).response?.data;
  if (typeof data === "string" && isGatewayStatus(failureStatus(thrown))) return undefined;
  const key =
    typeof data === "object" && data !== null && "error" in data ? (data as { error: unknown }).error : data;
  if (typeof key !== "string" || !key.trim() || notItsWord.test(key)) return undefined;
  return key;
}

/** What the back end says to people of a failure, from those addresses that word it themselves. */
export function backendMessage(thrown: unknown): string | undefined {
  const data = asFailure(thrown).response?.data as { message?: unknown } | undefined;
  return typeof data?.message === "string" && data.message ? data.message : undefined;
}

export function failureStatus(thrown: unknown): number | undefined {
  return asFailure(thrown).response?.status;
}

/**
 * The back end says itself that it has no such record, in a record of its own: some have an `error`, others only a
 * `message`. A gateway that answers so while the back end starts anew knows nothing of it, and speaks in pages or plain
 * words.
 */
export function isNotFound(thrown: unknown): boolean {
  const { status, data } = asFailure(thrown).response ?? {};
  return status === 404 && typeof data === "object" && data !== null;
}

export function isCancelled(thrown: unknown): boolean {
  // A text that a screen wants to show is no failed request, whatever it speaks of.
  if (typeof thrown === "string") return false;
  const { code, name, message } = asFailure(thrown);
  const text = message?.toLowerCase() ?? "";
  return (
    code === "ERR_CANCELED" ||
    name === "CanceledError" ||
    name === "AbortError" ||
    text === "canceled" ||
    text.includes("aborted") ||
    text.includes("cancelled")
  );
}

/** Screens read in the background too. Whatever sends something has somebody who waits for it. */
export const isReading = (thrown: unknown): boolean =>
  /^(?:get|head)$/i.test(asFailure(thrown).config?.method ?? "get");

/** Nobody answered, or only a gateway in front of the back end did. */
export function isUnreachable(thrown: unknown): boolean {
  if (!isAxiosError(thrown) || isCancelled(thrown)) return false;
  const status = thrown.response?.status;
  return status === undefined || isGatewayStatus(status);
}
