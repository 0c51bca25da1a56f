/*
 * Confirms the end of a ticket and lets the agent choose a CRM stage for it. The stages are read
 * for the ticket while the dialog is already shown, and a failed reading gives a notice. The
 * chosen id goes to `onFinish`, whose progress comes back as `finishing`.
 */
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import { useState } from "react";
import { outsideCrm } from "../../attendance/ticketScreen/crmStages";
import { useCloseStages } from "../../attendance/ticketScreen/useCloseStages";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { Choice } from "../../core/kit/form/controls";
import { LoadNotice } from "../../core/kit/show/LoadNotice";

interface Props {
  ticketId: number;
  finishing: boolean;
  /**
   * Gets an empty string when no stage was chosen. Submitting doesn't call `onClose`; the pane
   * removes the dialog once the ticket is no longer open.
   */
  onFinish: (stageId: string) => void;
  onClose: () => void;
}

/** Ends a conversation, with a stage of the sales pipelines for whoever wants one. */
export function FinishTicketDialog({ ticketId, finishing, onFinish, onClose }: Props) {
  const [stage, setStage] = useState("");
  // `awaited` holds back the submit button, while `loading` only governs the texts shown.
  const { stages: read, awaited } = useCloseStages(ticketId);
  const { data, loading } = read;
  const pipelines = data?.pipelines ?? [];
  // Flattens the pipelines into one list, with the pipeline's name in each label because stages of
  // two pipelines may share a name. Pipeline "Vendas" with stage "Ganho" gives "Vendas · Ganho".
  // Ids become strings to match `stage`.
  const stages = pipelines.flatMap((pipeline) =>
    (pipeline.stages ?? []).map(({ id, name }) => ({
      value: String(id),
      label: `${pipeline.name} · ${name}`,
    })),
  );
  return (
    <DialogFrame small title="Finalizar atendimento" busy={finishing} onClose={onClose}>
      <DialogForm onSubmit={() => onFinish(stage)}>
        <DialogContent>
          <DialogContentText sx={{ mb: 2 }}>
            O contato sai da sua lista e o histórico fica salvo em Finalizados.
          </DialogContentText>
          {loading && <DialogContentText variant="body2">Carregando etapas…</DialogContentText>}
          {pipelines.length > 0 && (
            <Choice
              label="Etapa no CRM (opcional)"
              value={stage}
              options={[{ value: "", label: outsideCrm }, ...stages]}
              onChange={setStage}
            />
          )}
          {!loading && (
            <LoadNotice
              of={read}
              unread="As etapas do CRM não puderam ser lidas. O atendimento pode ser finalizado sem elas."
            />
          )}
        </DialogContent>
        <FormActions
          onClose={onClose}
          submitText="Finalizar"
          busyText="Finalizando..."
          canSubmit={!awaited}
        />
      </DialogForm>
    </DialogFrame>
  );
}
