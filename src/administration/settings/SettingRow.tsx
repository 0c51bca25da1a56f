/*
 * Turns one settings row, described as plain data, into its control. The kind of the row picks
 * between a list that saves on selection and a text field that saves through its button. Both read
 * their value and saving state from the shared editor and keep none themselves.
 */
import TextField from "@mui/material/TextField";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import type { ChoiceSetting, CompanySettingRow, TextSetting } from "./companySettings";
import styles from "./SettingsOptionsTab.module.css";
import type { SettingsEditor } from "./settingsEditor";

interface Props<Row> {
  row: Row;
  editor: SettingsEditor;
}

function ChoiceRow({ row, editor }: Props<ChoiceSetting>) {
  // The row's toast options are passed on only when it has them; otherwise the save receives no
  // toast key at all.
  const { key, label, choices, initial, hint, savedText, toast } = row;
  return (
    <Choice
      label={label}
      value={editor.valueOf(key, initial)}
      options={choices}
      onChange={(value) => void editor.save(key, value, { savedText, ...(toast && { toast }) })}
      helperText={editor.isSaving(key) ? "Atualizando..." : hint}
    />
  );
}

function TextRow({ row, editor }: Props<TextSetting>) {
  const { key, label, initial, hint, placeholder, time, buttonText, savedText } = row;
  // Typing only updates the editor; this same value is what the button later saves. An empty time
  // blocks the button, whereas an empty message may be saved.
  const value = editor.valueOf(key, initial);
  const saving = editor.isSaving(key);
  return (
    <div className={styles.text}>
      <TextField
        fullWidth
        size="small"
        label={label}
        placeholder={placeholder}
        value={value}
        onChange={({ target }) => editor.type(key, target.value)}
        helperText={hint}
        slotProps={{ inputLabel: { shrink: true } }}
        {...(time ? { type: "time" } : { multiline: true, minRows: 4 })}
      />
      <ButtonWithSpinner
        variant="outlined"
        loading={saving}
        loadingPosition="start"
        disabled={time && !value}
        onClick={() => void editor.save(key, value, { savedText, typed: true })}
      >
        {saving ? "Salvando..." : buttonText}
      </ButtonWithSpinner>
    </div>
  );
}

export function SettingRow({ row, ...props }: Props<CompanySettingRow>) {
  // A setting that was never stored counts as "disabled" here, so its dependent row stays hidden.
  if (row.only && props.editor.valueOf(row.only, "disabled") !== "enabled") return null;
  return row.kind === "choice" ? <ChoiceRow row={row} {...props} /> : <TextRow row={row} {...props} />;
}
