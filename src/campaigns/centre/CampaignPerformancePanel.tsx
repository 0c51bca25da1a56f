/*
 * Shows sent messages, replies and failures over a chosen period, with a chart by day.
 * CampaignPerformancePanel holds the frame and the period select, and shows placeholders until
 * there is data. Figures then draws the totals and either the chart or a text for a period without
 * activity, and Trend adds the change next to the sent messages. The period itself belongs to the
 * parent, which hears of a new one through onDays.
 */
import FailedIcon from "@mui/icons-material/ErrorOutlineOutlined";
import RepliesIcon from "@mui/icons-material/ForumOutlined";
import SentIcon from "@mui/icons-material/SendOutlined";
import NativeSelect from "@mui/material/NativeSelect";
import type { ReactNode } from "react";
import { AxisChart } from "../../core/chart/AxisChart";
import { asList } from "../../core/data/records";
import { formatDayMonth } from "../../core/format/dates";
import { formatCount, formatPercent } from "../../core/format/numbers";
import { formerRows } from "../../core/kit/show/formerRows";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { type Tone, toneColors } from "../../core/kit/show/toneColors";
import type { CampaignOverview } from "../campaign";
import { trendOf } from "./campaignTrend";
import styles from "./panels.module.css";
import type { OverviewDays } from "./useCenterCampaigns";

interface Props {
  /** Nothing while it loads. */
  data: CampaignOverview | undefined;
  /** The figures are those of other days. */
  former: boolean;
  /**
   * The select offers 7, 30 and 90 and casts its value to this type unchecked, so options and type
   * must be changed together.
   */
  days: OverviewDays;
  onDays: (days: OverviewDays) => void;
}

interface StatProps {
  icon: ReactNode;
  tone: Tone;
  value: number;
  label: string;
  /**
   * Extra content after the label; the sent figure uses it for its trend.
   */
  children?: ReactNode;
}

function Stat({ icon, tone, value, label, children }: StatProps) {
  return (
    <div className={styles.stat}>
      <span style={{ color: toneColors(tone).main }}>{icon}</span>
      <strong>{formatCount(value)}</strong>
      <span>{label}</span>
      {children}
    </div>
  );
}

/**
 * The sign is told by arrow, colour and spoken label, so the number is shown without it: -12 gives
 * a downward arrow and the percentage of 12. A change of exactly 0 counts as upward.
 */
function Trend({ performance }: { performance: CampaignOverview["performance"] }) {
  const percent = trendOf(performance);
  // Null means that there is no trend to give, which differs from 0: nothing is drawn at all.
  if (percent === null) return null;
  return (
    <span className={styles.trend} data-tone={percent >= 0 ? "success" : "danger"}>
      <span role="img" aria-label={percent >= 0 ? "subiu" : "caiu"}>
        {percent >= 0 ? "↑" : "↓"}
      </span>
      {formatPercent(Math.abs(percent))}
    </span>
  );
}

/** What the company's campaigns have brought over some days. */
export function CampaignPerformancePanel({ data, former, days, onDays }: Props) {
  // Missing until the overview is there, in which case the skeleton takes the place of Figures.
  // The header stays, so the period can be changed meanwhile.
  const performance = data?.performance;
  return (
    <section className={styles.panel} aria-label="Desempenho geral">
      <header>
        <h2>Desempenho geral</h2>
        <NativeSelect
          disableUnderline
          className={styles.period}
          value={days}
          onChange={({ target }) => onDays(Number(target.value) as OverviewDays)}
          inputProps={{ "aria-label": "Período" }}
        >
          {[7, 30, 90].map((count) => (
            <option key={count} value={count}>
              Últimos {count} dias
            </option>
          ))}
        </NativeSelect>
      </header>
      <div {...formerRows(former)}>
        {performance ? <Figures {...performance} /> : <SkeletonRows rows={3} />}
      </div>
    </section>
  );
}

/**
 * Takes the performance object itself as its props, which is why the panel spreads it and why the
 * whole can be handed on to Trend.
 */
function Figures(performance: CampaignOverview["performance"]) {
  const { sent, replied, replyRate, failed } = performance;
  const days = asList(performance.series);
  // The rate stands in brackets after the replies label. A missing rate leaves the brackets out,
  // whereas a rate of 0 is a real result and is shown.
  const rate = replyRate === null || replyRate === undefined ? "" : ` (${formatPercent(replyRate, 2)})`;
  // The empty text needs all three totals to be nothing; Number makes null, undefined and "0"
  // count as such. With sent 0, replied 0 and failed 3 the chart is still drawn, although it plots
  // sent messages and replies but not failures.
  return (
    <>
      <div className={styles.stats}>
        <Stat icon={<SentIcon />} tone="success" value={sent} label="Mensagens enviadas">
          <Trend performance={performance} />
        </Stat>
        <Stat icon={<RepliesIcon />} tone="primary" value={replied} label={`Respostas${rate}`} />
        <Stat icon={<FailedIcon />} tone="danger" value={failed} label="Falhas" />
      </div>
      {[sent, failed, replied].every((count) => !Number(count)) ? (
        <p className={styles.nothing}>Sem envios neste período.</p>
      ) : (
        <AxisChart
          height={190}
          label="Gráfico de envios por dia"
          points={days.map(({ day }) => formatDayMonth(day))}
          series={[
            {
              label: "Enviadas",
              color: "var(--success)",
              as: "area",
              values: days.map((point) => point.sent),
            },
            {
              label: "Respostas",
              color: "var(--primary)",
              as: "area",
              values: days.map((point) => point.replied),
            },
          ]}
        />
      )}
    </>
  );
}
