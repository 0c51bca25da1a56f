/*
 * Draws the row of six figures above the board from the counts it is given, without fetching
 * anything. Whatever isn't known yet shows as an ellipsis, so the strip keeps its shape.
 */
import { formatMinutes } from "../../core/format/durations";
import styles from "./BoardMetricsStrip.module.css";
import type { BoardMetrics } from "./board";
import { Figure } from "./Figure";

const unknown = "…";

interface Props {
  /** All of them are absent while they aren't known. */
  waiting: number | undefined;
  open: number | undefined;
  automation: number | undefined;
  metrics: BoardMetrics | null;
}

export function BoardMetricsStrip({ waiting, open, automation, metrics }: Props) {
  // A sum needs both counts: 4 waiting and 3 in automation give 7, but 4 and an absent count give
  // the ellipsis, not a misleading 4.
  const queued = waiting === undefined || automation === undefined ? unknown : waiting + automation;
  // Zero, null and absent all count as no longest wait, and the hint then falls back to its
  // general words.
  const longest = metrics?.longestWaitMinutes;
  return (
    <div role="group" aria-label="Indicadores do quadro" className={styles.strip}>
      <Figure label="Fila total" value={queued} hint="aguardando e automação" />
      <Figure label="Em atendimento" value={open ?? unknown} hint="no momento" />
      <Figure label="Encerrados hoje" value={metrics?.closedToday ?? unknown} hint="desde as 00h" />
      <Figure label="Na automação" value={automation ?? unknown} hint="sem atendente" />
      <Figure
        label="Espera média"
        value={metrics ? formatMinutes(metrics.averageWaitMinutes) : unknown}
        hint={longest ? `maior: ${formatMinutes(longest)}` : "de quem aguarda"}
      />
    </div>
  );
}
