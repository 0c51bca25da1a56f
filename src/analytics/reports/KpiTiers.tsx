/*
 * Draws the headline numbers in two groups, primary before secondary, and skips a group without
 * any. While loading, the cards stay in place with their labels but lose their values.
 */
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { ReportKpiCard } from "./ReportKpiCard";
import type { DrillSpec, ReportKpi } from "./report";
import styles from "./widgets.module.css";

interface Props {
  kpis: ReportKpi[];
  loading: boolean;
  onDrill: (drill: DrillSpec) => void;
}

/**
 * Without `value` the card shows "…", and without `previous` KpiDelta draws nothing, so no old
 * number stands beside new filters.
 */
const asked = ({ value, previous, ...kpi }: ReportKpi): ReportKpi => kpi;

/** The headline numbers, the important ones larger and first. */
export function KpiTiers({ kpis, loading, onDrill }: Props) {
  return (["primary", "secondary"] as const).map((tier) => {
    // A number without a tier counts as primary.
    const own = kpis.filter((kpi) => (kpi.tier ?? "primary") === tier);
    if (own.length === 0) return null;
    return (
      <div key={tier} className={styles.kpis} aria-busy={loading}>
        {own.map((kpi) => (
          <RowBoundary key={kpi.key} record={kpi}>
            {() => (
              <ReportKpiCard
                kpi={loading ? asked(kpi) : kpi}
                small={tier === "secondary"}
                onDrill={onDrill}
              />
            )}
          </RowBoundary>
        ))}
      </div>
    );
  });
}
