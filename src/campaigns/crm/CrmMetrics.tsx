import AlarmIcon from "@mui/icons-material/AlarmOutlined";
import WonIcon from "@mui/icons-material/EmojiEventsOutlined";
import LostIcon from "@mui/icons-material/HighlightOff";
import StaleIcon from "@mui/icons-material/HourglassBottomOutlined";
import ValueIcon from "@mui/icons-material/PaidOutlined";
import OpenIcon from "@mui/icons-material/WorkOutlined";
import { formatBrl, formatCount } from "../../core/format/numbers";
import { MetricCard } from "../../core/kit/show/MetricCard";
import kit from "../../core/kit/show/pageKit.module.css";
import type { CrmSummary } from "./crmService";

/** How the chosen pipeline does. */
export function CrmMetrics({ summary }: { summary: CrmSummary | undefined }) {
  const { openCount, openValue, wonMonth, wonMonthValue, lostMonth, stale, overdue } = summary ?? {};
  const count = (value: number | undefined) => (typeof value === "number" ? formatCount(value) : "—");
  const cards = [
    { label: "Em andamento", tone: "primary", value: count(openCount), Icon: OpenIcon },
    { label: "Valor em aberto", tone: "success", value: formatBrl(openValue), Icon: ValueIcon },
    {
      label: "Ganhos no mês",
      tone: "success",
      value: count(wonMonth),
      hint: formatBrl(wonMonthValue),
      Icon: WonIcon,
    },
    { label: "Perdidos no mês", tone: "danger", value: count(lostMonth), Icon: LostIcon },
    { label: "Parados > 7 dias", tone: "warning", value: count(stale), Icon: StaleIcon },
    { label: "Ações atrasadas", tone: "danger", value: count(overdue), Icon: AlarmIcon },
  ];
  return (
    <div className={kit.metrics}>
      {cards.map(({ Icon, ...card }) => (
        <MetricCard key={card.label} {...card} icon={<Icon />} loading={!summary} />
      ))}
    </div>
  );
}
