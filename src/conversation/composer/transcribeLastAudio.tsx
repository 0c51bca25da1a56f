/*
 * Puts the transcript of a conversation's last audio into its message field and offers to undo
 * that. A flag on the composer admits one run at a time, and the outcome is shown only while the
 * conversation is.
 */
import Button from "@mui/material/Button";
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import { transcribeLastAudioOf } from "../messages/messageService";
import { type Composer, setInputMessage } from "./composer";
import { isShown, type Sender } from "./sender";

/** The transcription takes the place of what was typed, which its author can have back. */
function tellDone(composer: Composer, replaced: string): void {
  const text = "Áudio transcrito e colocado no campo de mensagem.";
  if (!replaced.trim()) return void toast.success(text);
  toast.success(({ closeToast }) => {
    const undo = () => {
      // Undoing also overwrites whatever was typed after the transcript arrived.
      setInputMessage(composer, replaced);
      closeToast();
    };
    return (
      <>
        {text}{" "}
        <Button size="small" color="inherit" onClick={undo}>
          Desfazer
        </Button>
      </>
    );
  });
}

/** Puts what the customer said last into the field, to be looked at and sent. */
export async function transcribeLastAudio(sender: Sender): Promise<void> {
  const { composer, ticketId } = sender;
  if (composer.getState().actionRunning) return;
  composer.setState({ actionRunning: true });
  try {
    const transcribedText = await transcribeLastAudioOf(ticketId);
    if (!isShown(sender)) return;
    if (!transcribedText) return toastError("Não foi possível transcrever o áudio.");
    // Read after the request, so it includes what was typed while that ran.
    const replaced = composer.getState().inputMessage;
    setInputMessage(composer, `Transcrição do áudio:\n${transcribedText}`);
    tellDone(composer, replaced);
  } catch (failure) {
    if (isShown(sender)) toastError(failure);
  } finally {
    // Runs after the early returns above as well; otherwise the flag would block every later
    // attempt.
    composer.setState({ actionRunning: false });
  }
}
