/*
 * Sums up the period in a short list of terms and values: the resolution rate, conversations per
 * hour and how many attendants have open ones. The calculations are left to the shared figure
 * helpers.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import styles from "../dashboard.module.css";
import { busyAgents, resolutionRate, ticketsPerHour } from "../dashboardFigures";
import type { LoadedDashboard } from "../useDashboardData";
import { Panel } from "./Panel";
import { Pill } from "./Pill";

/**
 * Takes the period along with the data, as the hourly rate depends on both. The last entry is a
 * fixed text that doesn't look at `data`.
 */
export function OperationalSummary({ data, period }: LoadedDashboard) {
  return (
    <Panel
      title="Resumo operacional"
      icon={<CheckCircle fontSize="small" sx={{ color: "#16a34a" }} aria-hidden />}
    >
      <dl className={styles.summary}>
        <dt>Taxa de resolução</dt>
        <dd>{resolutionRate(data.kpis)}</dd>
        <dt>Atendimentos por hora</dt>
        <dd>{ticketsPerHour(data.kpis, period)}</dd>
        <dt>Agentes com atendimento aberto</dt>
        <dd>{busyAgents(data.attendants)}</dd>
        <dt>Status do dashboard</dt>
        <dd>
          <Pill>Dados carregados</Pill>
        </dd>
      </dl>
    </Panel>
  );
}
