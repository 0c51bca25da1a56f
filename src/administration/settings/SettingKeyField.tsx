/*
 * Draws the input for one key held by the settings editor. Each change goes straight to the
 * editor's save, marked as typed, and the text shown is read back from the editor, so the only
 * state kept here is whether the characters are visible.
 */
import VisibilityOff from "@mui/icons-material/VisibilityOffOutlined";
import Visibility from "@mui/icons-material/VisibilityOutlined";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import { type ReactNode, useState } from "react";
import type { SettingsEditor } from "./settingsEditor";

interface Props {
  name: string;
  label: string;
  savedText: string;
  hint: ReactNode;
  editor: SettingsEditor;
  /** Hidden until somebody asks to see it. */
  secret?: boolean;
}

/** The key of another service. It is saved while it is typed. */
export function SettingKeyField({ name, label, savedText, hint, editor, secret = false }: Props) {
  // A field that is not secret starts visible and stays so, because the button that toggles this
  // is drawn for secret fields only.
  const [shown, setShown] = useState(!secret);
  // The icon stands for what a click will do: crossed out while the text is visible.
  const Eye = shown ? VisibilityOff : Visibility;
  return (
    <TextField
      fullWidth
      size="small"
      label={label}
      type={shown ? "text" : "password"}
      autoComplete="new-password"
      value={editor.valueOf(name, "")}
      onChange={({ target }) => void editor.save(name, target.value, { savedText, typed: true })}
      helperText={editor.isSaving(name) ? "Atualizando..." : hint}
      slotProps={{
        inputLabel: { shrink: true },
        input: {
          endAdornment: secret && (
            <InputAdornment position="end">
              <IconButton
                size="small"
                edge="end"
                aria-label={`Mostrar ${label}`}
                aria-pressed={shown}
                onClick={() => setShown(!shown)}
              >
                <Eye fontSize="small" />
              </IconButton>
            </InputAdornment>
          ),
        },
      }}
    />
  );
}
