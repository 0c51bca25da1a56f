/*
 * Lets the user pick a contact and forwards the chosen messages to it. The outer component keeps
 * the signing choice, while the inner one exists for a single opening and holds the contact, the
 * progress and what failed. A run reports the messages it could not send; these stay in the dialog
 * for another try with the same contact, and a run that leaves none closes it. A missing contact
 * can be added in a second dialog on top.
 */
import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { ContactModal } from "../../administration/contacts/ContactModal";
import type { Contact } from "../../administration/contacts/contact";
import { useIsShown } from "../../core/data/useIsShown";
import { useSave } from "../../core/data/useSave";
import { toastError } from "../../core/http/toastError";
import { t } from "../../core/i18n/t";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { ContactBox } from "../contact/ContactBox";
import type { Message } from "../messages/message";
import styles from "./ForwardMessageModal.module.css";
import { forwardMessages } from "./forwardMessages";

interface Props {
  modalOpen: boolean;
  /** In the order in which they were chosen. */
  messages: Message[];
  onClose: () => void;
}

interface OpeningProps extends Omit<Props, "modalOpen"> {
  signMessage: boolean;
  onSign: (sign: boolean) => void;
}

/** One opening of the dialog. What it has begun to send goes on when it is closed. */
function ForwardDialog({ messages, onClose, signMessage, onSign }: OpeningProps) {
  const [contact, setContact] = useState<Contact | null>(null);
  // The name typed for a contact to be added. Null keeps that second dialog shut, while an empty
  // name would still open it.
  const [adding, setAdding] = useState<string | null>(null);
  // Id of the message in progress, shown beside the spinner.
  const [sending, setSending] = useState<number>();
  /** What a run could not send to its contact. */
  const [failed, setFailed] = useState<{ contactId: number; messageIds: number[] }>();
  // Applies to the contact of the failed run alone. If messages 1, 2 and 3 went to contact 7 and 3
  // failed, a second press sends [3]; with contact 8 chosen instead, `left` is undefined and all
  // three go.
  const left = failed && failed.contactId === contact?.id ? failed.messageIds : undefined;
  const { saving, run } = useSave();
  const isShown = useIsShown();
  const fields = useLockedFields<HTMLDivElement>(saving);

  const forward = async () => {
    if (!contact?.id) return toastError("Selecione um contato válido");
    const messageIds = left ?? messages.map(({ id }) => id);
    if (!messageIds.length) return toastError("Nenhuma mensagem selecionada");
    // Set before the run, so that the status has an id to show before the first step is reported.
    setSending(messageIds[0]);
    const forwarding = { messageIds, contactId: contact.id, signMessage };
    await run(async () => {
      const unsent = await forwardMessages(forwarding, { recipient: contact.name, onStep: setSending });
      // Somebody who has closed the dialog may be choosing other messages by now.
      if (!isShown()) return;
      // Remembered together with its contact: the dialog stays open with a notice, and the next
      // press tries just these again.
      if (unsent.length) setFailed({ contactId: contact.id, messageIds: unsent });
      else onClose();
    });
  };
  return (
    <DialogFrame onClose={onClose} title="Encaminhar mensagem" maxWidth="xs">
      <DialogContent dividers ref={fields}>
        <ContactBox
          contact={contact}
          onContact={setContact}
          onAdd={setAdding}
          addText={(name) => `Nenhum contato encontrado com o nome ${name}`}
        />
        {left && !saving && (
          <p className={styles.left} role="alert">
            {left.length === 1
              ? "1 mensagem não foi encaminhada."
              : `${left.length} mensagens não foram encaminhadas.`}
          </p>
        )}
      </DialogContent>
      <DialogActions className={styles.actions}>
        {saving && (
          <span className={styles.state} role="status">
            <CircularProgress size={16} aria-hidden />
            Enviando {sending}...
          </span>
        )}
        <FormControlLabel
          labelPlacement="start"
          label={t("messagesInput.signMessage")}
          control={<Switch checked={signMessage} onChange={(_event, sign) => onSign(sign)} />}
        />
        <ButtonWithSpinner
          variant="contained"
          disabled={!contact}
          loading={saving}
          onClick={() => void forward()}
        >
          Encaminhar
        </ButtonWithSpinner>
      </DialogActions>
      {adding !== null && (
        <ContactModal open initialValues={{ name: adding }} onClose={() => setAdding(null)} />
      )}
    </DialogFrame>
  );
}

/** Sends copies of the chosen messages to another contact. */
export function ForwardMessageModal({ modalOpen, ...opening }: Props) {
  // Lives outside the dialog's opening so that the choice survives closing; signing is on at
  // first.
  const [signMessage, setSignMessage] = useState(true);
  // Unmounting on close discards the contact and the failures, so each opening starts without
  // them.
  return modalOpen ? <ForwardDialog {...opening} signMessage={signMessage} onSign={setSignMessage} /> : null;
}
