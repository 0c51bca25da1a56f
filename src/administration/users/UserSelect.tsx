import MenuItem from "@mui/material/MenuItem";
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useLoad } from "../../core/data/useLoad";
import { listUserNames } from "./userService";

type Props = Omit<TextFieldProps, "value" | "onChange" | "select"> & {
  value: number | null | undefined;
  onChange: (id: number | null) => void;
  /** What nobody is called. */
  emptyText?: string;
};

/** Chooses one of the company's people, or nobody. */
export function UserSelect({ value, onChange, emptyText = "Nenhum", ...look }: Props) {
  const { data: users = [] } = useLoad("users", listUserNames);
  return (
    <TextField
      fullWidth
      size="small"
      {...look}
      select
      // Somebody who hasn't loaded yet can't be shown, and is kept all the same.
      value={users.some(({ id }) => id === value) ? value : ""}
      onChange={({ target }) => onChange(Number(target.value) || null)}
      slotProps={{ ...look.slotProps, select: { displayEmpty: true }, inputLabel: { shrink: true } }}
    >
      <MenuItem value="">{emptyText}</MenuItem>
      {users.map(({ id, name }) => (
        <MenuItem key={id} value={id}>
          {name}
        </MenuItem>
      ))}
    </TextField>
  );
}
