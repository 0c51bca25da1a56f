/*
 * Puts the choice between staying and leaving in a small dialog and hands the answer to the
 * parent. It closes nothing itself: the parent owns `open` and has to turn it off after either
 * answer.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";

interface Props {
  open: boolean;
  /** The agent stays. */
  onClose: () => void;
  /**
   * Called only by the "Sair" button; closing the dialog itself counts as staying.
   */
  onLeave: () => void;
}

/** Asks whether to leave the attendance although a message was typed and not sent. */
export function UnsentTextQuestion({ open, onClose, onLeave }: Props) {
  // The focus starts on the button that stays, so a hasty Enter does not leave.
  return (
    <DialogFrame open={open} onClose={onClose} title="Mensagem não enviada" small>
      <DialogContent>
        <DialogContentText>Você possui uma mensagem não enviada. Deseja sair mesmo assim?</DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button onClick={onLeave}>Sair</Button>
        <Button variant="contained" autoFocus onClick={onClose}>
          Continuar no atendimento
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
