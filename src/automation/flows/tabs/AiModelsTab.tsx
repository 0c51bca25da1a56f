/*
 * Shows a read-only summary of the company's AI setup, taken from the builder's config. The list
 * of allowed models becomes chips, the default models get one line, and usage is given per model
 * and channel and then as a total. Nothing here writes back, and missing data is shown as a
 * fallback text, a zero or a standard model.
 */
import Chip from "@mui/material/Chip";
import Tooltip from "@mui/material/Tooltip";
import { asList } from "../../../core/data/records";
import { formatCost } from "../../providers/aiUsage";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";

/**
 * Label, key in the configured defaults, and the model shown when that key is missing or empty.
 * The order is the order on screen.
 */
const standards = [
  ["Padrão", "default", "gpt-4.1-nano"],
  ["Inteligente", "smart", "gpt-4o-mini"],
  ["Transcrição", "transcription", "gpt-4o-mini-transcribe"],
  ["TTS", "tts", "gpt-4o-mini-tts"],
] as const;

/** Which models the company's automation uses, and how much. */
export function AiModelsTab() {
  const { aiModels, aiUsage } = useBuilder().data.config;
  // Without aiModels this is undefined, and the line of defaults then shows the four models above.
  const { defaults } = aiModels ?? {};
  // Totals over all models; the usage rows have an estimatedCostUsd of their own, renamed to cost
  // there so that it doesn't hide this one.
  const { aiUsed, aiBlocked, estimatedCostUsd } = aiUsage ?? {};
  return (
    <section className={styles.card}>
      <h2>Inteligência Artificial e Modelos Liberados</h2>
      <p className={styles.hint}>
        Somente modelos econômicos liberados. As chaves de API ficam protegidas no backend.
      </p>
      <div className={styles.chips}>
        {asList(aiModels?.allowlist).map(({ label, purpose }) => (
          <Tooltip key={label} title={`Uso: ${purpose ?? ""}`}>
            <Chip size="small" variant="outlined" label={`${label}: permitido`} />
          </Tooltip>
        ))}
      </div>
      <p>
        {standards.map(([label, key, model], place) => (
          <span key={key}>
            {place > 0 && " · "}
            <strong>{label}:</strong> {defaults?.[key] || model}
          </span>
        ))}
      </p>
      <p>
        Consumo por modelo/canal:{" "}
        {asList(aiModels?.usage)
          .map(
            ({ model, channel, total, estimatedCostUsd: cost }) =>
              `${model}/${channel}: ${total} usos (${formatCost(cost)})`,
          )
          .join(" · ") || "sem consumo registrado nos últimos 30 dias"}
      </p>
      <p>
        Uso IA 30d: {aiUsed ?? 0} usos · {aiBlocked ?? 0} bloqueios · custo estimado{" "}
        {formatCost(estimatedCostUsd)}
      </p>
    </section>
  );
}
