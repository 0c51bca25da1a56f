import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useEffect, useEffectEvent, useState } from "react";
import type { Day } from "../../format/days";

type Props = Omit<TextFieldProps, "value" | "onChange" | "type"> & {
  value: Day;
  onChange: (day: Day) => void;
  first?: Day;
  last?: Day;
  /** Each change asks for something at once: a typed day counts when typing rests. */
  live?: boolean;
  /** No day may be chosen, too: then a field that is left empty stays so. */
  optional?: boolean;
};

const restAfter = 800;

/** While a year is being typed, the field already holds days of the first centuries. */
const isWhole = (text: string) => text >= "1900";

/** A day that is usually chosen: one that is emptied or typed by half comes back when the field is left. */
export function DayField({ value, onChange, first, last, live = false, optional = false, ...look }: Props) {
  const [typed, setTyped] = useState<string | null>(null);
  const finish = () => {
    setTyped(null);
    if (typed !== null && (isWhole(typed) || (optional && !typed))) onChange(typed);
  };
  const rest = useEffectEvent(finish);
  useEffect(() => {
    if (!typed || !isWhole(typed)) return;
    const timer = setTimeout(() => rest(), restAfter);
    return () => clearTimeout(timer);
  }, [typed]);

  return (
    <TextField
      size="small"
      {...look}
      type="date"
      value={typed ?? value}
      onChange={({ target }) => {
        const counts = isWhole(target.value) && !live;
        setTyped(counts ? null : target.value);
        if (counts) onChange(target.value);
      }}
      // This key sends the form while the field still has the cursor.
      onKeyDown={({ key }) => key === "Enter" && finish()}
      onBlur={finish}
      slotProps={{ ...look.slotProps, inputLabel: { shrink: true }, htmlInput: { min: first, max: last } }}
    />
  );
}
