import CloseIcon from "@mui/icons-material/Close";
import Dialog, { type DialogProps } from "@mui/material/Dialog";
import IconButton from "@mui/material/IconButton";
import useMediaQuery from "@mui/material/useMediaQuery";
import { type MouseEvent, type ReactNode, useId } from "react";
import { dialogFrame } from "../../browser/reloadGuard";
import styles from "./DialogFrame.module.css";
import { unsaved } from "./holdsWork";
import { OpenFrameContext } from "./openFrame";
import { slippedBeside } from "./slippedBeside";

interface Props {
  /** Dialogs that are drawn only while they are open leave it out. */
  open?: boolean;
  onClose: () => void;
  title: ReactNode;
  subtitle?: ReactNode;
  /** Names a button in the head that closes the dialog. Without a name it stands only where there is no "beside". */
  closeText?: string;
  /** While something is being sent, the dialog stays open, and its form sends nothing else. */
  busy?: boolean;
  /**
   * A click beside the dialog and the way back do nothing. Once something was typed in one of its fields, or while
   * something is shown once, they do nothing anyway.
   */
  isDirty?: boolean;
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
  isDirty = false,
  small = false,
  maxWidth = small ? "xs" : "sm",
  children,
}: Props) {
  const phone = useMediaQuery("(width < 600px)", { noSsr: true });
  const wholeScreen = phone && !small;
  const titleId = useId();
  return (
    <Dialog
      open={open}
      onClose={(event: MouseEvent, reason) => {
        if (!busy && !slippedBeside(event, reason)) onClose();
      }}
      maxWidth={maxWidth}
      fullWidth
      fullScreen={wholeScreen}
      aria-labelledby={titleId}
      // Callers forget what the dialog showed when it closes; a slow fade would show it emptied.
      transitionDuration={{ enter: 150, exit: 0 }}
      slotProps={{ paper: { ...dialogFrame, ...(isDirty && unsaved), className: styles.frame } }}
    >
      <header className={styles.head} data-toasts-below={wholeScreen || undefined}>
        <div>
          <h2 id={titleId}>{title}</h2>
          {subtitle && <p>{subtitle}</p>}
        </div>
        {(closeText || wholeScreen) && (
          <IconButton aria-label={closeText || "Fechar"} size="small" disabled={busy} onClick={onClose}>
            <CloseIcon />
          </IconButton>
        )}
      </header>
      <OpenFrameContext value={{ busy }}>{children}</OpenFrameContext>
    </Dialog>
  );
}
