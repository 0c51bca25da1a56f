import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import styles from "./callFlow.module.css";
import type { CallTimelineEvent } from "./callFlowService";

interface Props {
  events: CallTimelineEvent[];
  busy: boolean;
  onFilter: (callId: string) => void;
  onClose: () => void;
}

/** What the exchange did with the latest calls. */
export function CallTimelineDialog({ events, busy, onFilter, onClose }: Props) {
  const [callId, setCallId] = useState("");
  return (
    <DialogFrame maxWidth="md" title="Diagnóstico das chamadas — eventos recentes" onClose={onClose}>
      <DialogContent dividers className={styles.form}>
        <form
          role="search"
          className={styles.file}
          onSubmit={(event) => {
            event.preventDefault();
            onFilter(callId);
          }}
        >
          <TextField
            fullWidth
            size="small"
            label="Identificador da chamada"
            value={callId}
            onChange={({ target }) => setCallId(target.value)}
          />
          <Button type="submit" disabled={busy}>
            Filtrar
          </Button>
        </form>
        {events.length === 0 && <p>Nenhum evento de atendimento registrado.</p>}
        <ul className={styles.events}>
          {events.map(({ id, createdAt, status, linkedId, uniqueId, payload }) => (
            <li key={id}>
              {formatDateTimeSeconds(createdAt, "-")} · {status}
              <small>
                Chamada {linkedId || uniqueId} · Rota {payload?.RouteId ?? "—"}
                {payload?.Digit && ` · Dígito ${payload.Digit}`}
              </small>
            </li>
          ))}
        </ul>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
