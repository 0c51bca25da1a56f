import { api } from "../../core/http/api";
import { asFailure } from "../../core/http/failure";
import type { Composer } from "./composer";
import { postFiles, postText } from "./messageService";
import { occupy } from "./occupy";
import type { QuickMessage } from "./quickMessage";
import { applyQuickReplyVariables } from "./quickReplyVariables";
import { downloadReplyFile } from "./replyFile";
import { type Sender, signed, tellFailure } from "./sender";
import { textsSent } from "./sendText";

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

/** Replies that are being sent, so that a double click sends them once. */
const underWay = new Set<string>();

async function sendReplyText(sender: Sender, reply: QuickMessage, text: string): Promise<boolean> {
  const { composer, ticketId, replyingMessage } = sender;
  const key = `${ticketId}:${reply.id}`;
  if (underWay.has(key)) return false;
  underWay.add(key);
  try {
    await textsSent(composer);
    await postText(ticketId, text, replyingMessage);
    clearSearch(composer);
    return true;
  } catch (failure) {
    tellFailure(sender, failure);
    return false;
  } finally {
    underWay.delete(key);
  }
}

/** Sends a ready message as it stands, with its file when it has one. */
export async function sendQuickReply(sender: Sender, reply: QuickMessage): Promise<void> {
  const text = signed(sender, applyQuickReplyVariables(reply.message, sender));
  const { mediaPath } = reply;
  const sent = mediaPath
    ? await occupy(sender, async () => {
        const file = await downloadReplyFile(mediaPath);
        await postFiles(sender.ticketId, [
          ["medias", file],
          ["body", text],
          ["fromMe", "true"],
        ]);
      })
    : await sendReplyText(sender, reply, text);
  if (sent) await registerUse(reply);
}
