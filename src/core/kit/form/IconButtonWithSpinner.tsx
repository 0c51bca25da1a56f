/*
 * Draws an icon button that shows a spinner and swallows presses while `loading` is true. Both
 * states return an `IconButton` in the same place, so React keeps the element and its focus.
 */
import CircularProgress from "@mui/material/CircularProgress";
import IconButton, { type IconButtonProps } from "@mui/material/IconButton";
import styles from "./ButtonWithSpinner.module.css";
import { underWay } from "./underWay";

interface Props extends Omit<IconButtonProps, "loading" | "loadingIndicator"> {
  loading: boolean;
}

/** `ButtonWithSpinner` for a button that is an icon. */
export function IconButtonWithSpinner({ loading, disabled = false, onClick, children, ...others }: Props) {
  if (!loading) {
    return (
      <IconButton {...others} disabled={disabled} onClick={onClick}>
        {children}
      </IconButton>
    );
  }
  // The caller's `onClick` and `disabled` are left out here: `underWay` puts its own handler in
  // their place. The caller's class is joined with the busy one, which would otherwise replace it.
  return (
    <IconButton
      {...others}
      {...underWay}
      data-busy="center"
      className={[others.className, styles.busy].filter(Boolean).join(" ")}
    >
      <span>{children}</span>
      <span className={styles.spinner}>
        <CircularProgress color="inherit" size={16} aria-hidden />
      </span>
    </IconButton>
  );
}
