import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { FieldValues } from "react-hook-form";
import { readNumber, writeNumber } from "./numberText";
import { type FieldProps, type TextLook, useField } from "./useField";

interface Props<Values extends FieldValues> extends FieldProps<Values, number | null>, TextLook {
  /** How many digits stand behind the comma; as many as the number has when it is left out. */
  places?: number;
  /** Takes no minus: what is counted begins with 0. */
  unsigned?: boolean;
}

/** A number, or null while the field is empty. What is typed stays as it is until the field is left. */
export function FormNumber<Values extends FieldValues>({
  control,
  name,
  helperText,
  places,
  unsigned = false,
  ...look
}: Props<Values>) {
  const { value, onChange, attributes } = useField<Values, number | null>({ control, name }, helperText);
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <TextField
      fullWidth
      size="small"
      autoComplete="off"
      {...look}
      {...attributes}
      value={typed ?? writeNumber(value, places)}
      onChange={({ target }) => {
        const text = target.value.replace(unsigned ? /[^\d,.]/g : /[^\d,.-]/g, "");
        setTyped(text);
        onChange(readNumber(text, places));
      }}
      onBlur={() => {
        setTyped(null);
        attributes.onBlur();
      }}
      slotProps={{ ...look.slotProps, htmlInput: { inputMode: "decimal" } }}
    />
  );
}
