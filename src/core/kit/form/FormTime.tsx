/*
 * Keeps a time as text in the form and reshapes it twice: `typedTime` at each change,
 * `finishedTime` on leaving. Typing "8" stores "08", and leaving makes it "08:00".
 */
import TextField from "@mui/material/TextField";
import type { FieldValues } from "react-hook-form";
import { finishedTime, typedTime } from "./timeText";
import { type FieldProps, type TextLook, useField } from "./useField";

/** A time of day, "HH:MM" or empty, for typing only its digits. `timeRule` checks it. */
export function FormTime<Values extends FieldValues>({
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
      placeholder="00:00"
      autoComplete="off"
      {...look}
      {...attributes}
      value={value}
      onFocus={({ target }) => target.select()}
      onChange={({ target }) => onChange(typedTime(target.value))}
      onBlur={() => {
        // Completes the value before the form hears of the blur, so a check made then meets
        // "18:00" and not "18". An unfinished "12:3" stays as it is.
        onChange(finishedTime(value));
        attributes.onBlur();
      }}
      slotProps={{ ...look.slotProps, htmlInput: { inputMode: "numeric" } }}
    />
  );
}
