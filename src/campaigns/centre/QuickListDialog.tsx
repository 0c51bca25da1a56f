/*
 * Creates a contact list from a name and pasted lines of numbers. The form counts the lines while
 * somebody types, and allows submitting once the name is long enough and there is at least one
 * line. The numbers themselves are judged by createQuickList, whose answer supplies the counts for
 * the toast. After that the parent gets the new list and the dialog closes.
 */
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { formatCount } from "../../core/format/numbers";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { toast } from "../../core/notify/toast";
import { createQuickList, type QuickList } from "../campaignService";
import styles from "./centre.module.css";

interface Props {
  open: boolean;
  onClose: () => void;
  onCreated: (list: QuickList) => void;
}

const sample = "11955500123, Maria Souza\n11955500124, João Lima\n11955500125";

/**
 * Counts the lines that hold more than white space, with either kind of line end: "a\r\n\r\nb"
 * gives 2. Nothing here checks that a line is a number, so this count can be higher than what is
 * added in the end.
 */
const linesIn = (text: string) => text.split(/\r?\n/).filter((line) => line.trim()).length;

function QuickListForm({ onClose, onCreated }: Omit<Props, "open">) {
  const [name, setName] = useState("");
  const [text, setText] = useState("");
  const { saving, run } = useSave();
  const lines = linesIn(text);
  // The name is measured without the space around it: " ab " has only 2 characters and isn't
  // enough.
  const complete = name.trim().length >= 3 && lines > 0;

  const create = async () => {
    if (!complete) return;
    await run(async () => {
      const list = await createQuickList(name, text);
      // The part about ignored numbers appears only when there are some, so a clean paste isn't
      // told of 0 ignored.
      const ignored = list.invalid > 0 ? `, ${formatCount(list.invalid)} ignorado(s)` : "";
      toast.success(
        `Lista criada: ${formatCount(list.added)} número(s), ${formatCount(list.valid)} confirmados no WhatsApp${ignored}.`,
      );
      // Both callbacks wait for the creation, so a failure leaves the dialog open with everything
      // that was typed.
      onCreated(list);
      onClose();
    });
  };

  return (
    <DialogFrame onClose={onClose} title="Nova lista de contatos" busy={saving}>
      <DialogForm onSubmit={() => void create()}>
        <DialogContent className={styles.fields}>
          <TextField
            autoFocus
            fullWidth
            size="small"
            label="Nome da lista"
            value={name}
            onChange={({ target }) => setName(target.value)}
          />
          <TextField
            multiline
            fullWidth
            minRows={8}
            maxRows={14}
            label="Números (um por linha)"
            placeholder={sample}
            value={text}
            onChange={({ target }) => setText(target.value)}
            helperText={`${formatCount(lines)} linha(s). Formato: número ou "número, nome". Cada número é conferido no WhatsApp.`}
            slotProps={{ inputLabel: { shrink: true } }}
          />
          <p className={styles.caption}>
            Também dá para importar planilha (Excel/CSV) abrindo a lista depois de criada, ou montar a lista
            pelo CRM em "Enviar campanha para estes".
          </p>
        </DialogContent>
        <FormActions onClose={onClose} submitText="Criar lista" canSubmit={complete} />
      </DialogForm>
    </DialogFrame>
  );
}

/** Makes a contact list of pasted numbers. */
export function QuickListDialog({ open, ...dialog }: Props) {
  // Closing unmounts the form and drops its state, so the next opening starts with empty fields.
  return open ? <QuickListForm {...dialog} /> : null;
}
