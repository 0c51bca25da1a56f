import { postFiles } from "../messages/messageService";
import { type Composer, takeSent } from "./composer";
import { compressImage } from "./compressImage";
import { logSendFailure } from "./logSendFailure";
import { occupy } from "./occupy";
import { type Sender, signed } from "./sender";
import { upload } from "./upload";

/** What is written in the field goes with every file. */
export function captionOf(sender: Sender): string {
  const text = sender.composer.getState().inputMessage.trim();
  return text && signed(sender, text);
}

const documentMode: [string, string][] = [["forceMediaType", "document"]];
/** Files that were chosen as documents, whatever is chosen next. */
const documents = new WeakSet<File>();
export const markDocuments = (files: File[]): void => {
  for (const file of files) documents.add(file);
};

function sendMedia({ composer, ticketId }: Sender, file: File, caption: string): Promise<void> {
  const asDocument = documents.has(file) || composer.getState().selectedMediaType === "document";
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
 * after a failure sends only the rest. What is written in the field goes along as their caption, or stays there.
 */
export function sendMedias(sender: Sender, { captioned = true } = {}): Promise<boolean> {
  const { composer, endReply } = sender;
  const { selectedMedias, inputMessage } = composer.getState();
  const caption = captioned ? captionOf(sender) : "";
  return occupy(sender, async () => {
    let sent = false;
    for (const file of selectedMedias) {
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
    // The agent thought better of it, and may still want to say something.
    if (!sent) return;
    composer.setState({ selectedMediaType: null });
    if (captioned) takeSent(composer, inputMessage);
    endReply();
  });
}

const untilFree = (composer: Composer): Promise<void> =>
  new Promise((free) => {
    if (!composer.getState().loading) return free();
    const stop = composer.subscribe(({ loading }) => {
      if (loading) return;
      stop();
      free();
    });
  });

/**
 * Sends files as soon as they are chosen, without a caption. Those that are chosen while something else is on its way
 * follow it, also when the agent has gone on to another conversation by then.
 */
export async function sendChosenMedias(sender: Sender, files: File[]): Promise<void> {
  const { composer } = sender;
  composer.setState(({ selectedMedias }) => ({ selectedMedias: [...selectedMedias, ...files] }));
  await untilFree(composer);
  // Several choices may have waited for the same end; the first of them takes all along.
  await sendMedias(sender, { captioned: false });
}
