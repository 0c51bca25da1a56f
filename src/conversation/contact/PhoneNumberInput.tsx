import TextField from "@mui/material/TextField";

interface Props {
  /** The country's digits followed by the national number's. */
  value?: string;
  onChange: (event: { target: { value: string } }) => void;
  error?: boolean;
  helperText?: string;
  disabled?: boolean;
}

export function PhoneNumberInput({ value = "", ...others }: Props) {
  return <TextField {...others} value={value} size="small" fullWidth />;
}
