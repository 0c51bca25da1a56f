/*
 * Splits the charts of a report into a wide and a small grid and draws each chart as a card inside
 * a boundary of its own. A grid without charts isn't drawn.
 */
import type { ReactNode } from "react";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { ChartCard } from "./ChartCard";
import type { DrillSpec, ReportChart } from "./report";
import styles from "./widgets.module.css";

interface Props {
  charts: ReportChart[];
  onDrill: (drill: DrillSpec) => void;
}

const unreadable = (text: ReactNode) => <section className={styles.card}>{text}</section>;

/** The charts of a report: the wide ones first, then the small ones. */
export function ChartGrid({ charts, onDrill }: Props) {
  const small = charts.filter(({ size }) => size === "third");
  // Anything but "third" counts as wide, so that a chart without a size still gets a place and no
  // chart lands in both grids.
  const wide = charts.filter(({ size }) => size !== "third");
  return [wide, small].map(
    (row) =>
      row.length > 0 && (
        <div key={row === small ? "small" : "wide"} className={row === small ? styles.thirds : styles.halves}>
          {row.map((chart) => (
            <RowBoundary key={chart.key} record={chart} frame={unreadable}>
              <ChartCard chart={chart} onDrill={onDrill} />
            </RowBoundary>
          ))}
        </div>
      ),
  );
}
