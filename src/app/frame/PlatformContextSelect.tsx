/*
 * Lets the user switch between company and platform mode. The parent holds the value; a choice is
 * stored first and then reported through `onChange`.
 */
import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { type PlatformContextMode, storePlatformContextMode } from "./platformContext";

interface Props {
  value: PlatformContextMode;
  onChange: (mode: PlatformContextMode) => void;
}

export function PlatformContextSelect({ value, onChange }: Props) {
  // Held here because the tooltip depends on it, which is why `Select` needs both handlers.
  const [open, setOpen] = useState(false);
  return (
    // Over the open list it would cover the modes to choose from.
    <Tooltip title={open ? "" : "Alternar entre administração global e operação da Calverin"}>
      <Select
        open={open}
        onOpen={() => setOpen(true)}
        onClose={() => setOpen(false)}
        size="small"
        value={value}
        onChange={(event) => {
          // `LoggedInLayout` takes its first value from `storedPlatformContextMode`, so without
          // this line a choice would be gone once that frame mounts again.
          storePlatformContextMode(event.target.value);
          onChange(event.target.value);
        }}
        inputProps={{ "aria-label": "modo de contexto da plataforma" }}
        sx={{ minWidth: 0, fontSize: "0.8125rem", "& .MuiSelect-select": { py: 0.75 } }}
      >
        <MenuItem value="company">Modo Empresa Calverin</MenuItem>
        <MenuItem value="platform">Modo Plataforma</MenuItem>
      </Select>
    </Tooltip>
  );
}
