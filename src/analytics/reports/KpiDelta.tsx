/*
 * Shows how far a figure moved from the period before, with an arrow, the change and a colour. The
 * arrow follows the sign alone and the colour follows isBetter, so a fall can show as good.
 */
import ArrowDownward from "@mui/icons-material/ArrowDownward";
import ArrowUpward from "@mui/icons-material/ArrowUpward";
import { figureOf } from "../../core/format/numbers";
import type { ReportKpi } from "./report";
import { formatDelta, formatReportValue } from "./reportValue";
import styles from "./widgets.module.css";

/** Whether a change is good news: nothing when there is none, or when neither way is better. */
export function isBetter({ better, delta }: Pick<ReportKpi, "better" | "delta">): boolean | undefined {
  if (!delta || !better) return undefined;
  // With better "down" a delta of -5 compares false with false and is good; +5 compares false with
  // true and is bad.
  return (better === "up") === delta > 0;
}

/** How a figure compares with the period before. */
export function KpiDelta({ kpi }: { kpi: ReportKpi }) {
  const { previous, better, format } = kpi;
  const delta = figureOf(kpi.delta);
  // An earlier figure of 0 is still a figure and passes; what may be missing then is the change,
  // which gets a dash and a note below.
  if (previous === undefined || previous === null) return null;
  if (delta === undefined) {
    return (
      <span className={styles.delta}>
        <span>—</span>
        <small>sem base anterior</small>
      </span>
    );
  }
  const good = isBetter({ better, delta });
  const Arrow = delta > 0 ? ArrowUpward : ArrowDownward;
  return (
    <span className={styles.delta} title={`Período anterior: ${formatReportValue(previous, format)}`}>
      <span className={good === undefined ? undefined : good ? styles.good : styles.bad}>
        {delta === 0 ? "— " : <Arrow fontSize="inherit" titleAccess={delta > 0 ? "aumento" : "queda"} />}
        {formatDelta(delta)}
      </span>
      <small>vs. período anterior</small>
    </span>
  );
}
