import { onePress } from "../../core/browser/onePress";
import { isCancelled } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import { postFiles } from "../messages/messageService";
import { type Composer, keepRecording, returnRecording } from "./composer";
import { send } from "./outgoing";
import { NoSoundOutput, recorder } from "./recorder";
import { type Sender, tellFailure } from "./sender";
import { upload } from "./upload";

/** Little more than half a second; whoever sends less has pressed the button by mistake. */
const shortest = 10_000;

/** `refusal` stands for whatever the browser says when it gives no microphone. */
export async function startRecording(sender: Sender, refusal?: string): Promise<void> {
  const { composer } = sender;
  if (composer.getState().recording !== "off") return;
  onePress();
  composer.setState({ recording: "starting" });
  try {
    await recorder.start();
    composer.setState({ recording: "running" });
  } catch (failure) {
    composer.setState({ recording: "off" });
    const own = isCancelled(failure) || failure instanceof NoSoundOutput;
    tellFailure(sender, own ? failure : (refusal ?? failure));
  }
}

/** The microphone is given back at once, also when the browser has yet to ask whether it may be used. */
export function dropRecording(composer: Composer): void {
  if (composer.getState().recording === "off") return;
  recorder.cancel();
  composer.setState({ recording: "off" });
}

/** Frees the field at once. Gives nothing when there was nothing to hear. */
async function endRecording(composer: Composer): Promise<File | undefined> {
  composer.setState({ recording: "off" });
  const mp3 = await recorder.stop();
  if (mp3.size < shortest) return undefined;
  return new File([mp3], `audio-record-site-${Date.now()}.mp3`, { type: mp3.type });
}

/** Ends a recording whose conversation is left or finished. What was said until then waits there. */
export async function cutRecording(composer: Composer): Promise<void> {
  if (composer.getState().recording !== "running") return dropRecording(composer);
  try {
    const file = await endRecording(composer);
    if (file) keepRecording(composer, file);
  } catch (failure) {
    toastError(failure);
  }
}

/** What is written from here on follows it. Calls `onTooShort` when nothing was sent because there was nothing to hear. */
export async function sendRecording(sender: Sender, onTooShort?: () => void): Promise<void> {
  const { composer, ticketId } = sender;
  if (composer.getState().recording !== "running") return;
  const recorded = endRecording(composer);
  const sent = await send(sender, { text: "" }, async () => {
    const file = await recorded;
    if (!file) return onTooShort?.();
    const fields: [string, string | File][] = [
      ["medias", file],
      ["body", ""],
      ["fromMe", "true"],
    ];
    await upload(composer, file, (options) => postFiles(ticketId, fields, options));
  });
  if (sent) return;
  const file = await recorded.catch(() => undefined);
  if (file) returnRecording(composer, file);
}
