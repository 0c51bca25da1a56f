import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import { useState } from "react";
import { outsideCrm, readCloseStages } from "../../attendance/ticketScreen/crmStages";
import { useLoad } from "../../core/data/useLoad";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { Choice } from "../../core/kit/form/controls";

interface Props {
  ticketId: number;
  finishing: boolean;
  onFinish: (stageId: string) => void;
  onClose: () => void;
}

/** Ends a conversation, with a stage of the sales pipelines for whoever wants one. */
export function FinishTicketDialog({ ticketId, finishing, onFinish, onClose }: Props) {
  const [stage, setStage] = useState("");
  const { data, loading } = useLoad(ticketId, (signal) => readCloseStages(ticketId, signal), {
    report: false,
  });
  const pipelines = data?.pipelines ?? [];
  const stages = pipelines.flatMap((pipeline) =>
    (pipeline.stages ?? []).map(({ id, name }) => ({
      value: String(id),
      label: `${pipeline.name} · ${name}`,
    })),
  );
  return (
    <DialogFrame small title="Finalizar atendimento" busy={finishing} onClose={onClose}>
      <DialogContent>
        <DialogContentText sx={{ mb: 2 }}>
          O contato sai da sua lista e o histórico fica salvo em Finalizados.
        </DialogContentText>
        {pipelines.length > 0 && (
          <Choice
            label="Etapa no CRM (opcional)"
            value={stage}
            options={[{ value: "", label: outsideCrm }, ...stages]}
            disabled={finishing}
            onChange={setStage}
          />
        )}
      </DialogContent>
      <DialogActions>
        <Button color="inherit" disabled={finishing} onClick={onClose}>
          Cancelar
        </Button>
        <Button variant="contained" disabled={finishing || loading} onClick={() => onFinish(stage)}>
          {finishing ? "Finalizando..." : "Finalizar"}
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
