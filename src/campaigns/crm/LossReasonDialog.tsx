/*
 * Asks for an optional text and reports it through onAnswer: the typed text on submit, null when
 * the dialog is closed or declined. The text lives here until then, and nothing is saved here.
 */
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";

/** Asks why a deal is lost. It counts as lost also for whoever closes the question. */
export function LossReasonDialog({ onAnswer }: { onAnswer: (reason: string | null) => void }) {
  const [reason, setReason] = useState("");
  // Null is not the same as an empty text: saving an untouched field answers "", which moveDeal
  // would send along, while for null it leaves lostReason out.
  const withoutReason = () => onAnswer(null);
  return (
    <DialogFrame small title="Negócio perdido" onClose={withoutReason}>
      <DialogForm onSubmit={() => onAnswer(reason)}>
        <DialogContent>
          <TextField
            fullWidth
            size="small"
            margin="dense"
            label="Motivo da perda (opcional)"
            value={reason}
            onChange={({ target }) => setReason(target.value)}
          />
        </DialogContent>
        <FormActions onClose={withoutReason} closeText="Sem motivo" submitText="Salvar" />
      </DialogForm>
    </DialogFrame>
  );
}
