/*
 * Draws a button that switches between the light and the dark theme held in `ColorModeContext`.
 */
import DarkModeOutlined from "@mui/icons-material/DarkModeOutlined";
import LightModeOutlined from "@mui/icons-material/LightModeOutlined";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { useContext } from "react";
import { ColorModeContext } from "../../core/theme/ColorModeContext";

export function ColorModeButton() {
  const { mode, toggleColorMode } = useContext(ColorModeContext).colorMode;
  // Names the mode that a click leads to, not the present one: in "dark" it offers "Ativar tema
  // claro", with the light icon.
  const label = mode === "dark" ? "Ativar tema claro" : "Ativar tema escuro";
  return (
    <Tooltip title={label}>
      <IconButton aria-label={label} onClick={toggleColorMode}>
        {mode === "dark" ? <LightModeOutlined /> : <DarkModeOutlined />}
      </IconButton>
    </Tooltip>
  );
}
