import { toastError } from "../../core/http/toastError";
import { lookFor } from "./arrival";
import type { Composer } from "./composer";
import { inheritSent, noteDoubtful } from "./drafts";
import { inTurn } from "./outgoing";

const interrupted = "O envio foi interrompido. Confira o texto e envie de novo.";

/**
 * Sees to what was sent here when the page was closed or loaded anew. Nothing goes out by itself, perhaps days later:
 * what hasn't arrived comes back into the field.
 */
export function resumeSent(composer: Composer): () => void {
  const { ticketId } = composer.getState();
  return inheritSent(ticketId, ({ texts, trace }) => {
    for (const [place, sent] of texts.entries()) {
      const resumed = inTurn(composer, sent, async () => {
        if (trace && place === 0) {
          composer.setState({ trace });
          const found = await lookFor(trace, ticketId, new AbortController().signal);
          if (found === "arrived") return;
          noteDoubtful(ticketId, sent.text);
        }
        throw new Error(interrupted);
      });
      resumed.catch((failure) => {
        if (composer.getState().shown) toastError(failure);
      });
    }
  });
}
