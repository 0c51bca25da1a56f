import { takeSent } from "./composer";
import { deliverText } from "./deliverText";
import { logSendFailure } from "./logSendFailure";
import { occupy } from "./occupy";
import { type Sender, signed } from "./sender";

/** Sends what is in the field, where it stays until it is through. */
export async function sendText(sender: Sender): Promise<boolean> {
  const { composer, replyingMessage, endReply } = sender;
  const { inputMessage } = composer.getState();
  const text = inputMessage.trim();
  if (!text) return false;
  const body = signed(sender, text);
  return occupy(sender, async () => {
    try {
      await deliverText(composer, body, replyingMessage);
    } catch (failure) {
      logSendFailure(sender, failure, {
        operation: "send_text",
        bodyLength: body.length,
        hasQuotedMessage: replyingMessage !== null,
      });
      throw failure;
    }
    takeSent(composer, inputMessage);
    endReply();
  });
}
