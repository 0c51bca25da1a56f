import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { ContactModal } from "../../administration/contacts/ContactModal";
import type { Contact } from "../../administration/contacts/contact";
import { useIsShown } from "../../core/data/useIsShown";
import { toastError } from "../../core/http/toastError";
import { t } from "../../core/i18n/t";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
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
  const [adding, setAdding] = useState<string | null>(null);
  const [sending, setSending] = useState<number | null>(null);
  /** What a run could not send to its contact. */
  const [failed, setFailed] = useState<{ contactId: number; messageIds: number[] }>();
  const left = failed && failed.contactId === contact?.id ? failed.messageIds : undefined;
  const isShown = useIsShown();

  const forward = async () => {
    if (!contact?.id) return toastError("Selecione um contato válido");
    const messageIds = left ?? messages.map(({ id }) => id);
    const [first] = messageIds;
    if (first === undefined) return toastError("Nenhuma mensagem selecionada");
    setSending(first);
    const recipient = { contactId: contact.id, signMessage };
    const unsent = await forwardMessages({ messageIds, ...recipient }, setSending);
    // Somebody who has closed the dialog may be choosing other messages by now.
    if (!isShown()) return;
    setSending(null);
    if (unsent.length) setFailed({ contactId: contact.id, messageIds: unsent });
    else onClose();
  };
  return (
    <DialogFrame onClose={onClose} title="Encaminhar mensagem" maxWidth="xs">
      <DialogContent dividers>
        <ContactBox
          contact={contact}
          onContact={setContact}
          onAdd={setAdding}
          addText={(name) => `Nenhum contato encontrado com o nome ${name}`}
        />
        {left && sending === null && (
          <p className={styles.left} role="alert">
            {left.length === 1
              ? "1 mensagem não foi encaminhada."
              : `${left.length} mensagens não foram encaminhadas.`}
          </p>
        )}
      </DialogContent>
      <DialogActions className={styles.actions}>
        {sending !== null && (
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
          loading={sending !== null}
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
  const [signMessage, setSignMessage] = useState(true);
  return modalOpen ? <ForwardDialog {...opening} signMessage={signMessage} onSign={setSignMessage} /> : null;
}
