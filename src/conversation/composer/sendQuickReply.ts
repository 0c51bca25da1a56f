import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { registerUse } from "../../administration/quickMessages/useQuickMessages";
import { postFiles } from "../messages/messageService";
import { setInputMessage } from "./composer";
import { deliverText } from "./deliverText";
import { send } from "./outgoing";
import { applyQuickReplyVariables } from "./quickReplyVariables";
import { downloadReplyFile } from "./replyFile";
import { type Sender, signed } from "./sender";
import { sendOnce } from "./upload";

/** Sends a ready message as it stands, with its file when it has one. The same one does nothing while it is on its way. */
export async function sendQuickReply(sender: Sender, reply: QuickMessage): Promise<void> {
  const { composer, ticketId, replyingMessage } = sender;
  const { mediaPath } = reply;
  const { outgoing, inputMessage } = composer.getState();
  if (outgoing.some((one) => one.reply?.id === reply.id)) return;
  const message = applyQuickReplyVariables(reply.message, sender);
  const body = signed(sender, message);
  const sent = send(sender, { text: mediaPath ? "" : message, reply }, async () => {
    if (!mediaPath) return deliverText(composer, body, replyingMessage);
    await sendOnce(
      `${ticketId} ${mediaPath}`,
      async () =>
        postFiles(ticketId, [
          ["medias", await downloadReplyFile(mediaPath)],
          ["body", body],
          ["fromMe", "true"],
        ]),
      `“${reply.shortcode}”`,
    );
  });
  // The search has done its work, and must not be sent by whoever writes on. Anything else is still to be sent.
  const isSearch = inputMessage.startsWith("/");
  if (isSearch) setInputMessage(composer, "");
  if (await sent) void registerUse(reply);
  else if (isSearch && !composer.getState().inputMessage) setInputMessage(composer, inputMessage);
}
