import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ChannelAvatar } from "./ChannelAvatar";
import type { ChannelType } from "./channelCatalogue";
import styles from "./dialogs.module.css";

export interface NewConnectionChoice {
  channel: ChannelType;
  label: string;
  hint: string;
  choose: () => void;
}

interface Props {
  choices: NewConnectionChoice[];
  onClose: () => void;
}

/** Asks over which channel customers shall reach the company from now on. */
export function NewConnectionDialog({ choices, onClose }: Props) {
  return (
    <DialogFrame onClose={onClose} title="Nova conexão" maxWidth="md">
      <DialogContent dividers>
        <p className={styles.question}>
          <strong>Qual canal deseja conectar?</strong>
          <span>Depois vêm as credenciais, o webhook e o teste do canal escolhido.</span>
        </p>
        <ul className={styles.choices}>
          {choices.map(({ channel, label, hint, choose }) => (
            <li key={label}>
              <button type="button" className={styles.choice} onClick={choose}>
                <ChannelAvatar channel={channel} />
                <span>
                  <strong>{label}</strong>
                  <small>{hint}</small>
                </span>
              </button>
            </li>
          ))}
        </ul>
      </DialogContent>
      <DialogActions>
        <Button color="inherit" onClick={onClose}>
          Cancelar
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
