import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import TextField from "@mui/material/TextField";
import { type FormEvent, type ReactNode, useState } from "react";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import type { Message } from "../messages/message";
import { signedText } from "./signedText";

interface Props {
  title: string;
  open: boolean;
  onClose: (open: false) => void;
  /** Sends the message's new text. */
  onSave: (body: string) => Promise<unknown>;
  message: Message;
  children?: ReactNode;
}

function EditForm({ title, onClose, onSave, message, children }: Omit<Props, "open">) {
  const { signature, text: sent } = signedText(message.body);
  const [text, setText] = useState(sent);
  const { saving, run } = useSave();
  const close = () => {
    if (!saving) onClose(false);
  };
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    event.stopPropagation();
    if (await run(() => onSave(signature + text.trim()))) onClose(false);
  };
  return (
    <Dialog open onClose={close} maxWidth="sm" fullWidth aria-labelledby="edit-message">
      <form onSubmit={(event) => void submit(event)}>
        <DialogTitle id="edit-message">{title}</DialogTitle>
        <DialogContent dividers>
          <TextField
            autoFocus
            fullWidth
            multiline
            maxRows={10}
            value={text}
            onChange={({ target }) => setText(target.value)}
            helperText={children}
            slotProps={{ htmlInput: { "aria-labelledby": "edit-message" } }}
          />
        </DialogContent>
        <DialogActions>
          <Button color="inherit" disabled={saving} onClick={close}>
            Cancelar
          </Button>
          <ButtonWithSpinner
            type="submit"
            variant="contained"
            loading={saving}
            disabled={!text.trim() || text.trim() === sent.trim()}
          >
            Salvar
          </ButtonWithSpinner>
        </DialogActions>
      </form>
    </Dialog>
  );
}

/** Corrects a message that was sent, for the customer as well. */
export function EditMessageModal({ open, ...opening }: Props) {
  return open ? <EditForm {...opening} /> : null;
}
