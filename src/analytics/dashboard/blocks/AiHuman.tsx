/*
 * Shows how the conversations of the period split between automation, people and both, as a ring
 * with a legend beside it. The slices come from the chart list of the answer, while the legend
 * reads the separate totals and percentages. Without conversations the ring gives way to a
 * sentence, and the legend stays.
 */
import { PieChart } from "../../../core/chart/PieChart";
import { formatCount, formatPercent } from "../../../core/format/numbers";
import { safeColor } from "../../../core/theme/chosenColor";
import styles from "../dashboard.module.css";
import type { AiAttendance } from "../dashboardData";
import { Panel } from "./Panel";

const title = "Atendimentos IA x Humano";

export function AiHuman({ attendance }: { attendance: AiAttendance }) {
  const { total, chart } = attendance;
  // `Number` keeps the sum below an addition: values that came as the texts "6" and "3" would
  // otherwise be joined instead of added. A colour that `safeColor` doesn't give back becomes
  // grey.
  const slices = chart.map(({ name, value, color }) => ({
    label: name,
    value: Number(value),
    color: safeColor(color) ?? "#94a3b8",
  }));
  // The labels on the ring are shares of the slices, not of `total`. Slices of 6, 3 and 1 add up
  // to 10 and read 60%, 30% and 10%. Falling back to 1 avoids dividing by zero when the slices are
  // empty or all zero.
  const sum = slices.reduce((all, { value }) => all + value, 0) || 1;
  // Built once, as both branches below use it. Its three colours are fixed here, while the slices
  // take theirs from the answer.
  const legend = (
    <ul className={styles.legend}>
      {[
        { name: "IA", count: attendance.aiTotal, percent: attendance.aiPercent, color: "#8b5cf6" },
        { name: "Humano", count: attendance.humanTotal, percent: attendance.humanPercent, color: "#0ea5e9" },
        { name: "Misto", count: attendance.mixedTotal, percent: attendance.mixedPercent, color: "#f59e0b" },
      ].map(({ name, count, percent, color }) => (
        <li key={name}>
          <span className={styles.dot} style={{ background: color }} />
          <div>
            <strong>{name}</strong>
            <small>{formatCount(count)} atendimentos</small>
          </div>
          <b>{formatPercent(percent)}</b>
        </li>
      ))}
    </ul>
  );
  return (
    <Panel
      title={title}
      text="Percentual de atendimentos resolvidos no periodo."
      chip={`${formatCount(total)} atendimentos`}
    >
      {total > 0 ? (
        <PieChart
          label={title}
          height={230}
          outer={92}
          inner={58}
          slices={slices}
          name={({ label, value }) => `${label} ${Math.round((value / sum) * 100)}%`}
          legend={legend}
        />
      ) : (
        <div className={styles.noPie}>
          <p className={styles.nothing}>Não disponível no período</p>
          {legend}
        </div>
      )}
    </Panel>
  );
}
