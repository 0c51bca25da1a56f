import Button, { type ButtonProps } from "@mui/material/Button";

/** A button that shows that its work is under way, and can't be pressed again meanwhile. */
export function ButtonWithSpinner({ loading = false, ...others }: ButtonProps) {
  return <Button {...others} loading={loading} />;
}
