import { postFiles } from "../messages/messageService";
import { takeSent } from "./composer";
import { occupy } from "./occupy";
import type { Sender } from "./sender";
import { captionOf } from "./sendMedias";
import { upload } from "./upload";
import { wait } from "./wait";

/** Time to think better of it. */
const delay = 2000;

/** Sends the waiting sound files together. */
export function sendAudioFiles(sender: Sender): Promise<boolean> {
  const { composer, ticketId } = sender;
  const { pendingAudioFiles, inputMessage } = composer.getState();
  const caption = captionOf(sender);
  return occupy(sender, async () => {
    const [file] = pendingAudioFiles;
    if (!file) return;
    const files = pendingAudioFiles.flatMap((sound): [string, string | File][] => [
      ["medias", sound],
      ["body", caption],
    ]);
    await upload(composer, file, async (options) => {
      await wait(delay, options.signal);
      await postFiles(ticketId, [["fromMe", "true"], ...files], options);
    });
    composer.setState({ pendingAudioFiles: [] });
    takeSent(composer, inputMessage);
  });
}
