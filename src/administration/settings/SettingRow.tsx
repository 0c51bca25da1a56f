import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import type { ChoiceSetting, CompanySettingRow, TextSetting } from "./companySettings";
import styles from "./SettingsOptionsTab.module.css";
import type { SettingsEditor } from "./settingsEditor";

interface Props<Row> {
  row: Row;
  editor: SettingsEditor;
}

function ChoiceRow({ row, editor }: Props<ChoiceSetting>) {
  const { key, label, choices, initial, hint, savedText, toast } = row;
  return (
    <TextField
      select
      fullWidth
      size="small"
      label={label}
      disabled={!editor.ready}
      value={editor.valueOf(key, initial)}
      onChange={({ target }) => void editor.save(key, target.value, { savedText, ...(toast && { toast }) })}
      helperText={editor.isSaving(key) ? "Atualizando..." : hint}
      slotProps={{ inputLabel: { shrink: true } }}
    >
      {choices.map(({ value, label: name }) => (
        <MenuItem key={value} value={value}>
          {name}
        </MenuItem>
      ))}
    </TextField>
  );
}

function TextRow({ row, editor }: Props<TextSetting>) {
  const { key, label, initial, hint, placeholder, time, buttonText, savedText } = row;
  const value = editor.valueOf(key, initial);
  const saving = editor.isSaving(key);
  return (
    <div className={styles.text}>
      <TextField
        fullWidth
        size="small"
        label={label}
        placeholder={placeholder}
        disabled={!editor.ready}
        value={value}
        onChange={({ target }) => editor.type(key, target.value)}
        helperText={hint}
        slotProps={{ inputLabel: { shrink: true } }}
        {...(time ? { type: "time" } : { multiline: true, minRows: 4 })}
      />
      <ButtonWithSpinner
        variant="outlined"
        disabled={!editor.ready || saving || (time && !value)}
        onClick={() => void editor.save(key, value, { savedText, typed: true })}
      >
        {saving ? "Salvando..." : buttonText}
      </ButtonWithSpinner>
    </div>
  );
}

export function SettingRow({ row, ...props }: Props<CompanySettingRow>) {
  if (row.only && props.editor.valueOf(row.only, "disabled") !== "enabled") return null;
  return row.kind === "choice" ? <ChoiceRow row={row} {...props} /> : <TextRow row={row} {...props} />;
}
