/*
 * Shows a freshly made token with buttons to copy it, to go on to the setup guide or to close. It
 * holds no state: token and name come from the parent, which also decides what closing and the
 * guide button do.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { shownOnce } from "../../core/browser/reloadGuard";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import styles from "./ExternalSendKeys.module.css";

/**
 * Exported for the code that receives a new token and has to pass it on with the name of its key.
 */
export interface NewToken {
  token: string;
  /** The name of its key. */
  name: string;
}

interface Props extends NewToken {
  /**
   * There is no open prop, so the parent has to stop rendering the dialog to close it.
   */
  onClose: () => void;
  onGuide: () => void;
}

/** Shows a new token, once. */
export function TokenDialog({ token, name, onClose, onGuide }: Props) {
  return (
    <DialogFrame onClose={onClose} title="Token gerado" subtitle={name}>
      <DialogContent dividers>
        <p>Copie agora. Por segurança, o token completo não será exibido novamente.</p>
        <code className={styles.token} {...shownOnce}>
          {token}
        </code>
      </DialogContent>
      <DialogActions>
        <Button onClick={onGuide}>Configurar no ERP</Button>
        <Button variant="contained" onClick={() => void copyToClipboard(token, { secret: true })}>
          Copiar token
        </Button>
        <Button color="inherit" onClick={onClose}>
          Fechar
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
