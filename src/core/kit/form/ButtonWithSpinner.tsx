import Button, { type ButtonProps } from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import styles from "./ButtonWithSpinner.module.css";
import { underWay } from "./underWay";

interface Props extends Omit<ButtonProps, "loading" | "loadingIndicator" | "loadingPosition"> {
  loading: boolean;
  /** Where the spinner turns: over the text, or before it in place of the icon. */
  loadingPosition?: "center" | "start";
}

/**
 * A button that shows that its work is under way. Meanwhile it can't be pressed again, nor its form be sent by Enter,
 * but it keeps the focus, so that the next Tab goes on from there.
 */
export function ButtonWithSpinner({
  loading,
  loadingPosition = "center",
  disabled = false,
  startIcon,
  onClick,
  children,
  ...others
}: Props) {
  if (!loading) {
    return (
      <Button {...others} disabled={disabled} startIcon={startIcon} onClick={onClick}>
        {children}
      </Button>
    );
  }
  const before = loadingPosition === "start";
  const spinner = <CircularProgress color="inherit" size={16} aria-hidden />;
  return (
    <Button
      {...others}
      {...underWay}
      data-busy={loadingPosition}
      className={[others.className, styles.busy].filter(Boolean).join(" ")}
      startIcon={before ? spinner : startIcon}
    >
      {before ? children : <span>{children}</span>}
      {!before && <span className={styles.spinner}>{spinner}</span>}
    </Button>
  );
}
