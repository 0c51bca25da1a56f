/*
 * Lists the exports that were asked for, with a download button for those that are ready, and
 * above them the switch for internal notes in PDFs. The list and the options come from the parent,
 * which also keeps the setting: a change is saved first and then reported through onSetting. The
 * switch has no state of its own and moves only when the parent passes new options.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import type { Loaded } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { wholeList } from "../../core/data/wholeList";
import { formatDayMonthTime } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { AdminTable } from "../../core/kit/table/AdminTable";
import {
  downloadFinishedExport,
  exportState,
  type FinishedExport,
  type FinishedTicketOptions,
  saveArchiveSetting,
} from "./finishedTickets";

interface Props {
  /**
   * Loaded by the parent, complete with its loading and error state, which StaleNotice and
   * wholeList read.
   */
  exports: Loaded<FinishedExport[]>;
  options: FinishedTicketOptions;
  onSetting: (includeInternal: boolean) => void;
}

/**
 * A component of its own so that every row has its own useSave: the spinner turns only on the
 * button that was pressed.
 */
function Download({ job }: { job: FinishedExport }) {
  const { saving, run } = useSave();
  return (
    <ButtonWithSpinner
      size="small"
      loading={saving}
      onClick={() => void run(() => downloadFinishedExport(job), { action: "download" })}
    >
      Baixar
    </ButtonWithSpinner>
  );
}

/** The files that were asked for, to be fetched again. */
export function FinishedExports({ exports: list, options, onSetting }: Props) {
  const { run } = useSave();
  const change = async (on: boolean) => {
    // The parent is told what the server answered, not what was clicked. If saving fails,
    // onSetting isn't called and the switch stays where it was.
    const save = async () => onSetting((await saveArchiveSetting(on)).includeInternalNotes);
    await run(save, { action: "setting" });
  };
  // The switch is drawn only for those who may manage settings. In the table a count of 0 or none
  // reads "filtro" instead of a number.
  return (
    <>
      {options.canManageSettings && (
        <FormControlLabel
          label="Incluir observações internas nos PDFs (padrão: não)"
          control={
            <Switch
              checked={Boolean(options.includeInternalSetting)}
              onChange={(_event, on) => void change(on)}
            />
          }
        />
      )}
      <StaleNotice of={list} />
      <AdminTable
        list={wholeList(list)}
        label="Exportações"
        empty={{
          titulo: "Nenhuma exportação recente.",
          descricao: "Gere PDFs pela lista ou selecione atendimentos para exportar em ZIP/CSV.",
        }}
        columns={[
          { key: "at", label: "Quando", cell: ({ createdAt }) => formatDayMonthTime(createdAt) },
          { key: "kind", label: "Tipo", cell: ({ kind }) => kind.toUpperCase() },
          { key: "count", label: "Atendimentos", wideOnly: true, cell: ({ count }) => count || "filtro" },
          { key: "state", label: "Situação", cell: exportState },
          {
            key: "file",
            label: "Arquivo",
            align: "right",
            tight: true,
            // For any other status the cell is false, which React draws as nothing.
            cell: (job) => job.status === "READY" && <Download job={job} />,
          },
        ]}
      />
    </>
  );
}
