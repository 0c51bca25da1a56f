import { postFiles } from "../messages/messageService";
import { traceOf } from "./arrival";
import { isUnsentRecording, setInputMessage, waitingMedias } from "./composer";
import { compressImage } from "./compressImage";
import { logSendFailure } from "./logSendFailure";
import { send } from "./outgoing";
import { type Sender, signed } from "./sender";
import { upload } from "./upload";

const documentMode: [string, string][] = [["forceMediaType", "document"]];
/** Files that were chosen as documents, whatever is chosen next. */
const documents = new WeakSet<File>();
export const markDocuments = (files: File[]): void => {
  for (const file of files) documents.add(file);
};

function sendMedia({ composer, ticketId }: Sender, file: File, caption: string): Promise<void> {
  const chosenAsDocument = composer.getState().selectedMediaType === "document" && !isUnsentRecording(file);
  const asDocument = documents.has(file) || chosenAsDocument;
  return upload(composer, file, async (options) => {
    const compressed = !asDocument && file.type.startsWith("image/");
    const sent = compressed ? await compressImage(file).catch(() => file) : file;
    options.signal.throwIfAborted();
    await postFiles(
      ticketId,
      [["fromMe", "true"], ...(asDocument ? documentMode : []), ["medias", sent], ["body", caption]],
      options,
    );
  });
}

/**
 * Sends the waiting files one after the other. Each leaves the grid as soon as it went out, so that another press
 * after a failure sends only the rest. What is written in the field goes along as the caption of each, or stays there
 * with its reply.
 */
export async function sendMedias(sender: Sender, { captioned = true } = {}): Promise<boolean> {
  const { composer, ticketId } = sender;
  const files = waitingMedias(composer.getState());
  if (!files.length) return false;
  const text = captioned ? composer.getState().inputMessage.trim() : "";
  const caption = text && signed(sender, text);
  const quoted = captioned ? sender.replyingMessage : null;
  const done = send(sender, { text, quoted, files }, async () => {
    if (caption) composer.setState({ trace: traceOf(ticketId, caption) });
    let sent = false;
    for (const file of files) {
      const waits = () => composer.getState().selectedMedias.includes(file);
      if (!waits()) continue;
      try {
        await sendMedia(sender, file, caption);
      } catch (failure) {
        if (!waits()) continue;
        logSendFailure(sender, failure, {
          mediaCount: composer.getState().selectedMedias.length,
          hasCaption: caption !== "",
          operation: "send_media",
        });
        throw failure;
      }
      composer.setState((now) => ({ selectedMedias: now.selectedMedias.filter((one) => one !== file) }));
      sent = true;
    }
    if (sent) composer.setState({ selectedMediaType: null });
    return sent;
  });
  if (text) setInputMessage(composer, "");
  if (captioned) sender.endReply();
  return done;
}

/** Sends files as soon as they are chosen, without a caption, and with them those that had failed before. */
export function sendChosenMedias(sender: Sender, files: File[]): void {
  const { composer } = sender;
  composer.setState(({ selectedMedias }) => ({ selectedMedias: [...selectedMedias, ...files] }));
  void sendMedias(sender, { captioned: false });
}
