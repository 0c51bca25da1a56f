import { traceless } from "../../core/http/api";
import { isUnreachable } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import type { Message } from "../messages/message";
import { listMessages, postText } from "../messages/messageService";
import { beginSending, openMessages } from "../messages/openMessages";
import type { Composer } from "./composer";
import { wait } from "./wait";

/** The answer to a message follows its event; after so long it was lost. */
const answerTime = 3000;
const pause = 1500;
/** A message may need a moment until it stands in the conversation. */
const looks = 2;

/** Tells an own message with this text from those that were there before, also from older ones that are read later. */
function newOwnText(ticketId: number, text: string) {
  const before = openMessages.getState()[ticketId]?.messages;
  const known = new Set(before?.map(({ id }) => id));
  const newest = Date.parse(before?.at(-1)?.createdAt ?? "") || 0;
  const isNew = ({ id, fromMe, body, createdAt }: Message) =>
    fromMe && !known.has(id) && String(body).trim() === text.trim() && Date.parse(createdAt) >= newest;
  // Without having seen the conversation nobody can tell.
  return (messages: Message[] = []) => before !== undefined && messages.some(isNew);
}

type Arrived = ReturnType<typeof newOwnText>;

/** Resolves when the message stands in the open conversation and its answer is overdue. */
function seen(ticketId: number, arrived: Arrived, signal: AbortSignal): Promise<void> {
  return new Promise((done) => {
    const unfollow = openMessages.subscribe((open) => {
      if (!arrived(open[ticketId]?.messages)) return;
      unfollow();
      setTimeout(done, answerTime);
    });
    signal.addEventListener("abort", unfollow);
  });
}

/** Asks the back end, for as long as it takes to reach it. */
async function look(ticketId: number, arrived: Arrived, signal: AbortSignal): Promise<boolean> {
  for (let looked = 0, told = false; looked < looks; ) {
    if (looked || told) await wait(pause, signal);
    try {
      const { messages } = await listMessages(ticketId, { pageNumber: 1 }, signal);
      if (arrived(messages)) return true;
      looked++;
    } catch (failure) {
      if (!isUnreachable(failure)) return false;
      if (!told) toastError(failure);
      told = true;
    }
  }
  return false;
}

/**
 * Sends a text. When no answer comes, the conversation tells whether it arrived: only a text that did not can be sent
 * again.
 */
export async function deliverText(composer: Composer, text: string, quoted: Message | null): Promise<void> {
  const { ticketId } = composer.getState();
  const arrived = newOwnText(ticketId, text);
  const noteSent = beginSending(ticketId);
  const offline = !navigator.onLine;
  const over = new AbortController();
  const shown = seen(ticketId, arrived, over.signal);
  try {
    await Promise.race([postText(ticketId, text, quoted, traceless), shown]);
  } catch (failure) {
    if (offline || !isUnreachable(failure)) throw failure;
    composer.setState({ checking: true });
    if (!(await Promise.race([look(ticketId, arrived, over.signal), shown.then(() => true)]))) throw failure;
  } finally {
    over.abort();
    composer.setState({ checking: false });
  }
  noteSent();
}
