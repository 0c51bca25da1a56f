/*
 * Asks the browser for the position and appends a map link to the sender's text, or reports why it
 * can't.
 */
import { toastError } from "../../core/http/toastError";
import { appendText } from "./composer";
import { isShown, type Sender } from "./sender";

const map = import.meta.env.MAP_SERVICE_URL || "https://www.google.com/maps";

/** Writes a link to the agent's place under the text. */
export function addLocation(sender: Sender): void {
  if (!navigator.geolocation) {
    toastError("Geolocalização não suportada pelo navegador");
    return;
  }
  navigator.geolocation.getCurrentPosition(
    ({ coords: { latitude, longitude } }) => {
      // The answer may come long after the call, so both callbacks ask only now whether the sender
      // is still shown, and otherwise do nothing.
      if (isShown(sender)) {
        appendText(sender.composer, `\nMinha localização: ${map}?q=${latitude},${longitude}`);
      }
    },
    ({ message }) => {
      if (isShown(sender)) toastError(`Erro ao obter localização: ${message}`);
    },
  );
}
