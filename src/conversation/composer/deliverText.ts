import { traceless } from "../../core/http/api";
import { AxiosError } from "../../core/http/axios";
import { isUnreachable } from "../../core/http/failure";
import type { Message } from "../messages/message";
import { postText } from "../messages/messageService";
import { beginSending, openMessages } from "../messages/openMessages";
import { findTrace, lookFor, noteArrived, type Trace, traceOf } from "./arrival";
import type { Composer } from "./composer";

/** The answer to a message follows its event; after so long it was lost. */
const answerTime = 3000;

/** Resolves when the message stands in the open conversation and its answer is overdue. */
function shownLong(ticketId: number, trace: Trace, signal: AbortSignal): Promise<"arrived"> {
  return new Promise((done) => {
    const unfollow = openMessages.subscribe((open) => {
      const messages = open[ticketId]?.messages;
      if (!messages || findTrace(trace, messages) !== "arrived") return;
      unfollow();
      setTimeout(done, answerTime, "arrived");
    });
    signal.addEventListener("abort", unfollow);
  });
}

/** The failure as that of a call that may have done its work. */
function asUnsure(failure: unknown): AxiosError {
  const { message, code, config, request, response } = failure as AxiosError;
  const unsure = config && { ...config, __traceless: false, __repeatable: false };
  return new AxiosError(message, code, unsure, request, response);
}

/**
 * Sends a text. When no answer comes, the conversation tells whether it arrived: only a text that did not can be sent
 * again without a question.
 */
export async function deliverText(composer: Composer, text: string, quoted: Message | null): Promise<void> {
  const { ticketId } = composer.getState();
  const trace = traceOf(ticketId, text);
  const noteSent = beginSending(ticketId);
  const offline = !navigator.onLine;
  const over = new AbortController();
  const shown = shownLong(ticketId, trace, over.signal);
  composer.setState({ trace });
  try {
    await Promise.race([postText(ticketId, text, quoted, traceless), shown]);
  } catch (failure) {
    if (offline || !isUnreachable(failure)) throw failure;
    composer.setState({ checking: true });
    const found = await Promise.race([lookFor(trace, ticketId, over.signal), shown]);
    if (found === "unclear") throw asUnsure(failure);
    if (found === "missing") throw failure;
  } finally {
    over.abort();
    composer.setState({ checking: false });
  }
  noteArrived(ticketId, trace);
  noteSent();
}
