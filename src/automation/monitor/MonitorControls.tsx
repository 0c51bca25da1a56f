/*
 * Draws the buttons with which somebody steps into an automated conversation, and above them the
 * context of a handover once the fallback has reached its transferred phase. It holds no state:
 * which buttons are usable follows from the monitor state and the running save, and a press only
 * passes the command's name to the parent. The parent must run the command through the same save
 * object under that action name, or the buttons would not show its progress.
 */
import Tooltip from "@mui/material/Tooltip";
import type { Save } from "../../core/data/useSave";
import { formatDayMonthTime } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import styles from "./AutomationMonitor.module.css";
import type { AutomationMonitorState, MonitorCommand } from "./automationMonitor";

interface Props {
  state: AutomationMonitorState;
  /**
   * Shared with the parent, which starts the saves; here it is only asked what is running.
   */
  save: Save;
  onCommand: (command: MonitorCommand) => void;
}

function HandOverContext({ state }: { state: AutomationMonitorState }) {
  const { transferReason, nextAction, fallbackState } = state;
  // A handover may come without context, in which case the customer lines are left out. They
  // appear only for a verified customer, whatever names or contract the context holds.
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

export function MonitorControls({ state, save, onCommand }: Props) {
  const { isHumanAssumed, isPaused, assumedByName, assumedAt, fallbackState } = state;
  // Either a pause or a person in charge stops the automation, so in both cases the second button
  // offers to resume it.
  const stopped = isPaused || isHumanAssumed;
  /** The pressed button shows its work; the others wait. */
  const press = (command: MonitorCommand) => ({
    loading: save.isSaving({ action: command }),
    disabled: save.saving,
    // The command is fixed at render time, so the pause button sends what its label says at the
    // moment of the press.
    onClick: () => onCommand(command),
  });
  // Props after the spread win over those from press. Assuming thus stays disabled once a person
  // has taken over, not just during a save. The pause button watches both commands, because the
  // state can change while the save still runs and would swap "pause" for "resume" under it,
  // ending the spinner early. The span around the first button lets the tooltip react while the
  // button is disabled.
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
            <ButtonWithSpinner
              fullWidth
              variant="contained"
              {...press("assume")}
              disabled={save.saving || isHumanAssumed === true}
            >
              Assumir
            </ButtonWithSpinner>
          </span>
        </Tooltip>
        <ButtonWithSpinner
          variant="outlined"
          {...press(stopped ? "resume" : "pause")}
          loading={save.isSaving({ action: "resume" }) || save.isSaving({ action: "pause" })}
        >
          {stopped ? "Retomar IA" : "Pausar IA"}
        </ButtonWithSpinner>
        <ButtonWithSpinner variant="outlined" color="error" {...press("fail")}>
          Marcar falha
        </ButtonWithSpinner>
        <ButtonWithSpinner variant="outlined" {...press("close-monitor")}>
          Finalizar
        </ButtonWithSpinner>
      </div>
      {assumedByName && (
        <small>
          Assumido por {assumedByName} em {formatDayMonthTime(assumedAt, "-")}
        </small>
      )}
    </section>
  );
}
