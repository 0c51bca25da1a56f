import TextField, { type TextFieldProps } from "@mui/material/TextField";

const refused = {
  /** Digits, "*" and "#". */
  keys: /[^\d*#]/g,
  digits: /\D/g,
};

type Props = Omit<TextFieldProps, "value" | "onChange" | "inputMode"> & {
  value: string | number;
  onChange: (text: string) => void;
  allow: keyof typeof refused;
};

/** A field that takes only what a telephone's keys can dial, or only digits. */
export function FilteredField({ value, onChange, allow, ...look }: Props) {
  return (
    <TextField
      fullWidth
      size="small"
      autoComplete="off"
      {...look}
      value={value}
      onChange={({ target }) => onChange(target.value.replace(refused[allow], ""))}
    />
  );
}
