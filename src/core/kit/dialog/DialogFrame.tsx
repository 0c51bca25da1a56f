import CloseIcon from "@mui/icons-material/Close";
import Dialog, { type DialogProps } from "@mui/material/Dialog";
import IconButton from "@mui/material/IconButton";
import useMediaQuery from "@mui/material/useMediaQuery";
import { type ReactNode, useId } from "react";
import styles from "./DialogFrame.module.css";

interface Props {
  /** Dialogs that are drawn only while they are open leave it out. */
  open?: boolean;
  onClose: () => void;
  title: ReactNode;
  subtitle?: ReactNode;
  /** Names a button in the head that closes the dialog; without a name there is none. */
  closeText?: string;
  /** While something is being sent, the dialog stays open. */
  busy?: boolean;
  maxWidth?: DialogProps["maxWidth"];
  /** A question or a few words, which don't take a phone's whole screen. */
  small?: boolean;
  /** What stands below the head: `DialogContent` and `DialogActions`, in a `DialogForm` where something is sent. */
  children: ReactNode;
}

/** What every dialog has around its content. On a phone it takes the whole screen, unless it is small. */
export function DialogFrame({
  open = true,
  onClose,
  title,
  subtitle,
  closeText,
  busy = false,
  small = false,
  maxWidth = small ? "xs" : "sm",
  children,
}: Props) {
  const phone = useMediaQuery("(width < 600px)", { noSsr: true });
  const titleId = useId();
  return (
    <Dialog
      open={open}
      onClose={() => busy || onClose()}
      maxWidth={maxWidth}
      fullWidth
      fullScreen={phone && !small}
      aria-labelledby={titleId}
      // Callers forget what the dialog showed when it closes; a slow fade would show it emptied.
      transitionDuration={{ enter: 150, exit: 0 }}
      slotProps={{ paper: { className: styles.frame } }}
    >
      <header className={styles.head}>
        <div>
          <h2 id={titleId}>{title}</h2>
          {subtitle && <p>{subtitle}</p>}
        </div>
        {closeText && (
          <IconButton aria-label={closeText} size="small" disabled={busy} onClick={onClose}>
            <CloseIcon />
          </IconButton>
        )}
      </header>
      {children}
    </Dialog>
  );
}
