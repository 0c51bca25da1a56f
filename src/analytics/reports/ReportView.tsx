/*
 * Reads the figures and one page of rows of a report as a single answer and lays out filter bar,
 * numbers, charts and table from it. The filters belong to the parent: onFilters hands up a
 * change, and the new filters come back as the key of another reading. A click on a number, a
 * chart or a group sets the drill, which opens DrillDialog with the same filters. The export props
 * pass through to bar and dialog unchanged.
 */
import { useState } from "react";
import { useNumberedList } from "../../core/data/useNumberedList";
import type { Day } from "../../core/format/days";
import { formerRows } from "../../core/kit/show/formerRows";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { ChartGrid } from "./ChartGrid";
import { DrillDialog } from "./DrillDialog";
import { HelpTip } from "./HelpTip";
import { KpiTiers } from "./KpiTiers";
import { openRecord } from "./openRecord";
import { ReportFilterBar } from "./ReportFilterBar";
import { ReportTable } from "./ReportTable";
import type { DrillSpec, ReportDefinition, ReportRow, ReportRowsPage } from "./report";
import type { ReportFilters } from "./reportFilters";
import styles from "./reports.module.css";
import {
  type Drill,
  type ExportFormat,
  fetchReportData,
  fetchReportRows,
  type OptionsReading,
} from "./reportsApi";

interface Props {
  report: ReportDefinition;
  filters: ReportFilters;
  onFilters: (filters: ReportFilters) => void;
  today: Day;
  options: OptionsReading;
  canExport: boolean;
  onExport: (format: ExportFormat, drill?: Drill) => void;
  exporting: ExportFormat | null;
}

/**
 * Makes the drill for a clicked group, such as "Fila: Suporte" from the title "Fila" and the label
 * "Suporte". Undefined fields are left out, but a groupValue of null is kept, so a group that
 * stands for no value can still be selected.
 */
const groupOf = (
  { groupTitle, groupBy }: ReportRowsPage,
  { groupLabel, groupValue }: ReportRow,
): DrillSpec => ({
  label: `${groupTitle ?? "Grupo"}: ${groupLabel}`,
  ...(groupBy !== undefined && { groupBy }),
  ...(groupValue !== undefined && { groupValue }),
});

/** One report: what it is, its filters, headline numbers, charts and table. */
export function ReportView({ report, filters, onFilters, today, options, ...exporting }: Props) {
  const { key, title, help, subtitle } = report;
  // Null while no dialog is open.
  const [drill, setDrill] = useState<DrillSpec | null>(null);
  // The key holds the filters but not the report. That is enough because ReportCategories mounts
  // this component anew for each report; used without such a key, it would have to name the report
  // here. What remains in `pages` is the paging for the table.
  const { answer, former, loading, error, reload, ...pages } = useNumberedList(
    JSON.stringify(filters),
    async (wanted, signal) => {
      // Both requests start together and share the signal. If one fails the answer fails as a
      // whole, so new figures don't stand above old rows. Turning a page asks for the figures
      // again as well.
      const [data, table] = await Promise.all([
        fetchReportData(key, filters, signal),
        fetchReportRows(key, filters, wanted, signal),
      ]);
      // The list finds total and page size at the top of the answer. The size that came back wins
      // over the wanted one: 100 wanted and 50 returned gives 50.
      return { data, table, total: table.total, pageSize: table.pageSize ?? wanted.pageSize };
    },
    25,
  );
  // Before the first answer both are undefined, which leaves out the figures and lets ReportTable
  // show its spinner.
  const { data, table } = answer ?? {};
  // Decides what a click on a row does: a group opens a drill and can be clicked in any case,
  // while a record opens by openRecord and needs a uuid.
  const grouped = table?.mode === "groups";
  // A failure takes the place of the table only when there is no answer to show. With one, the
  // table stays and StaleNotice gets the error, so the reader keeps the earlier numbers.
  return (
    <>
      <header className={styles.reportHead}>
        <div>
          <h2>
            {title}
            {help && <HelpTip name="Ajuda do relatório" text={help} />}
          </h2>
          <p>
            {subtitle}
            {data?.scope === "own" && " · somente seus atendimentos e filas"}
          </p>
        </div>
        <ReportFilterBar
          report={report}
          filters={filters}
          today={today}
          options={options}
          onChange={onFilters}
          onRefresh={reload}
          {...exporting}
        />
      </header>
      <StaleNotice
        of={{ answer, former, error, reload }}
        text="Não foi possível atualizar o relatório. Os números abaixo são da consulta anterior."
      />
      {data && (
        <div {...formerRows(former)}>
          <div className={styles.figures}>
            <KpiTiers kpis={data.kpis} loading={loading} onDrill={setDrill} />
            <ChartGrid charts={data.charts} onDrill={setDrill} />
          </div>
        </div>
      )}
      {error !== undefined && !answer ? (
        <LoadFailure onRetry={reload} />
      ) : (
        <ReportTable
          table={table}
          loading={loading}
          former={former}
          pages={pages}
          onRowClick={(row) => (grouped && table ? setDrill(groupOf(table, row)) : openRecord(row))}
          canClick={({ uuid }) => grouped || !!uuid}
        />
      )}
      {drill && (
        <DrillDialog
          report={report}
          filters={filters}
          drill={drill}
          onClose={() => setDrill(null)}
          {...exporting}
        />
      )}
    </>
  );
}
