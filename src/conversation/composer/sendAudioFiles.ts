import { postFiles } from "../messages/messageService";
import { isUnsentRecording, setInputMessage } from "./composer";
import { send } from "./outgoing";
import { type Sender, signed } from "./sender";
import { sendChosenMedias } from "./sendMedias";
import { maySendText } from "./sendText";
import { upload } from "./upload";
import { wait } from "./wait";

/** Time to think better of it. */
const delay = 2000;

/** Sends the waiting sound files together, with what is written in the field. A recording goes out as it was spoken. */
export async function sendAudioFiles(sender: Sender): Promise<void> {
  const { composer, ticketId } = sender;
  const { pendingAudioFiles } = composer.getState();
  if (isUnsentRecording(pendingAudioFiles[0])) {
    // The field is free again for what follows it.
    composer.setState({ pendingAudioFiles: [] });
    return sendChosenMedias(sender, pendingAudioFiles);
  }
  if (!(await maySendText(sender, pendingAudioFiles))) return;
  const { pendingAudioFiles: files, inputMessage } = composer.getState();
  const [file] = files;
  if (!file) return;
  const text = inputMessage.trim();
  const caption = text && signed(sender, text);
  const waits = () => composer.getState().pendingAudioFiles === files;
  void send(sender, { text, files }, async () => {
    if (!waits()) return false;
    const fields = files.flatMap((sound): [string, string | File][] => [
      ["medias", sound],
      ["body", caption],
    ]);
    try {
      await upload(composer, file, async (options) => {
        await wait(delay, options.signal);
        await postFiles(ticketId, [["fromMe", "true"], ...fields], options);
      });
    } catch (failure) {
      if (!waits()) return false;
      throw failure;
    }
    composer.setState({ pendingAudioFiles: [] });
    return true;
  });
  setInputMessage(composer, "");
}
