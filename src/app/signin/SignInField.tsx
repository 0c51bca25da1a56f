import TextField, { type TextFieldProps } from "@mui/material/TextField";

interface Props extends Omit<TextFieldProps, "variant" | "error" | "helperText"> {
  /** What is wrong with the value. Without it an empty line keeps the place, so that nothing moves. */
  problem?: string;
}

export function SignInField({ problem, slotProps, ...others }: Props) {
  return (
    <TextField
      required
      fullWidth
      error={Boolean(problem)}
      helperText={problem ?? " "}
      slotProps={{ ...slotProps, inputLabel: { shrink: true } }}
      {...others}
    />
  );
}
