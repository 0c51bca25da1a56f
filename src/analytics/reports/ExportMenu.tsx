import FileDownloadOutlined from "@mui/icons-material/FileDownloadOutlined";
import Button from "@mui/material/Button";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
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
  const close = () => setAnchor(null);
  return (
    <>
      <Button
        variant="outlined"
        startIcon={<FileDownloadOutlined />}
        aria-haspopup="menu"
        aria-expanded={!!anchor}
        disabled={!!exporting}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        {exporting ? "Gerando…" : "Exportar"}
      </Button>
      <Menu anchorEl={anchor} open={!!anchor} onClose={close}>
        {formats.map(([format, label]) => (
          <MenuItem
            key={format}
            onClick={() => {
              close();
              onExport(format);
            }}
          >
            {label}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
