import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { t } from "../../i18n/t";

interface Props {
  title: ReactNode;
  children?: ReactNode;
  open: boolean;
  onClose: (open: false) => void;
  onConfirm: () => void;
}

/** Asks before something is done. It closes at once; what comes of the action is the caller's to tell. */
export function ConfirmationModal({ title, children, open, onClose, onConfirm }: Props) {
  return (
    <Dialog
      open={open}
      onClose={() => onClose(false)}
      aria-labelledby="confirm-dialog"
      maxWidth="xs"
      fullWidth
      // Callers forget what they asked about when it closes; a slow fade would show the emptied question.
      transitionDuration={{ enter: 150, exit: 0 }}
    >
      <DialogTitle id="confirm-dialog">{title}</DialogTitle>
      <DialogContent dividers>
        <Typography component="div">{children}</Typography>
      </DialogContent>
      <DialogActions>
        <Button variant="contained" color="inherit" onClick={() => onClose(false)}>
          {t("confirmationModal.buttons.cancel")}
        </Button>
        <Button
          variant="contained"
          color="secondary"
          onClick={() => {
            onClose(false);
            onConfirm();
          }}
        >
          {t("confirmationModal.buttons.confirm")}
        </Button>
      </DialogActions>
    </Dialog>
  );
}
