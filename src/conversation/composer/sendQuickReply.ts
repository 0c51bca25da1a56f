import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { registerUse } from "../../administration/quickMessages/useQuickMessages";
import { onePress } from "../../core/browser/onePress";
import { postFiles } from "../messages/messageService";
import { type Composer, setInputMessage } from "./composer";
import { deliverText } from "./deliverText";
import { occupy } from "./occupy";
import { applyQuickReplyVariables } from "./quickReplyVariables";
import { downloadReplyFile } from "./replyFile";
import { type Sender, signed } from "./sender";
import { sendOnce } from "./upload";

/** The ready messages that each conversation has on their way. */
const lines = new WeakMap<Composer, Map<QuickMessage["id"], Promise<void>>>();

function lineOf(composer: Composer): Map<QuickMessage["id"], Promise<void>> {
  const line = lines.get(composer) ?? new Map();
  lines.set(composer, line);
  return line;
}

/**
 * Sends a ready message as it stands, with its file when it has one, after those that were pressed before. The same one
 * does nothing while it is on its way.
 */
export async function sendQuickReply(sender: Sender, reply: QuickMessage): Promise<void> {
  const { composer, ticketId, replyingMessage } = sender;
  const { id, mediaPath } = reply;
  const line = lineOf(composer);
  if (line.has(id)) return;
  onePress();
  const text = signed(sender, applyQuickReplyVariables(reply.message, sender));
  const { inputMessage } = composer.getState();
  // The search has done its work, and must not be sent by whoever writes on. Anything else is still to be sent.
  const isSearch = inputMessage.startsWith("/");
  if (isSearch) setInputMessage(composer, "");
  const send = async () => {
    if (!mediaPath) return deliverText(composer, text, replyingMessage);
    await sendOnce(`${ticketId} ${mediaPath}`, async () =>
      postFiles(ticketId, [
        ["medias", await downloadReplyFile(mediaPath)],
        ["body", text],
        ["fromMe", "true"],
      ]),
    );
  };
  const former = [...line.values()].at(-1);
  const sent = (async () => {
    await former;
    if (await occupy(sender, send, "replying")) void registerUse(reply);
    else if (isSearch && !composer.getState().inputMessage) setInputMessage(composer, inputMessage);
    line.delete(id);
  })();
  line.set(id, sent);
  await sent;
}
