import { type Composer, joinTexts, type OutgoingText } from "./composer";
import { logSendFailure } from "./logSendFailure";
import { postText } from "./messageService";
import { type Sender, signed, tellFailure } from "./sender";

/** What did not leave goes back into the field, above whatever has been typed since. */
function giveBack({ composer, changeReply }: Sender, { quotedMsg }: OutgoingText): void {
  composer.setState(({ outgoing, inputMessage }) => ({
    outgoing: [],
    inputMessage: joinTexts([...outgoing.map(({ text }) => text), inputMessage]),
  }));
  changeReply((held) => held ?? quotedMsg);
}

async function sendOutgoing(sender: Sender): Promise<void> {
  const { composer, ticketId } = sender;
  for (;;) {
    const [next] = composer.getState().outgoing;
    if (!next) return;
    try {
      await postText(ticketId, next.body, next.quotedMsg);
      composer.setState(({ outgoing }) => ({ outgoing: outgoing.slice(1) }));
    } catch (failure) {
      const { body, quotedMsg } = next;
      logSendFailure(sender, failure, {
        operation: "send_text",
        bodyLength: body.length,
        hasQuotedMessage: quotedMsg !== null,
      });
      giveBack(sender, next);
      tellFailure(sender, failure);
    }
  }
}

const running = new WeakMap<Composer, Promise<void>>();

/** Until nothing that was written before is on its way any more. */
export const textsSent = async (composer: Composer): Promise<void> => running.get(composer);

/**
 * Sends what is in the field, which is free for the next text at once: people write on while a slow line takes
 * its time. Texts arrive in the order in which they were sent.
 */
export function sendText(sender: Sender): Promise<void> {
  const { composer, replyingMessage: quotedMsg, changeReply } = sender;
  const { inputMessage, outgoing } = composer.getState();
  const text = inputMessage.trim();
  if (text) {
    const next = { text: inputMessage, body: signed(sender, text), quotedMsg };
    composer.setState({ inputMessage: "", outgoing: [...outgoing, next] });
    changeReply(() => null);
    if (!outgoing.length) running.set(composer, sendOutgoing(sender));
  }
  return textsSent(composer);
}
