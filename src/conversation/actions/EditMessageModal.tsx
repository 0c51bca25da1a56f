/*
 * Shows a dialog for changing the text of a sent message. The signature that signedText splits off
 * never appears in the field; it is put back in front when saving. The form is mounted only while
 * the dialog is open, so each opening starts again from the message's own text.
 */
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { type ReactNode, useState } from "react";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import type { Message } from "../messages/message";
import { signedText } from "./signedText";

interface Props {
  title: string;
  open: boolean;
  onClose: (open: false) => void;
  /** Sends the message's new text. */
  onSave: (body: string) => Promise<unknown>;
  message: Message;
  customer: string | undefined;
  children?: ReactNode;
}

/**
 * Saving is offered only when the trimmed text is neither empty nor equal to the trimmed original,
 * so adding a space to "Oi" is no change.
 */
function EditForm({ title, onClose, onSave, message, customer, children }: Omit<Props, "open">) {
  const { signature, text: sent } = signedText(message.body);
  // Only the first render reads this value; a message that changes while the dialog is open
  // doesn't overwrite what is being typed.
  const [text, setText] = useState(sent);
  const { saving, run } = useSave();
  const close = () => onClose(false);
  const submit = async () => {
    // Closes only when run reports success; otherwise the dialog stays open with the typed text
    // still in it.
    if (await run(() => onSave(signature + text.trim()), { about: customer })) onClose(false);
  };
  return (
    <DialogFrame onClose={close} title={title} busy={saving}>
      <DialogForm onSubmit={() => void submit()}>
        <DialogContent dividers>
          <TextField
            autoFocus
            fullWidth
            multiline
            maxRows={10}
            value={text}
            onChange={({ target }) => setText(target.value)}
            helperText={children}
            slotProps={{ htmlInput: { "aria-label": title } }}
          />
        </DialogContent>
        <FormActions
          onClose={close}
          submitText="Salvar"
          canSubmit={Boolean(text.trim()) && text.trim() !== sent.trim()}
        />
      </DialogForm>
    </DialogFrame>
  );
}

/** Corrects a message that was sent, for the customer as well. */
export function EditMessageModal({ open, ...opening }: Props) {
  // Leaving the form out, instead of hiding it, is what discards an abandoned draft.
  return open ? <EditForm {...opening} /> : null;
}
