import type { Composer } from "./composer";
import { postFiles } from "./messageService";
import { occupy } from "./occupy";
import { recorder } from "./recorder";
import type { Sender } from "./sender";

/** Little more than half a second; whoever sends less has pressed the button by mistake. */
const shortest = 10_000;

export const startRecording = (sender: Sender): Promise<boolean> =>
  occupy(sender, async () => {
    await recorder.start();
    sender.composer.setState({ recording: true });
  });

/** The microphone is given back at once, also when the browser has yet to ask whether it may be used. */
export function dropRecording(composer: Composer): void {
  const { recording, loading } = composer.getState();
  if (recording || loading) recorder.cancel();
  composer.setState({ recording: false });
}

export const sendRecording = (sender: Sender): Promise<boolean> =>
  occupy(sender, async () => {
    const { composer, ticketId } = sender;
    try {
      const mp3 = await recorder.stop();
      if (mp3.size < shortest) return;
      const file = new File([mp3], `audio-record-site-${Date.now()}.mp3`, { type: mp3.type });
      await postFiles(ticketId, [
        ["medias", file],
        ["body", ""],
        ["fromMe", "true"],
      ]).catch((failure) => {
        // Nobody wants to say everything again: it waits like a file that was chosen.
        composer.setState({ pendingAudioFiles: [file] });
        throw failure;
      });
    } finally {
      composer.setState({ recording: false });
    }
  });
