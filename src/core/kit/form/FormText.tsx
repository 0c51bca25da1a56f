import TextField from "@mui/material/TextField";
import type { FieldValues } from "react-hook-form";
import { type FieldProps, type TextLook, useField } from "./useField";

/** A text; with `multiline` or another `type` whatever else is kept as one. */
export function FormText<Values extends FieldValues>({
  control,
  name,
  helperText,
  ...look
}: FieldProps<Values, string> & TextLook) {
  const { value, onChange, attributes } = useField<Values, string>({ control, name }, helperText);
  return (
    <TextField
      fullWidth
      size="small"
      {...look}
      {...attributes}
      value={value}
      onChange={({ target }) => onChange(target.value)}
    />
  );
}
