import { createUnanswered } from "../../core/data/unanswered";
import { toastError } from "../../core/http/toastError";
import { forwardMessage } from "../messages/messageService";

export interface Forwarding {
  messageIds: number[];
  contactId: number;
  signMessage: boolean;
}

/** Channels mistake a quick succession of messages for unwanted mail. */
const pause = 900;

const unanswered = createUnanswered<string>();

let line: Promise<unknown> = Promise.resolve();

async function send({ messageIds, ...recipient }: Forwarding, onStep: (id: number) => void) {
  const failed: number[] = [];
  for (const messageId of new Set(messageIds)) {
    onStep(messageId);
    const copy = `${messageId} ${recipient.contactId}`;
    if (!(await unanswered.mayDo(copy))) {
      failed.push(messageId);
      continue;
    }
    try {
      await forwardMessage(messageId, recipient);
      await new Promise((resolve) => setTimeout(resolve, pause));
    } catch (failure) {
      unanswered.note(copy, failure);
      toastError(failure);
      failed.push(messageId);
    }
  }
  return failed;
}

/**
 * Forwards messages one by one, each once, after whatever is being forwarded already. Tells which one is next,
 * and resolves to those that could not be sent.
 */
export function forwardMessages(forwarding: Forwarding, onStep: (id: number) => void): Promise<number[]> {
  const sent = line.then(() => send(forwarding, onStep));
  line = sent;
  return sent;
}
