import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { registerUse } from "../../administration/quickMessages/useQuickMessages";
import { postFiles } from "../messages/messageService";
import { setInputMessage } from "./composer";
import { deliverText } from "./deliverText";
import { occupy } from "./occupy";
import { applyQuickReplyVariables } from "./quickReplyVariables";
import { downloadReplyFile } from "./replyFile";
import { type Sender, signed } from "./sender";

/** Sends a ready message as it stands, with its file when it has one. */
export async function sendQuickReply(sender: Sender, reply: QuickMessage): Promise<void> {
  const { composer, ticketId, replyingMessage } = sender;
  const { mediaPath } = reply;
  const text = signed(sender, applyQuickReplyVariables(reply.message, sender));
  const { inputMessage } = composer.getState();
  const isSearch = inputMessage.startsWith("/");
  const send = async () => {
    // The search has done its work, and must not be sent by whoever writes on. Anything else is still to be sent.
    if (isSearch) setInputMessage(composer, "");
    if (!mediaPath) return deliverText(composer, text, replyingMessage);
    await postFiles(ticketId, [
      ["medias", await downloadReplyFile(mediaPath)],
      ["body", text],
      ["fromMe", "true"],
    ]);
  };
  if (await occupy(sender, send, "replying")) await registerUse(reply);
  else if (isSearch && !composer.getState().inputMessage) setInputMessage(composer, inputMessage);
}
