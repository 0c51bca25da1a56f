import { createUnanswered } from "../../core/data/unanswered";
import { toastError } from "../../core/http/toastError";
import { forwardMessage } from "../messages/messageService";

interface Forwarding {
  messageIds: number[];
  contactId: number;
  signMessage: boolean;
}

interface Progress {
  /** Whom failures name: the dialog may be gone by then. */
  recipient: string;
  /** Hears which message is next. */
  onStep: (id: number) => void;
}

/** Channels mistake a quick succession of messages for unwanted mail. */
const pause = 900;

const unanswered = createUnanswered<string>();

let line: Promise<unknown> = Promise.resolve();

async function send({ messageIds, ...to }: Forwarding, { recipient, onStep }: Progress) {
  const failed: number[] = [];
  for (const messageId of new Set(messageIds)) {
    onStep(messageId);
    const copy = `${messageId} ${to.contactId}`;
    if (!(await unanswered.mayDo(copy))) {
      failed.push(messageId);
      continue;
    }
    try {
      await forwardMessage(messageId, to);
      await new Promise((resolve) => setTimeout(resolve, pause));
    } catch (failure) {
      unanswered.note(copy, failure);
      toastError(failure, true, { about: recipient });
      failed.push(messageId);
    }
  }
  return failed;
}

/**
 * Forwards messages one by one, each once, after whatever is being forwarded already. Resolves to those that could not
 * be sent.
 */
export function forwardMessages(forwarding: Forwarding, progress: Progress): Promise<number[]> {
  const sent = line.then(() => send(forwarding, progress));
  line = sent;
  return sent;
}
