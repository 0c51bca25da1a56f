/*
 * Draws a strip of five indicators from a list of cells. Two of them, the average time and the
 * attendants online, are read from the data. The other three hold a fixed placeholder and a line
 * saying that they aren't available. The markup is the same for all, so a cell is changed in the
 * list alone.
 */
import AvTimer from "@mui/icons-material/AvTimer";
import CallMissedOutgoing from "@mui/icons-material/CallMissedOutgoing";
import HeadsetMic from "@mui/icons-material/HeadsetMic";
import QuestionAnswerOutlined from "@mui/icons-material/QuestionAnswerOutlined";
import VerifiedOutlined from "@mui/icons-material/VerifiedOutlined";
import { formatCount } from "../../../core/format/numbers";
import styles from "../dashboard.module.css";
import type { DashboardData } from "../dashboardData";
import { formatDashboardMinutes, headline, presenceOf, unknown } from "../dashboardFigures";

/**
 * Shared by the cells that have no figure to read.
 */
const missing = "Indicador não disponível";

export function ServiceIndicators({ data }: { data: DashboardData }) {
  // Empty when the presence isn't known, and then both the value and the line below it change.
  // With 3 online out of 8 the cell shows the 3 above "de 8 no escopo".
  const presence = presenceOf(data.attendants);
  // `unknown` is the imported placeholder text here, not the TypeScript type. The labels double as
  // keys, so they have to differ.
  const cells = [
    { label: "SLA hoje", icon: <VerifiedOutlined />, value: unknown, detail: missing },
    {
      label: "Tempo médio de atendimento",
      icon: <AvTimer />,
      value: headline(data.kpis.avgSupportTime, formatDashboardMinutes),
      detail: "No período selecionado",
    },
    { label: "Taxa de resposta", icon: <QuestionAnswerOutlined />, value: unknown, detail: missing },
    { label: "Taxa de abandono", icon: <CallMissedOutgoing />, value: unknown, detail: missing },
    {
      label: "Atendentes online",
      icon: <HeadsetMic />,
      value: presence ? formatCount(presence.online) : unknown,
      detail: presence ? `de ${formatCount(presence.all)} no escopo` : "Presença não disponível",
    },
  ];
  return (
    <div className={`${styles.strip} ${styles.five}`}>
      {cells.map(({ label, icon, value, detail }) => (
        <section key={label} className={styles.cell} aria-label={label}>
          <span className={styles.cellIcon} aria-hidden>
            {icon}
          </span>
          <div>
            <span className={styles.cellLabel}>{label}</span>
            <strong className={styles.cellValue}>{value}</strong>
            <small>{detail}</small>
          </div>
        </section>
      ))}
    </div>
  );
}
