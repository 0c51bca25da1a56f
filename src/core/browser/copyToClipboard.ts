import { toast } from "../notify/toast";
import { copyText } from "./copyText";

/**
 * Copies and says so, but only once the clipboard has taken the text. A refused text is shown to be copied
 * by hand, unless it is secret.
 */
export async function copyToClipboard(
  text = "",
  { secret = false, said = "Copiado" } = {},
): Promise<boolean> {
  const copied = await copyText(text);
  if (copied) toast.success(said);
  else if (secret) toast.error("O navegador não permitiu copiar.");
  else {
    toast.info(`O navegador não permitiu copiar. Copie daqui: ${text}`, {
      autoClose: false,
      closeOnClick: false,
      draggable: false,
    });
  }
  return copied;
}
