/*
 * Draws one headline number with its icon, label, value and change. The same content goes into a
 * button when there are records to open, and into a plain group otherwise. A click passes the
 * number's key and label on as a drill.
 */
import { WholeFigure } from "../../core/kit/show/WholeFigure";
import { HelpTip } from "./HelpTip";
import { KpiDelta } from "./KpiDelta";
import type { DrillSpec, ReportKpi } from "./report";
import { KpiIcon, reportToneColors } from "./reportLook";
import { formatReportValue } from "./reportValue";
import styles from "./widgets.module.css";

interface Props {
  kpi: ReportKpi;
  small: boolean;
  onDrill: (drill: DrillSpec) => void;
}

/** One headline number; with records behind it the whole card is a button. */
export function ReportKpiCard({ kpi, small, onDrill }: Props) {
  const { key, label, help, value, format, tone, icon, drillable } = kpi;
  // Undefined means that the value is still awaited, as KpiTiers leaves it out while loading. Null
  // isn't caught here and goes to formatReportValue.
  const shown = value === undefined ? "…" : formatReportValue(value, format);
  // An aria-label takes the place of the content for screen readers, so the value has to be part
  // of it.
  const name = `${label}: ${shown}`;
  const content = (
    <>
      <span className={styles.kpiIcon} style={reportToneColors(tone)} aria-hidden>
        <KpiIcon name={icon} />
      </span>
      <span className={styles.kpiText}>
        <span className={styles.kpiLabel} title={label}>
          {label}
        </span>
        <strong>
          <WholeFigure>{shown}</WholeFigure>
        </strong>
        <KpiDelta kpi={kpi} />
      </span>
    </>
  );
  const look = `${styles.kpi} ${small ? styles.small : ""} ${help ? styles.helped : ""}`;
  // The help icon lies beside the card, not in it: a button can't hold another button, and a click
  // on the help must not open the records.
  return (
    <div className={styles.kpiPlace}>
      {drillable ? (
        <button
          type="button"
          className={look}
          aria-label={`${name} — ver registros`}
          onClick={() => onDrill({ kpi: key, label })}
        >
          {content}
        </button>
      ) : (
        <div className={look} role="group" aria-label={name}>
          {content}
        </div>
      )}
      {help && <HelpTip name={`Ajuda: ${label}`} text={help} className={styles.kpiHelp} />}
    </div>
  );
}
