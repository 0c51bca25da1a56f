import MenuItem from "@mui/material/MenuItem";
import TextField, { type TextFieldProps } from "@mui/material/TextField";

export type RecordChoice = Omit<TextFieldProps, "value" | "onChange" | "select"> & {
  value: number | null | undefined;
  onChange: (id: number | null) => void;
  /** Said where none is chosen. */
  emptyText?: string;
};

/** Chooses one of some records by its name, or none. */
export function RecordSelect({
  records,
  value,
  onChange,
  emptyText = "Nenhum",
  ...look
}: RecordChoice & { records: readonly { id: number; name: string }[] }) {
  return (
    <TextField
      fullWidth
      size="small"
      {...look}
      select
      // One that hasn't loaded yet can't be shown, and is kept all the same.
      value={records.some(({ id }) => id === value) ? value : ""}
      onChange={({ target }) => onChange(Number(target.value) || null)}
      slotProps={{ ...look.slotProps, select: { displayEmpty: true }, inputLabel: { shrink: true } }}
    >
      <MenuItem value="">{emptyText}</MenuItem>
      {records.map(({ id, name }) => (
        <MenuItem key={id} value={id}>
          {name}
        </MenuItem>
      ))}
    </TextField>
  );
}
