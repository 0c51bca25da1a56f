import { api } from "../../core/http/api";
import { asFailure } from "../../core/http/failure";
import type { Composer } from "./composer";
import { postFiles, postText } from "./messageService";
import { occupy } from "./occupy";
import type { QuickMessage } from "./quickMessage";
import { applyQuickReplyVariables } from "./quickReplyVariables";
import { downloadReplyFile } from "./replyFile";
import { type Sender, signed } from "./sender";

/** Counts the use; the most used replies are worth keeping. */
export async function registerUse({ id }: QuickMessage): Promise<void> {
  try {
    await api.post(`/quick-messages/${id}/usage`);
  } catch (failure) {
    console.warn("Nao foi possivel registrar uso da resposta rapida", asFailure(failure).message);
  }
}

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
