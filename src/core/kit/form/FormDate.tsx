import TextField from "@mui/material/TextField";
import type { FieldValues } from "react-hook-form";
import { finishedDay } from "./timeText";
import { type FieldProps, type TextLook, useField } from "./useField";

/** A day, "YYYY-MM-DD" or empty; with the type "datetime-local" a moment, "YYYY-MM-DDTHH:mm". */
export function FormDate<Values extends FieldValues>({
  control,
  name,
  helperText,
  ...look
}: FieldProps<Values, string> & TextLook) {
  const { value, onChange, attributes } = useField<Values, string>({ control, name }, helperText);
  const finish = () => {
    const day = value && finishedDay(value);
    if (day !== value) onChange(day);
  };
  return (
    <TextField
      fullWidth
      size="small"
      type="date"
      {...look}
      {...attributes}
      value={value}
      onChange={({ target }) => onChange(target.value)}
      // This key sends the form while the field still has the cursor.
      onKeyDown={({ key }) => key === "Enter" && finish()}
      onBlur={() => {
        finish();
        attributes.onBlur();
      }}
      // The browser shows the order of day, month and year even while it is empty.
      slotProps={{ ...look.slotProps, inputLabel: { shrink: true } }}
    />
  );
}
