import type { FieldValues } from "react-hook-form";
import { FormText } from "./FormText";
import type { FieldProps, TextLook } from "./useField";

/** A day, "YYYY-MM-DD" or empty; with the type "datetime-local" a moment, "YYYY-MM-DDTHH:mm". */
export function FormDate<Values extends FieldValues>(props: FieldProps<Values, string> & TextLook) {
  return (
    <FormText
      type="date"
      {...props}
      // The browser shows the order of day, month and year even while it is empty.
      slotProps={{ ...props.slotProps, inputLabel: { shrink: true } }}
    />
  );
}
