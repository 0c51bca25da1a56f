/*
 * Lays out one pipeline's summary as a row of metric cards, sending the figures through known with
 * a formatter for counts or for money. It fetches nothing itself: the caller hands over the
 * summary and says whether it is still being read.
 */
import AlarmIcon from "@mui/icons-material/AlarmOutlined";
import WonIcon from "@mui/icons-material/EmojiEventsOutlined";
import LostIcon from "@mui/icons-material/HighlightOff";
import StaleIcon from "@mui/icons-material/HourglassBottomOutlined";
import ValueIcon from "@mui/icons-material/PaidOutlined";
import OpenIcon from "@mui/icons-material/WorkOutlined";
import { known } from "../../core/format/known";
import { formatBrl, formatCount } from "../../core/format/numbers";
import { MetricCard } from "../../core/kit/show/MetricCard";
import kit from "../../core/kit/show/pageKit.module.css";
import type { CrmSummary } from "./crmService";

/** How the chosen pipeline does. */
export function CrmMetrics({ summary, loading }: { summary: CrmSummary | undefined; loading: boolean }) {
  // Without a summary the empty object leaves every figure undefined, so the cards are still drawn
  // and known decides what stands in them.
  const { openCount, openValue, wonMonth, wonMonthValue, lostMonth, stale, overdue } = summary ?? {};
  // The label is also the React key below, so two cards may not share one.
  const cards = [
    { label: "Em andamento", tone: "primary", value: known(openCount, formatCount), Icon: OpenIcon },
    { label: "Valor em aberto", tone: "success", value: known(openValue, formatBrl), Icon: ValueIcon },
    {
      label: "Ganhos no mês",
      tone: "success",
      value: known(wonMonth, formatCount),
      hint: known(wonMonthValue, formatBrl),
      Icon: WonIcon,
    },
    { label: "Perdidos no mês", tone: "danger", value: known(lostMonth, formatCount), Icon: LostIcon },
    { label: "Parados > 7 dias", tone: "warning", value: known(stale, formatCount), Icon: StaleIcon },
    { label: "Ações atrasadas", tone: "danger", value: known(overdue, formatCount), Icon: AlarmIcon },
  ];
  // Icon is split off because JSX needs a capitalised component, while MetricCard takes a finished
  // element.
  return (
    <div className={kit.metrics}>
      {cards.map(({ Icon, ...card }) => (
        <MetricCard key={card.label} {...card} icon={<Icon />} loading={loading} />
      ))}
    </div>
  );
}
