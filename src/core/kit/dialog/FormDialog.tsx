import CloseIcon from "@mui/icons-material/Close";
import Dialog from "@mui/material/Dialog";
import IconButton from "@mui/material/IconButton";
import useMediaQuery from "@mui/material/useMediaQuery";
import { type ReactNode, useId } from "react";
import styles from "./FormDialog.module.css";

interface Props {
  title: string;
  subtitle: string;
  closeText?: string;
  /** While something is being sent, the dialog stays open. */
  busy: boolean;
  onClose: () => void;
  onSubmit: () => void;
  children: ReactNode;
}

/** A dialog that sends what is chosen in it. On a phone it has the whole screen. */
export function FormDialog({
  title,
  subtitle,
  closeText = "Fechar",
  busy,
  onClose,
  onSubmit,
  children,
}: Props) {
  const phone = useMediaQuery("(max-width:599px)", { noSsr: true });
  const titleId = useId();
  return (
    <Dialog
      open
      onClose={() => !busy && onClose()}
      maxWidth="sm"
      fullWidth
      fullScreen={phone}
      aria-labelledby={titleId}
    >
      <form
        className={styles.form}
        onSubmit={(event) => {
          event.preventDefault();
          // Dialogs that open over this one stand inside the form; what is sent there is none of its business.
          event.stopPropagation();
          onSubmit();
        }}
      >
        <header className={styles.head}>
          <div>
            <h2 id={titleId}>{title}</h2>
            <p>{subtitle}</p>
          </div>
          <IconButton aria-label={closeText} size="small" disabled={busy} onClick={onClose}>
            <CloseIcon />
          </IconButton>
        </header>
        {children}
      </form>
    </Dialog>
  );
}
