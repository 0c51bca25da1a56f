import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import type { ReactNode } from "react";
import styles from "./WizardFooter.module.css";

interface Props {
  onLeave: () => void;
  leaveText?: string;
  /** None where there is no way back. */
  onBack?: (() => void) | false;
  /** The button that leads to the next step. */
  next?: ReactNode;
  /** While something is sent, nobody leaves. */
  saving?: boolean;
  /** What ends the wizard, or can't be undone. It never stands where the next step's button stood. */
  children?: ReactNode;
}

/** The buttons of a dialog of several steps, each in its own place at every step. */
export function WizardFooter({
  onLeave,
  leaveText = "Cancelar",
  onBack,
  next,
  saving = false,
  children,
}: Props) {
  return (
    <DialogActions disableSpacing className={styles.footer}>
      <div>
        <Button color="inherit" disabled={saving} onClick={onLeave}>
          {leaveText}
        </Button>
        {onBack && (
          <Button disabled={saving} onClick={onBack}>
            Voltar
          </Button>
        )}
      </div>
      <div className={styles.finish}>{children}</div>
      <div className={styles.next}>{next}</div>
    </DialogActions>
  );
}
