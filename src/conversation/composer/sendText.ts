import { askAgain } from "../../core/data/unanswered";
import { cutText } from "../../core/format/cutText";
import { isUnsentRecording, setInputMessage, waitingMedias } from "./composer";
import { deliverText } from "./deliverText";
import { doubtfulIn } from "./drafts";
import { logSendFailure } from "./logSendFailure";
import { send } from "./outgoing";
import { type Sender, signed } from "./sender";
import { sendMedias } from "./sendMedias";
import { unanswered } from "./upload";

/** Sends what is in the field, which is free at once for what is written next. */
function sendText(sender: Sender): void {
  const { composer, replyingMessage, endReply } = sender;
  const text = composer.getState().inputMessage.trim();
  if (!text) return;
  const body = signed(sender, text);
  void send(sender, { text, quoted: replyingMessage }, async () => {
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
  });
  setInputMessage(composer, "");
  endReply();
}

/**
 * What the field holds may have arrived already; then its author decides whether it goes out once more. Where it went
 * along with one of these files, the file is what they are asked about.
 */
export function maySendText({ ticketId }: Sender, files: File[]): true | Promise<boolean> {
  const [text] = doubtfulIn(ticketId);
  return !text || files.some(unanswered.has) || askAgain(`“${cutText(text, 60)}”`);
}

/** What Enter does: the files that wait go out, with the text as their caption or before it, or the text alone. */
export async function sendWritten(sender: Sender, { captions }: { captions: boolean }): Promise<void> {
  const { composer } = sender;
  const files = waitingMedias(composer.getState());
  // A voice message has no caption.
  const captioned = captions && files.length > 0 && !files.some(isUnsentRecording);
  // Without a question the field is free before the next key.
  const allowed = maySendText(sender, captioned ? files : []);
  if (allowed !== true && !(await allowed)) return;
  if (files.length) void sendMedias(sender, { captioned });
  if (!captioned) sendText(sender);
}
