/*
 * Offers the file formats in a menu behind one button and hands the chosen one to the caller, who
 * makes the file.
 */
import FileDownloadOutlined from "@mui/icons-material/FileDownloadOutlined";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { useMenu } from "../../core/kit/show/useMenu";
import type { ExportFormat } from "./reportsApi";

interface Props {
  onExport: (format: ExportFormat) => void;
  /**
   * Null while no file is being made; whichever format is set, the one button shows the spinner
   * and the waiting text.
   */
  exporting: ExportFormat | null;
}

const formats: [format: ExportFormat, label: string][] = [
  ["pdf", "PDF"],
  ["xlsx", "Excel (XLSX)"],
  ["csv", "CSV"],
];

/** Saves the report as a file. One is made at a time. */
export function ExportMenu({ onExport, exporting }: Props) {
  // Two sets of props from one menu: the first goes to the button, the second to the list.
  // `loading` stands after the spread, so it wins over a prop of the same name.
  const [button, menu] = useMenu();
  return (
    <>
      <ButtonWithSpinner
        variant="outlined"
        startIcon={<FileDownloadOutlined />}
        {...button}
        loading={!!exporting}
        loadingPosition="start"
      >
        {exporting ? "Gerando…" : "Exportar"}
      </ButtonWithSpinner>
      <ActionMenu
        {...menu}
        entries={formats.map(([format, label]) => ({ label, onClick: () => onExport(format) }))}
      />
    </>
  );
}
