/*
 * Draws the controls above a report: period, filters, refresh and export, with a line on what is
 * applied. A new period goes to onChange as soon as it is complete, while the other filters are
 * edited in ReportFilterDrawer and reach the same onChange when applied. The fields of the report
 * decide which controls appear, and filters already in force can add the filter button.
 */
import FilterListIcon from "@mui/icons-material/FilterList";
import RefreshIcon from "@mui/icons-material/Refresh";
import Badge from "@mui/material/Badge";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { formatDate } from "../../core/format/dates";
import { type Day, daysIn, type Period, quickPeriods } from "../../core/format/days";
import { PeriodFields } from "../../core/kit/period/PeriodFields";
import { QuickPeriods } from "../../core/kit/period/QuickPeriods";
import { ExportMenu } from "./ExportMenu";
import { ReportFilterDrawer } from "./ReportFilterDrawer";
import type { ReportDefinition } from "./report";
import { countFilters, type ReportFilters, reportDimensions } from "./reportFilters";
import styles from "./reports.module.css";
import type { ExportFormat, OptionsReading } from "./reportsApi";

interface Props {
  report: ReportDefinition;
  filters: ReportFilters;
  today: Day;
  options: OptionsReading;
  /**
   * Gets the whole set of filters, not just the changed fields.
   */
  onChange: (filters: ReportFilters) => void;
  onRefresh: () => void;
  canExport: boolean;
  onExport: (format: ExportFormat) => void;
  exporting: ExportFormat | null;
}

/** What the figures hold, where the period and the buttons don't say it. */
function appliedText({ dateField }: ReportDefinition, filters: ReportFilters): string {
  const count = countFilters(filters);
  const period = {
    current: "Situação atual — o período não se aplica",
    closed: `Por data de encerramento · ${formatDate(filters.from)} a ${formatDate(filters.to)}`,
    created: "",
  }[dateField];
  // Empty parts drop out before the joining. A "created" report with two filters gives "2
  // filtro(s) aplicado(s)", and without filters it gives an empty text, for which no paragraph is
  // drawn.
  return [period, count > 0 && `${count} filtro(s) aplicado(s)`].filter(Boolean).join(" · ");
}

export function ReportFilterBar({
  report,
  filters,
  today,
  options,
  onChange,
  onRefresh,
  canExport,
  onExport,
  exporting,
}: Props) {
  const [drawer, setDrawer] = useState(false);
  // A period that ends before it begins waits for its other end.
  const [edited, setEdited] = useState<{ of: ReportFilters; period: Period }>({
    of: filters,
    period: filters,
  });
  // Filters are compared by identity. A new object from outside, be it a chosen period or applied
  // filters, replaces what stood half edited in the fields; keeping `of` up to date stops this
  // from repeating.
  if (edited.of !== filters) setEdited({ of: filters, period: filters });
  const takes = (name: string) => report.filters.includes(name);
  // What came along from another report can be taken back here too.
  const withFilters =
    takes("search") || reportDimensions.some(({ name }) => takes(name)) || countFilters(filters) > 0;
  // Both must hold: a report on the current state shows no period even if its filters name one.
  const withPeriod = report.dateField !== "current" && takes("period");
  // The "12m" choice is kept for reports whose default period is longer than 90 days. 365 brings
  // it, while 90 or no default leaves it out.
  const withYear = (report.defaultDays ?? 0) > 90;
  // Serves the quick periods and the two fields alike. Only `from` and `to` are taken over, so
  // nothing else in the period can get into the filters.
  const choosePeriod = ({ from, to }: Period) => {
    // The fields take each change, the filters only a period that holds days. With day 10 to 20
    // chosen, a start moved to 25 shows in its field but isn't passed on; once the end is moved to
    // 30, both go out together. Without this state the field would jump back to 10.
    setEdited({ of: filters, period: { from, to } });
    if (daysIn({ from, to }) > 0) onChange({ ...filters, from, to });
  };
  const applied = appliedText(report, filters);
  return (
    <div>
      <div className={styles.filterBar}>
        {withPeriod && (
          <>
            <QuickPeriods
              period={filters}
              onChange={choosePeriod}
              today={today}
              periods={quickPeriods.filter(({ key }) => key !== "12m" || withYear)}
            />
            <PeriodFields
              live
              period={edited.period}
              onChange={choosePeriod}
              labels={["Data inicial", "Data final"]}
              last={today}
            />
          </>
        )}
        <div className={styles.buttons}>
          {withFilters && (
            <Badge color="primary" badgeContent={countFilters(filters)}>
              <Button
                variant="outlined"
                startIcon={<FilterListIcon />}
                aria-haspopup="dialog"
                onClick={() => setDrawer(true)}
              >
                Filtros
              </Button>
            </Badge>
          )}
          <Tooltip title="Atualizar dados">
            <IconButton aria-label="Atualizar dados" onClick={onRefresh}>
              <RefreshIcon />
            </IconButton>
          </Tooltip>
          {canExport && <ExportMenu onExport={onExport} exporting={exporting} />}
        </div>
      </div>
      {applied && <p className={styles.applied}>{applied}</p>}
      <ReportFilterDrawer
        open={drawer}
        onClose={() => setDrawer(false)}
        report={report}
        filters={filters}
        options={options}
        onApply={onChange}
      />
    </div>
  );
}
