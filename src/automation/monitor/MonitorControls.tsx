import Button from "@mui/material/Button";
import Tooltip from "@mui/material/Tooltip";
import { formatDayMonthTime } from "../../core/format/dates";
import styles from "./AutomationMonitor.module.css";
import type { AutomationMonitorState, MonitorCommand } from "./automationMonitor";

interface Props {
  state: AutomationMonitorState;
  busy: boolean;
  onCommand: (command: MonitorCommand) => void;
}

function HandOverContext({ state }: { state: AutomationMonitorState }) {
  const { transferReason, nextAction, fallbackState } = state;
  const { customerName, provider, contractId, verified } = fallbackState?.context ?? {};
  return (
    <div className={styles.handOver}>
      <h2>Contexto do encaminhamento</h2>
      <p>{transferReason || nextAction}</p>
      <p>Última intenção: {fallbackState?.intent || "Não identificada"}</p>
      {verified && (
        <>
          <p>Cliente: {customerName || "Identificado"}</p>
          <p>
            ERP: {provider || "Não informado"} · Contrato: {contractId || "Não selecionado"}
          </p>
        </>
      )}
      <small>Contexto preservado da automação. Confira os dados atuais antes de executar uma ação.</small>
    </div>
  );
}

export function MonitorControls({ state, busy, onCommand }: Props) {
  const { isHumanAssumed, isPaused, assumedByName, assumedAt, fallbackState } = state;
  const stopped = isPaused || isHumanAssumed;
  return (
    <section className={styles.card}>
      {fallbackState?.phase === "transferred" && <HandOverContext state={state} />}
      <h2>Controle do atendimento</h2>
      <div className={styles.controls}>
        <Tooltip
          title={isHumanAssumed ? "Atendimento ja assumido" : "Pausa a IA e passa o atendimento para voce"}
          // The button says what it does by its own name.
          describeChild
        >
          <span>
            <Button
              fullWidth
              variant="contained"
              disabled={busy || isHumanAssumed === true}
              onClick={() => onCommand("assume")}
            >
              Assumir
            </Button>
          </span>
        </Tooltip>
        <Button variant="outlined" disabled={busy} onClick={() => onCommand(stopped ? "resume" : "pause")}>
          {stopped ? "Retomar IA" : "Pausar IA"}
        </Button>
        <Button variant="outlined" color="error" disabled={busy} onClick={() => onCommand("fail")}>
          Marcar falha
        </Button>
        <Button variant="outlined" disabled={busy} onClick={() => onCommand("close-monitor")}>
          Finalizar
        </Button>
      </div>
      {assumedByName && (
        <small>
          Assumido por {assumedByName} em {formatDayMonthTime(assumedAt, "-")}
        </small>
      )}
    </section>
  );
}
