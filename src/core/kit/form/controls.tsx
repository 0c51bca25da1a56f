import FormControlLabel from "@mui/material/FormControlLabel";
import MenuItem from "@mui/material/MenuItem";
import Switch from "@mui/material/Switch";
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { type ReactNode, useState } from "react";

/*
 * Controls without a form around them, for panels that keep or send each change by themselves: a value goes in, and a
 * change comes out. Forms of records take the `Form…` fields.
 */

export type Look = Omit<TextFieldProps, "value" | "onChange" | "select" | "type">;

interface ChoiceProps<Value extends string | number | boolean> extends Look {
  value: Value;
  options: readonly { value: Value; label: ReactNode; disabled?: boolean }[];
  onChange: (value: Value) => void;
}

/** One of a few values, of whatever type. One that isn't offered shows as nothing. */
export function Choice<Value extends string | number | boolean>({
  value,
  options,
  onChange,
  ...look
}: ChoiceProps<Value>) {
  const place = options.findIndex((option) => option.value === value);
  return (
    <TextField
      select
      fullWidth
      size="small"
      {...look}
      value={place < 0 ? "" : String(place)}
      onChange={({ target }) => onChange(options[Number(target.value)]!.value)}
      slotProps={{ ...look.slotProps, inputLabel: { shrink: true } }}
    >
      {options.map((option, index) => (
        <MenuItem key={String(option.value)} value={String(index)} disabled={option.disabled ?? false}>
          {option.label}
        </MenuItem>
      ))}
    </TextField>
  );
}

interface TextProps extends Look {
  type?: "number";
  value: string;
  onChange: (value: string) => void;
}

/** What is typed stays as it is until the field is left, also where its value is another at once. */
export function TypedText({ value, onChange, ...look }: TextProps) {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <TextField
      fullWidth
      size="small"
      {...look}
      value={typed ?? value}
      onChange={({ target }) => {
        setTyped(target.value);
        onChange(target.value);
      }}
      onBlur={() => setTyped(null)}
    />
  );
}

interface NumberProps extends Look {
  value: number;
  onChange: (value: number) => void;
}

/** A number; an emptied field counts as 0. */
export const NumberField = ({ value, onChange, ...look }: NumberProps) => (
  <TypedText {...look} type="number" value={String(value)} onChange={(text) => onChange(Number(text) || 0)} />
);

interface ToggleProps {
  label: ReactNode;
  checked: boolean;
  disabled?: boolean;
  onChange: (on: boolean) => void;
}

export const Toggle = ({ label, checked, disabled = false, onChange }: ToggleProps) => (
  <FormControlLabel
    label={label}
    disabled={disabled}
    control={<Switch checked={checked} onChange={(_event, on) => onChange(on)} />}
  />
);
