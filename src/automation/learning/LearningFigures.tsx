/*
 * Draws a dashboard that its caller has loaded as four metric cards and three lists. Missing parts
 * become zeros or empty lists, so the layout stands before the first answer. Whether `dashboard`
 * itself is there then tells figures not read yet from figures that are really zero.
 */
import FallbackIcon from "@mui/icons-material/AltRoute";
import WeekIcon from "@mui/icons-material/DateRange";
import AutomationIcon from "@mui/icons-material/SmartToyOutlined";
import TodayIcon from "@mui/icons-material/Today";
import Chip from "@mui/material/Chip";
import type { Loaded } from "../../core/data/useLoad";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { MetricCard } from "../../core/kit/show/MetricCard";
import kit from "../../core/kit/show/pageKit.module.css";
import styles from "./AutomationLearning.module.css";
import type { AutomationLearningDashboard } from "./automationFailure";

function WeekCard({ title, children }: { title: string; children: React.ReactNode }) {
  return (
    <section className={kit.card}>
      <h2 className={styles.cardTitle}>
        {title} <small>· 7 dias</small>
      </h2>
      {children}
    </section>
  );
}

/**
 * The names serve as keys, so each should occur once in its list. The lines keep the order in
 * which they are given.
 */
const Totals = ({ lines }: { lines: [name: string, total: number][] }) => (
  <ul className={styles.totals}>
    {lines.map(([name, total]) => (
      <li key={name}>
        <span>{name}</span>
        <strong>{total}</strong>
      </li>
    ))}
  </ul>
);

/** How often the automation failed, and where. */
export function LearningFigures({ of }: { of: Loaded<AutomationLearningDashboard> }) {
  const { data: dashboard, loading } = of;
  // The defaults work in two steps: without a dashboard the empty object is taken apart, and each
  // part missing from it gets its own default. The same goes for `summary` below.
  const { summary = {}, repeatedWords = [], byConnection = [], byFlow = [] } = dashboard ?? {};
  const { today = 0, last7Days = 0, autoResolutionRate = 0, fallbackRate = 0 } = summary;
  // The rates are taken as percentages already and only get their sign: 40 shows as "40%". `as
  // const` keeps each line a tuple, so that tone and icon have their exact types when the line is
  // taken apart below.
  const figures = [
    ["Falhas hoje", today, "Itens que precisam de ajuste", "danger", TodayIcon],
    ["Falhas 7 dias", last7Days, "Volume recente", "warning", WeekIcon],
    ["Resolução auto", `${autoResolutionRate}%`, "Sem intervenção humana", "success", AutomationIcon],
    ["Fallback", `${fallbackRate}%`, "Falha x volume total", "info", FallbackIcon],
  ] as const;
  // The cards get `undefined` until there is a dashboard, so a default 0 can't pass for a real
  // figure, and the note about no recurring words waits likewise. On a later reload the former
  // figures stay, without the loading look.
  return (
    <>
      <LoadNotice of={of} unread="Não foi possível carregar os números." />
      <div className={styles.figures}>
        {figures.map(([label, value, hint, tone, Icon]) => (
          <MetricCard
            key={label}
            icon={<Icon />}
            label={label}
            value={dashboard && value}
            hint={hint}
            tone={tone}
            loading={loading && !dashboard}
          />
        ))}
      </div>
      <div className={styles.week}>
        <WeekCard title="Palavras repetidas">
          <div className={styles.words}>
            {repeatedWords.map(({ word, total }) => (
              <Chip key={word} size="small" label={`${word} (${total})`} />
            ))}
            {dashboard && !repeatedWords.length && <p>Nenhuma palavra recorrente encontrada.</p>}
          </div>
        </WeekCard>
        <WeekCard title="Falhas por conexão">
          <Totals lines={byConnection.map(({ connection, total }) => [connection, total])} />
        </WeekCard>
        <WeekCard title="Fluxos e intenções com erro">
          <Totals lines={byFlow.map(({ flow, total }) => [flow, total])} />
        </WeekCard>
      </div>
    </>
  );
}
