import { formatMinutes } from "../../core/format/durations";
import styles from "./BoardMetricsStrip.module.css";
import type { BoardMetrics } from "./board";
import { Figure } from "./Figure";

interface Props {
  waiting: number;
  open: number;
  automation: number;
  /** Nothing while they aren't known. */
  metrics: BoardMetrics | null;
}

export function BoardMetricsStrip({ waiting, open, automation, metrics }: Props) {
  const longest = metrics?.longestWaitMinutes;
  return (
    <div role="group" aria-label="Indicadores do quadro" className={styles.strip}>
      <Figure label="Fila total" value={waiting + automation} hint="aguardando e automação" />
      <Figure label="Em atendimento" value={open} hint="no momento" />
      <Figure label="Encerrados hoje" value={metrics?.closedToday ?? "…"} hint="desde as 00h" />
      <Figure label="Na automação" value={automation} hint="sem atendente" />
      <Figure
        label="Espera média"
        value={metrics ? formatMinutes(metrics.averageWaitMinutes) : "…"}
        hint={longest ? `maior: ${formatMinutes(longest)}` : "de quem aguarda"}
      />
    </div>
  );
}
