/*
 * Shows the flow's satisfactionMode setting as a choice: the value comes from the flow store, and
 * a new choice goes back to it through patchSettings.
 */
import { Choice } from "../../../core/kit/form/controls";
import styles from "../builder.module.css";
import { useFlow, useFlowEdits } from "../flowStore";

/**
 * The "inherit" entry has to stay, because the choice falls back to it when the setting is missing
 * or matches no entry here. That fallback is for display and writes nothing.
 */
const modes = [
  { value: "inherit", label: "Herdar configuração da empresa" },
  { value: "enabled", label: "Ativada neste fluxo" },
  { value: "disabled", label: "Desativada neste fluxo" },
];

/** Whether the flow asks at the end how it went. */
export function SatisfactionModeSelect() {
  const { patchSettings } = useFlowEdits();
  const mode = useFlow(({ flow }) => flow.settings?.satisfactionMode);
  return (
    <section className={styles.card}>
      <h3>Pós-finalização</h3>
      <Choice
        label="Avaliação de satisfação ao final"
        value={modes.some(({ value }) => value === mode) ? String(mode) : "inherit"}
        options={modes}
        onChange={(satisfactionMode) => patchSettings({ satisfactionMode })}
      />
      <p className={styles.hint}>
        Perguntada só quando o atendimento termina resolvido. Não entra no meio do fluxo nem na transferência
        para humano.
      </p>
    </section>
  );
}
