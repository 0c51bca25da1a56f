import { onePress } from "../../core/browser/onePress";
import { isCancelled } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import { postFiles } from "../messages/messageService";
import { type Composer, keepRecording } from "./composer";
import { inTurn } from "./outgoing";
import { NoSoundOutput, recorder } from "./recorder";
import { type Sender, tellFailure } from "./sender";
import { unanswered } from "./upload";

/** Little more than half a second; whoever sends less has pressed the button by mistake. */
const shortest = 10_000;

const fileOf = (mp3: File) => new File([mp3], `audio-record-site-${Date.now()}.mp3`, { type: mp3.type });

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
  const { recording } = composer.getState();
  if (recording === "off" || recording === "sending") return;
  recorder.cancel();
  composer.setState({ recording: "off" });
}

/** Ends a recording whose conversation is left or finished. What was said until then waits there. */
export async function cutRecording(composer: Composer): Promise<void> {
  if (composer.getState().recording !== "running") return dropRecording(composer);
  composer.setState({ recording: "off" });
  try {
    const mp3 = await recorder.stop();
    if (mp3.size >= shortest) keepRecording(composer, fileOf(mp3));
  } catch (failure) {
    toastError(failure);
  }
}

/** Calls `onTooShort` when nothing was sent because there was nothing to hear. */
export async function sendRecording(sender: Sender, onTooShort?: () => void): Promise<void> {
  const { composer, ticketId } = sender;
  if (composer.getState().recording !== "running") return;
  onePress();
  composer.setState({ recording: "sending" });
  try {
    const mp3 = await recorder.stop();
    if (mp3.size < shortest) return onTooShort?.();
    const file = fileOf(mp3);
    const post = () =>
      postFiles(ticketId, [
        ["medias", file],
        ["body", ""],
        ["fromMe", "true"],
      ]);
    await inTurn(composer, { text: "" }, post).catch((failure) => {
      keepRecording(composer, file);
      unanswered.note(file, failure);
      throw failure;
    });
  } catch (failure) {
    tellFailure(sender, failure);
  } finally {
    composer.setState({ recording: "off" });
  }
}
