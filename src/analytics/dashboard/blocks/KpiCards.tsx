/*
 * Draws the four headline cards: open, waiting and finished conversations, and the average
 * satisfaction. The figures come from the dashboard's numbers by way of formatters that also take
 * unknown values. The first three cards lead to the matching list of conversations, and the last
 * one calls back to the parent.
 */
import HourglassEmpty from "@mui/icons-material/HourglassEmpty";
import SentimentSatisfiedAlt from "@mui/icons-material/SentimentSatisfiedAlt";
import SupportAgent from "@mui/icons-material/SupportAgent";
import TaskAlt from "@mui/icons-material/TaskAlt";
import { useNavigate } from "react-router";
import { known } from "../../../core/format/known";
import { formatCount } from "../../../core/format/numbers";
import { paths } from "../../../core/routes/paths";
import styles from "../dashboard.module.css";
import type { DashboardKpis } from "../dashboardData";
import { headline, oneDecimal, queueFooter } from "../dashboardFigures";
import { KpiCard } from "./KpiCard";

/**
 * `onSatisfaction` comes from the parent because its card opens no address here; what it shows is
 * the parent's choice.
 */
export function KpiCards({ kpis, onSatisfaction }: { kpis: DashboardKpis; onSatisfaction: () => void }) {
  const navigate = useNavigate();
  const { satisfactionAvg, satisfactionCount } = kpis;
  // An average counts only with ratings behind it. A count of 0, null or undefined leads to the
  // dash, which matters for older answers: without any ratings they are converted to an average of
  // 0 with a count of 0, and that would look like a terrible score. The `typeof` check also lets
  // TypeScript treat the average as a number where `rated` holds.
  const rated = typeof satisfactionAvg === "number" && Boolean(satisfactionCount);
  return (
    <div className={styles.grid}>
      <KpiCard
        title="Em atendimento"
        value={headline(kpis.openTickets)}
        footer={`Total no período: ${headline(kpis.periodTickets)}`}
        color="#16a34a"
        icon={<SupportAgent />}
        onClick={() => navigate(paths.attendanceView("em-atendimento"))}
        actionLabel="Abrir"
      />
      <KpiCard
        title="Aguardando"
        value={headline(kpis.pendingTickets)}
        footer={queueFooter(kpis)}
        color="#f59e0b"
        icon={<HourglassEmpty />}
        onClick={() => navigate(paths.attendanceView("aguardando"))}
        actionLabel="Ver fila"
      />
      <KpiCard
        title="Finalizados"
        value={headline(kpis.closedTickets)}
        footer="Período selecionado"
        color="#ef4444"
        icon={<TaskAlt />}
        onClick={() => navigate(paths.finishedTickets())}
        actionLabel="Ver"
      />
      <KpiCard
        title="Satisfação média"
        value={rated ? oneDecimal(satisfactionAvg) : "—"}
        footer={`${known(satisfactionCount, formatCount)} avaliações`}
        color="#2563eb"
        icon={<SentimentSatisfiedAlt />}
        onClick={onSatisfaction}
        actionLabel="Ver detalhes"
      />
    </div>
  );
}
