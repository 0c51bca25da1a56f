/*
 * Draws a strip of six labelled values about the loaded dashboard, among them the resolution rate,
 * the current queue and the moment of the last update. It needs the period for the hourly rate and
 * `at` for the time stamp, besides the figures themselves.
 */
import dayjs from "dayjs";
import { formatCount } from "../../../core/format/numbers";
import styles from "../dashboard.module.css";
import { resolutionRate, ticketsPerHour, unavailable } from "../dashboardFigures";
import type { LoadedDashboard } from "../useDashboardData";
import { Pill } from "./Pill";

export function StatusStrip({ data: { kpis }, period, at }: LoadedDashboard) {
  const { activeConnections, pendingTickets } = kpis;
  // Label to value, drawn in the order written here. The `typeof` checks let 0 through as a real
  // figure, so an empty queue is still counted, while null and undefined read as unavailable.
  const cells = {
    "Taxa de resolução": resolutionRate(kpis),
    "Fila atual":
      typeof pendingTickets === "number" ? `${formatCount(pendingTickets)} aguardando` : unavailable,
    "Atendimentos/hora": ticketsPerHour(kpis, period),
    "Conexões ativas": typeof activeConnections === "number" ? formatCount(activeConnections) : unavailable,
    "Consulta de indicadores": <Pill>Atualizada</Pill>,
    "Última atualização": dayjs(at).format("DD/MM/YYYY HH:mm:ss"),
  };
  return (
    <dl className={`${styles.strip} ${styles.six}`}>
      {Object.entries(cells).map(([label, value]) => (
        <div key={label} className={styles.cell}>
          <dt className={styles.cellLabel}>{label}</dt>
          <dd className={styles.cellValue}>{value}</dd>
        </div>
      ))}
    </dl>
  );
}
