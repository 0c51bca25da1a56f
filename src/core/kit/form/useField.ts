import type { OutlinedTextFieldProps } from "@mui/material/TextField";
import { type ReactNode, useEffect, useRef } from "react";
import { type Control, type FieldPathByValue, type FieldValues, useController } from "react-hook-form";
import { afterPress } from "../../browser/afterPress";

/** What ties a field to its form. Only names whose value has the field's type are taken. */
export interface FieldProps<Values extends FieldValues, Value> {
  control: Control<Values>;
  name: FieldPathByValue<Values, Value>;
}

/** What the fields of texts leave to their callers: everything but the value. */
export type TextLook = Omit<
  OutlinedTextFieldProps,
  "variant" | "name" | "value" | "defaultValue" | "onChange" | "onBlur" | "error" | "inputRef"
>;

/** A field's value, and the attributes by which a text field shows its name, its error and takes the focus. */
export function useField<Values extends FieldValues, Value>(
  { control, name }: FieldProps<Values, Value>,
  helperText?: ReactNode,
) {
  const { field, fieldState } = useController({ control, name });
  const { error } = fieldState;
  // What was pressed may take the field away, and a blur would bring back the row of the form that it was in.
  const leave = useRef<(() => void) | null>(null);
  useEffect(() => {
    leave.current = field.onBlur;
    return () => {
      leave.current = null;
    };
  }, [field.onBlur]);
  return {
    value: field.value as Value,
    onChange: field.onChange as (value: Value) => void,
    attributes: {
      name: field.name,
      inputRef: field.ref,
      // A field that is left may show an error, which moves what stands below it.
      onBlur: () => afterPress(() => leave.current?.()),
      error: Boolean(error),
      helperText: error?.message ?? helperText,
    },
  };
}
