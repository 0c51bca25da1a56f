import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { type CallDestination, destinationName } from "./callFlow";
import styles from "./callFlow.module.css";
import type { RouteSimulation } from "./callFlowService";

interface Props {
  simulation: RouteSimulation;
  destinations: CallDestination[];
  busy: boolean;
  onSimulate: (instant: string) => void;
  onClose: () => void;
}

/** Where a call would go, now or at some other moment. */
export function RouteSimulationDialog({ simulation, destinations, busy, onSimulate, onClose }: Props) {
  const [moment, setMoment] = useState("");
  const { warning, decision, destination } = simulation;
  return (
    <DialogFrame title="Simulação da rota" onClose={onClose}>
      <DialogContent dividers className={styles.form}>
        {warning && <Alert severity="info">{warning}</Alert>}
        <div className={styles.file}>
          <TextField
            fullWidth
            size="small"
            type="datetime-local"
            label="Data/hora no fuso deste navegador"
            value={moment}
            slotProps={{ inputLabel: { shrink: true } }}
            onChange={({ target }) => setMoment(target.value)}
          />
          <Button disabled={busy || !moment} onClick={() => onSimulate(new Date(moment).toISOString())}>
            Simular data
          </Button>
        </div>
        {decision && (
          <strong>
            {decision.open ? "Aberto" : "Fechado"} · {decision.timezone} · {decision.date} {decision.time}
          </strong>
        )}
        <span>
          Regra: {decision?.source}. Destino: {destination && destinationName(destinations, destination)}
        </span>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
