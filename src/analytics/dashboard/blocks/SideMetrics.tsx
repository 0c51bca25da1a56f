/*
 * Stacks four smaller figures beside the main content: messages received and sent, the average
 * wait and the active connections. Each value is turned into text before it reaches the little
 * component that draws it, so that component knows nothing of unknown figures.
 */
import CallMade from "@mui/icons-material/CallMade";
import CallReceived from "@mui/icons-material/CallReceived";
import HubOutlined from "@mui/icons-material/HubOutlined";
import Schedule from "@mui/icons-material/Schedule";
import type { ReactNode } from "react";
import styles from "../dashboard.module.css";
import type { DashboardKpis } from "../dashboardData";
import { formatDashboardMinutes, headline } from "../dashboardFigures";

/**
 * Expects a finished text as `value`. The line below it is fixed and the same for every metric,
 * and the icon is hidden from screen readers because the label already says what the figure is.
 */
function SideMetric({ label, value, icon }: { label: string; value: string; icon: ReactNode }) {
  return (
    <div className={styles.sideMetric}>
      <div>
        <span>{label}</span>
        <strong>{value}</strong>
        <small>Sem comparação</small>
      </div>
      <span className={styles.cellIcon} aria-hidden>
        {icon}
      </span>
    </div>
  );
}

/**
 * `headline` takes the plain counts as they are; the wait is in minutes and needs the formatter
 * for times as a second argument.
 */
export function SideMetrics({ kpis }: { kpis: DashboardKpis }) {
  return (
    <div className={styles.side}>
      <SideMetric label="Mensagens recebidas" value={headline(kpis.messagesIn)} icon={<CallReceived />} />
      <SideMetric label="Mensagens enviadas" value={headline(kpis.messagesOut)} icon={<CallMade />} />
      <SideMetric
        label="Tempo médio de espera"
        value={headline(kpis.avgWaitTime, formatDashboardMinutes)}
        icon={<Schedule />}
      />
      <SideMetric label="Conexões ativas" value={headline(kpis.activeConnections)} icon={<HubOutlined />} />
    </div>
  );
}
