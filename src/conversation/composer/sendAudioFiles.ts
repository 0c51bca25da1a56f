import { postFiles } from "./messageService";
import { occupy } from "./occupy";
import type { Sender } from "./sender";
import { captionOf } from "./sendMedias";
import { wait } from "./wait";

/** Time to think better of it. */
const delay = 2000;

/** Sends the waiting sound files together. */
export function sendAudioFiles(sender: Sender): Promise<boolean> {
  const { composer, ticketId } = sender;
  const { pendingAudioFiles } = composer.getState();
  const caption = captionOf(sender);
  return occupy(sender, async () => {
    const [file] = pendingAudioFiles;
    if (!file) return;
    const control = new AbortController();
    composer.setState({ upload: { file, control } });
    await wait(delay, control.signal);
    const files = pendingAudioFiles.flatMap((sound): [string, string | File][] => [
      ["medias", sound],
      ["body", caption],
    ]);
    await postFiles(ticketId, [["fromMe", "true"], ...files], {
      signal: control.signal,
      onProgress: (uploadProgress) => composer.setState({ uploadProgress }),
    });
    composer.setState({ pendingAudioFiles: [] });
  });
}
