/*
 * Shows the draft and its files as a form and reports each change to the caller, holding no copy
 * of its own. Sending is left to the caller too, who sets the busy state through a prop. The files
 * are picked through a hidden input that a visible button clicks.
 */
import AttachFile from "@mui/icons-material/AttachFile";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useRef } from "react";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import styles from "./EmailPage.module.css";
import type { EmailDraft } from "./email";

interface Props {
  draft: EmailDraft;
  /**
   * Kept apart from the draft because the draft holds only text.
   */
  files: File[];
  sending: boolean;
  onChange: (draft: EmailDraft) => void;
  onFiles: (files: File[]) => void;
  onClose: () => void;
  onSend: () => void;
}

/** Writes an e-mail. What is in it stays with the page when the dialog closes. */
export function EmailComposeDialog({ draft, files, sending, onChange, onFiles, onClose, onSend }: Props) {
  const picker = useRef<HTMLInputElement>(null);
  // Recipient, subject and message need more than blanks; the copies, the ticket and the files may
  // be missing.
  const complete = [draft.to, draft.subject, draft.text].every((text) => text.trim());
  // Each change hands over a whole new draft with one field replaced. Only the message field gets
  // several lines; for the others the spread of false adds nothing.
  const field = (name: keyof EmailDraft, label: string, required = false) => (
    <TextField
      fullWidth
      size="small"
      label={label}
      required={required}
      value={draft[name]}
      onChange={({ target }) => onChange({ ...draft, [name]: target.value })}
      {...(name === "text" && { multiline: true, minRows: 8 })}
    />
  );
  return (
    <DialogFrame title="Novo e-mail" maxWidth="md" busy={sending} onClose={onClose}>
      {/* Enter in an address or the subject, often typed last, sends nothing: no e-mail comes back. */}
      <DialogForm onSubmit={() => undefined}>
        <DialogContent dividers className={styles.compose}>
          {field("to", "Para", true)}
          <div className={styles.pair}>
            {field("cc", "CC")}
            {field("bcc", "CCO")}
          </div>
          <div className={styles.pair}>
            {field("subject", "Assunto", true)}
            {field("ticketId", "Ticket ID")}
          </div>
          {field("text", "Mensagem", true)}
          <div className={styles.files}>
            <Button size="small" startIcon={<AttachFile />} onClick={() => picker.current?.click()}>
              Anexar arquivos
            </Button>
            {files.map((file) => (
              <Chip
                key={`${file.name}${file.size}${file.lastModified}`}
                size="small"
                label={file.name}
                onDelete={() => onFiles(files.filter((one) => one !== file))}
              />
            ))}
            <input
              ref={picker}
              type="file"
              multiple
              hidden
              aria-label="Anexos"
              onChange={({ target }) => {
                // A new choice replaces the files chosen before, and a cancelled one leaves them
                // as they are. The list is copied into an array before the input is cleared.
                if (target.files?.length) onFiles([...target.files]);
                // Without this, choosing the same file again after removing its chip would raise
                // no change event, and the file could not be attached again.
                target.value = "";
              }}
            />
          </div>
        </DialogContent>
        <FormActions onClose={onClose} submitText="Enviar" canSubmit={complete} onSubmit={onSend} />
      </DialogForm>
    </DialogFrame>
  );
}
