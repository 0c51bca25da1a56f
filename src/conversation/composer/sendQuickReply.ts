import { postFiles, postText } from "../messages/messageService";
import type { Composer } from "./composer";
import { occupy } from "./occupy";
import type { QuickMessage } from "./quickMessage";
import { applyQuickReplyVariables } from "./quickReplyVariables";
import { downloadReplyFile } from "./replyFile";
import { type Sender, signed } from "./sender";
import { registerUse } from "./useQuickMessages";

/** The search for a reply has done its work; anything else in the field is still to be sent. */
export function clearSearch(composer: Composer): void {
  if (composer.getState().inputMessage.startsWith("/")) composer.setState({ inputMessage: "" });
}

/** Sends a ready message as it stands, with its file when it has one. */
export async function sendQuickReply(sender: Sender, reply: QuickMessage): Promise<void> {
  const { composer, ticketId, replyingMessage } = sender;
  const { mediaPath } = reply;
  const text = signed(sender, applyQuickReplyVariables(reply.message, sender));
  const send = async () => {
    if (!mediaPath) {
      await postText(ticketId, text, replyingMessage);
      return clearSearch(composer);
    }
    await postFiles(ticketId, [
      ["medias", await downloadReplyFile(mediaPath)],
      ["body", text],
      ["fromMe", "true"],
    ]);
  };
  if (await occupy(sender, send, "replying")) await registerUse(reply);
}
