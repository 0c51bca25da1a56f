/*
 * Asks for a last confirmation before a campaign is sent or scheduled, repeating its name, number
 * of contacts, list, connection and time. It holds no state and sends nothing itself: onConfirm
 * leaves that to the parent, which reports back through sending. While that is true, the frame is
 * busy, the way back is disabled and the confirm button spins.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import type { Whatsapp } from "../../channels/connections/whatsapp";
import { formatDateTime } from "../../core/format/dates";
import { formatCount } from "../../core/format/numbers";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import type { ContactListSummary } from "../campaign";
import type { SimpleCampaign } from "./simpleCampaign";

interface Props {
  form: SimpleCampaign;
  /**
   * The list and the connection are looked up by the parent and may not be found; the optional
   * chaining keeps the sentence rendering then.
   */
  list: ContactListSummary | undefined;
  connection: Whatsapp | undefined;
  sending: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

/** Says once more what is about to happen. */
export function SendConfirmation({ form, list, connection, sending, onClose, onConfirm }: Props) {
  const { name, when, scheduledAt } = form;
  // A date is formatted only when one has been entered, so formatDateTime doesn't get an empty
  // string.
  const time =
    when === "later" && scheduledAt ? `, em ${formatDateTime(scheduledAt)}` : ", a partir de agora";
  return (
    <DialogFrame
      small
      busy={sending}
      onClose={onClose}
      title={when === "later" ? "Agendar campanha?" : "Enviar agora?"}
    >
      <DialogContent dividers>
        "{name.trim()}" vai para {formatCount(list?.valid)} contato(s) da lista "{list?.name}" pelo WhatsApp{" "}
        {connection?.name}
        {time}. Depois de iniciado, só é possível cancelar o que ainda não saiu.
      </DialogContent>
      <DialogActions>
        <Button color="inherit" disabled={sending} onClick={onClose}>
          Voltar
        </Button>
        <ButtonWithSpinner variant="contained" loading={sending} onClick={onConfirm}>
          Confirmar
        </ButtonWithSpinner>
      </DialogActions>
    </DialogFrame>
  );
}
