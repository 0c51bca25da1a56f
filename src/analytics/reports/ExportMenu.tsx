import FileDownloadOutlined from "@mui/icons-material/FileDownloadOutlined";
import { useState } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import type { ExportFormat } from "./reportsApi";

interface Props {
  onExport: (format: ExportFormat) => void;
  exporting: ExportFormat | null;
}

const formats: [format: ExportFormat, label: string][] = [
  ["pdf", "PDF"],
  ["xlsx", "Excel (XLSX)"],
  ["csv", "CSV"],
];

/** Saves the report as a file. One is made at a time. */
export function ExportMenu({ onExport, exporting }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  return (
    <>
      <ButtonWithSpinner
        variant="outlined"
        startIcon={<FileDownloadOutlined />}
        aria-haspopup="menu"
        aria-expanded={!!anchor}
        loading={!!exporting}
        loadingPosition="start"
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        {exporting ? "Gerando…" : "Exportar"}
      </ButtonWithSpinner>
      <ActionMenu
        anchor={anchor}
        entries={formats.map(([format, label]) => ({ label, onClick: () => onExport(format) }))}
        onClose={() => setAnchor(null)}
      />
    </>
  );
}
