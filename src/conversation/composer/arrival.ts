import { isUnreachable } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import type { Message } from "../messages/message";
import { listMessages } from "../messages/messageService";
import { openMessages } from "../messages/openMessages";
import { wait } from "./wait";

/** Tells an own message from those with the same words that were there before it. It outlasts the page. */
export interface Trace {
  body: string;
  /** What was known when it was sent; nothing while the conversation hadn't been read. */
  before?: { same: number[]; newest: number };
  /** How many went out with these words since then, and come before it. */
  ahead?: number;
}

/** "unclear": a message with these words stands there, and may be an older one. */
export type Arrival = "arrived" | "missing" | "unclear";

const pause = 1500;
/** A message needs a moment until it stands in the conversation, on slow channels several. */
const looks = 3;

const withSameWords = ({ body }: Trace, messages: Message[]) =>
  // A form, with which captions go out, has line breaks of its own.
  messages.filter(
    (message) => message.fromMe && String(message.body).replaceAll("\r\n", "\n").trim() === body.trim(),
  );

const seen = (trace: Trace, messages: Message[]): Trace["before"] => ({
  same: withSameWords(trace, messages).map(({ id }) => id),
  newest: Date.parse(messages.at(-1)?.createdAt ?? "") || 0,
});

/** What arrived a moment ago. The open conversation may show it only later, when the same words go out once more. */
const lately = new Map<string, Trace>();
const keyOf = (ticketId: number, { body }: Trace) => `${ticketId} ${body}`;
const moment = 60_000;

export function noteArrived(ticketId: number, trace: Trace): void {
  const key = keyOf(ticketId, trace);
  lately.set(key, trace);
  setTimeout(() => lately.get(key) === trace && lately.delete(key), moment);
}

/** To be taken before the message is sent. */
export function traceOf(ticketId: number, body: string): Trace {
  const messages = openMessages.getState()[ticketId]?.messages;
  const trace: Trace = { body };
  if (!messages) return trace;
  const former = lately.get(keyOf(ticketId, trace));
  const found = former ? findTrace(former, messages) : "arrived";
  if (found === "missing") return { ...former, body, ahead: (former?.ahead ?? 0) + 1 };
  return found === "arrived" ? { body, before: seen(trace, messages) } : trace;
}

export function findTrace(trace: Trace, messages: Message[]): Arrival {
  const same = withSameWords(trace, messages);
  const { before, ahead = 0 } = trace;
  if (!before) {
    if (same.length) return "unclear";
    // What comes with these words from here on is the message.
    trace.before = seen(trace, messages);
    return "missing";
  }
  // Older ones may be read only later.
  const isNew = ({ id, createdAt }: Message) =>
    !before.same.includes(id) && Date.parse(createdAt) >= before.newest;
  return same.filter(isNew).length > ahead ? "arrived" : "missing";
}

/** Asks the back end, for as long as it takes to reach it. */
export async function lookFor(trace: Trace, ticketId: number, signal: AbortSignal): Promise<Arrival> {
  for (let looked = 0, told = false; looked < looks; ) {
    if (looked || told) await wait(pause, signal);
    try {
      const { messages } = await listMessages(ticketId, { pageNumber: 1 }, signal);
      const found = findTrace(trace, messages);
      if (found !== "missing") return found;
      looked++;
    } catch (failure) {
      if (!isUnreachable(failure)) return "unclear";
      if (!told) toastError(failure);
      told = true;
    }
  }
  return "missing";
}
