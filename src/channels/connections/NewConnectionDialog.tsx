/*
 * Offers a list of channels as buttons and reports which one was picked. The caller supplies both
 * the choices and what each of them opens; a click hands that choice's opens value back through
 * onChoose unchanged. This dialog neither opens the next one nor closes itself on a choice, so the
 * caller has to do both.
 */
import DialogContent from "@mui/material/DialogContent";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { ChannelAvatar } from "./ChannelAvatar";
import type { ChannelType } from "./channelCatalogue";
import type { OpenDialogs } from "./connectionDialogs";
import styles from "./dialogs.module.css";

export interface NewConnectionChoice {
  channel: ChannelType;
  /**
   * Also serves as the React key in the list, so it must be unique among the choices. The channel
   * may repeat.
   */
  label: string;
  hint: string;
  /**
   * Opaque to this dialog: it is passed to onChoose and never looked into.
   */
  opens: OpenDialogs;
}

interface Props {
  choices: NewConnectionChoice[];
  onChoose: (opens: OpenDialogs) => void;
  onClose: () => void;
}

/** Asks over which channel customers shall reach the company from now on. */
export function NewConnectionDialog({ choices, onChoose, onClose }: Props) {
  return (
    <DialogFrame onClose={onClose} title="Nova conexão" maxWidth="md">
      <DialogContent dividers>
        <p className={styles.question}>
          <strong>Qual canal deseja conectar?</strong>
          <span>Depois vêm as credenciais, o webhook e o teste do canal escolhido.</span>
        </p>
        <ul className={styles.choices}>
          {choices.map(({ channel, label, hint, opens }) => (
            <li key={label}>
              <button type="button" className={styles.choice} onClick={() => onChoose(opens)}>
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
      <FormActions onClose={onClose} />
    </DialogFrame>
  );
}
