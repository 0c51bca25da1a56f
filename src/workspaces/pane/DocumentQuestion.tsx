/*
 * Asks for the customer's document and repeats the waiting invoice action with it. The text stays
 * as typed, its digits are derived at each render, and the shared invoice actions do the sending
 * and hold the state that opens and closes the dialog.
 */
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import type { InvoiceActionKey, InvoiceActions } from "./useInvoiceActions";

interface Props {
  action: InvoiceActionKey;
  actions: InvoiceActions;
}

/** The CPF or CNPJ by which the provider's system finds the customer. */
export function DocumentQuestion({ action, actions }: Props) {
  const [typed, setTyped] = useState("");
  const { busy, run, setDocumentFor } = actions;
  // Punctuation may be typed but isn't sent: "000.000.000-00" becomes 11 digits.
  const digits = typed.replace(/\D/g, "");
  // 11 digits make a CPF and 14 a CNPJ. The submit handler tests this too, besides the button.
  const whole = digits.length === 11 || digits.length === 14;
  // DocumentPrompt draws this dialog only while `documentFor` is set, so clearing it closes the
  // dialog.
  const close = () => setDocumentFor(null);
  return (
    <DialogFrame small busy={Boolean(busy)} title="CPF ou CNPJ do cliente" onClose={close}>
      <DialogForm onSubmit={() => whole && void run(action, digits)}>
        <DialogContent>
          <DialogContentText>
            Não encontrei o cadastro deste contato no ERP. Informe o CPF ou CNPJ do titular para localizar a
            fatura.
          </DialogContentText>
          <TextField
            autoFocus
            fullWidth
            margin="normal"
            label="CPF ou CNPJ"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
            slotProps={{ htmlInput: { inputMode: "numeric", maxLength: 18 } }}
          />
        </DialogContent>
        <FormActions onClose={close} submitText="Enviar" busyText="Enviando..." canSubmit={whole} />
      </DialogForm>
    </DialogFrame>
  );
}
