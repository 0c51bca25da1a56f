import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useState } from "react";
import type { Day } from "../../format/days";

type Props = Omit<TextFieldProps, "value" | "onChange" | "type"> & {
  value: Day;
  onChange: (day: Day) => void;
  first?: Day;
  last?: Day;
};

/** While a year is being typed, the field already holds days of the first centuries. */
const isWhole = (text: string) => text >= "1900";

/** A day that is always chosen: one that is emptied or typed by half comes back when the field is left. */
export function DayField({ value, onChange, first, last, ...look }: Props) {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <TextField
      size="small"
      {...look}
      type="date"
      value={typed ?? value}
      onChange={({ target }) => {
        const whole = isWhole(target.value);
        setTyped(whole ? null : target.value);
        if (whole) onChange(target.value);
      }}
      onBlur={() => setTyped(null)}
      slotProps={{ ...look.slotProps, inputLabel: { shrink: true }, htmlInput: { min: first, max: last } }}
    />
  );
}
