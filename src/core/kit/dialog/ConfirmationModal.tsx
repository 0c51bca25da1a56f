/*
 * Puts a question with two buttons into a small `DialogFrame`. Cancelling, or closing the frame
 * itself, ends in `onClose(false)`; confirming calls `onClose(false)` and then `onConfirm()`. It
 * holds no state: the caller keeps `open`, and `answers` may replace the two button texts and the
 * colour of the confirming one.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { t } from "../../i18n/t";
import type { Answers } from "../page/questions";
import { DialogFrame } from "./DialogFrame";

interface Props {
  title: ReactNode;
  children?: ReactNode;
  answers?: Answers;
  open: boolean;
  onClose: (open: false) => void;
  onConfirm: () => void;
}

/** Asks before something is done. It closes at once; what comes of the action is the caller's to tell. */
export function ConfirmationModal({ title, children, answers, open, onClose, onConfirm }: Props) {
  return (
    <DialogFrame open={open} onClose={() => onClose(false)} title={title} small>
      <DialogContent dividers>
        <Typography component="div">{children}</Typography>
      </DialogContent>
      <DialogActions>
        <Button variant="contained" color="inherit" onClick={() => onClose(false)}>
          {answers?.no ?? t("confirmationModal.buttons.cancel")}
        </Button>
        <Button
          variant="contained"
          color={answers?.color ?? "secondary"}
          onClick={() => {
            // Both run in the same click, so `onConfirm` still has the values of the render it was
            // made in, even if `onClose` clears the caller's state.
            onClose(false);
            onConfirm();
          }}
        >
          {answers?.yes ?? t("confirmationModal.buttons.confirm")}
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
