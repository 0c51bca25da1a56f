/*
 * Edits the search text and the dimensions of a report in a drawer, as one form. Changes gather in
 * a local draft and go out as a whole on submit. The choices come from options that the caller
 * loads, so the drawer also works before they are there, with empty lists.
 */
import CloseIcon from "@mui/icons-material/Close";
import Button from "@mui/material/Button";
import Drawer from "@mui/material/Drawer";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { focusFirstField } from "../../core/kit/dialog/focusFirstField";
import { unreadChoices } from "../../core/kit/form/unreadChoices";
import { MultiChoice } from "../MultiChoice";
import type { ReportDefinition } from "./report";
import { emptyReportFilters, type ReportFilters, reportDimensions } from "./reportFilters";
import styles from "./reports.module.css";
import type { OptionsReading } from "./reportsApi";

interface Props {
  open: boolean;
  onClose: () => void;
  report: ReportDefinition;
  filters: ReportFilters;
  options: OptionsReading;
  onApply: (filters: ReportFilters) => void;
}

/**
 * Edits a copy of the filters, which counts once it is applied. Besides what the report offers it shows what came along
 * from another one.
 */
export function ReportFilterDrawer({ open, onClose, report, filters, options, onApply }: Props) {
  // Fields count as loading only while there is no data, so choices already read stay usable
  // during another reading.
  const { data, loading } = options;
  // The draft, with the filters object it was started from.
  const [edited, setEdited] = useState({ of: filters, filters });
  // Filters changed elsewhere start the draft afresh. Submitting sends the whole draft, its period
  // included, so an old draft would put back the period that was in force before the last change
  // in the bar.
  if (edited.of !== filters) setEdited({ of: filters, filters });
  // Each call builds on the draft of the present render, so fields that change in one event belong
  // in one call; a second call would drop the first one's change.
  const change = (fields: Partial<ReportFilters>) =>
    setEdited({ of: filters, filters: { ...edited.filters, ...fields } });

  // Which fields show depends on the report and the applied filters, not on the draft. A search
  // brought from another report therefore keeps its field while its text is being deleted, and
  // goes once that is applied. "Limpar" changes the draft too and counts only after "Aplicar".
  return (
    <Drawer
      anchor="right"
      open={open}
      onClose={onClose}
      slotProps={{
        paper: { className: styles.drawer, role: "dialog", "aria-label": "Filtros do relatório" },
      }}
    >
      <header className={styles.drawerHead}>
        <h2>Filtros</h2>
        <IconButton aria-label="Fechar filtros" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <form
        ref={(form) => void focusFirstField(form)}
        role="search"
        className={styles.drawerForm}
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew.
          event.preventDefault();
          onClose();
          onApply(edited.filters);
        }}
      >
        {(report.filters.includes("search") || filters.search) && (
          <TextField
            size="small"
            label="Cliente, número ou protocolo"
            value={edited.filters.search}
            onChange={({ target }) => change({ search: target.value })}
          />
        )}
        {reportDimensions
          .filter(({ name, key }) => report.filters.includes(name) || filters[key].length > 0)
          .map(({ key, label, options: optionsOf }) => (
            <MultiChoice
              key={key}
              label={label}
              options={data ? optionsOf(data) : []}
              loading={loading && !data}
              unread={unreadChoices(options)}
              value={edited.filters[key]}
              onChange={(ids) => change({ [key]: ids })}
            />
          ))}
        <div className={styles.drawerButtons}>
          <Button onClick={() => change(emptyReportFilters)}>Limpar</Button>
          <Button type="submit" variant="contained">
            Aplicar
          </Button>
        </div>
      </form>
    </Drawer>
  );
}
