/*
 * Lists the records behind one drill selection in a dialog, page by page, and offers to export
 * them. The label is split off for the title alone, and the rest of the drill goes to both the
 * reading of the rows and the export, so that both cover the same selection. A failed reading
 * shows a toast and closes the dialog.
 */
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useEffect, useEffectEvent } from "react";
import { useNumberedList } from "../../core/data/useNumberedList";
import { toastError } from "../../core/http/toastError";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { openRecord } from "./openRecord";
import { ReportTable } from "./ReportTable";
import type { DrillSpec, ReportDefinition } from "./report";
import type { ReportFilters } from "./reportFilters";
import { type Drill, type ExportFormat, fetchReportRows } from "./reportsApi";

interface Props {
  report: ReportDefinition;
  filters: ReportFilters;
  drill: DrillSpec;
  onClose: () => void;
  canExport: boolean;
  onExport: (format: ExportFormat, drill: Drill) => void;
  exporting: ExportFormat | null;
}

const formats: [format: ExportFormat, label: string][] = [
  ["pdf", "PDF"],
  ["xlsx", "Excel"],
  ["csv", "CSV"],
];

/** The records behind a figure, a point of a chart or a group. */
export function DrillDialog({ report, filters, drill, onClose, canExport, onExport, exporting }: Props) {
  const { label, ...selection } = drill;
  // The list is known by report, filters and selection, so a change of one of them is another
  // list. In the request `wanted` comes after the selection and `view` comes last, so neither can
  // be overruled by a field of the selection.
  const { answer, loading, error, ...pages } = useNumberedList(
    JSON.stringify([report.key, filters, selection]),
    (wanted, signal) =>
      fetchReportRows(report.key, filters, { ...selection, ...wanted, view: "rows" }, signal),
    25,
  );
  // Calls the newest onClose without being a dependency of the effect. A parent that passes a new
  // function on each render would otherwise set the effect off again and show the same error
  // twice.
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (error === undefined) return;
    // Somebody waits for these records, so that no failure to read them stays quiet.
    toastError(error, true);
    close();
  }, [error]);
  return (
    <DialogFrame onClose={onClose} title={label || "Registros"} closeText="Fechar" maxWidth="lg">
      <DialogContent dividers>
        <ReportTable
          table={answer && { ...answer, mode: "rows" }}
          loading={loading}
          pages={pages}
          title={`${answer?.rowsTitle || "Registros"} deste recorte`}
          onRowClick={openRecord}
          canClick={({ uuid }) => !!uuid}
        />
      </DialogContent>
      {canExport && (
        <DialogActions>
          {formats.map(([format, name]) => (
            <ButtonWithSpinner
              key={format}
              loading={exporting === format}
              disabled={!!exporting}
              onClick={() => onExport(format, selection)}
            >
              Exportar {name}
            </ButtonWithSpinner>
          ))}
        </DialogActions>
      )}
    </DialogFrame>
  );
}
