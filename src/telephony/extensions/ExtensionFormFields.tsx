import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { UserName } from "../../administration/users/userService";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import type { ExtensionForm } from "./extensionForms";
import styles from "./extensions.module.css";
import { FilteredField } from "./FilteredField";
import { RecordSearch } from "./RecordSearch";
import { useFirstFocus } from "./useFirstFocus";
import { userText } from "./userText";

const switches = [
  ["webrtc", "Softphone no navegador (WebRTC)"],
  ["canTransfer", "Pode transferir chamadas"],
  ["canDialExternal", "Pode ligar para fora"],
] as const;

interface Props {
  initial: ExtensionForm;
  editing: boolean;
  users: UserName[];
  saving: boolean;
  /** There is a connection to which the extension can belong. */
  connected: boolean;
  onSave: (form: ExtensionForm) => void;
  onCancel: () => void;
}

export function ExtensionFormFields({ initial, editing, users, saving, connected, onSave, onCancel }: Props) {
  // What nobody has edited here goes on following the record.
  const [edits, setEdits] = useState<Partial<ExtensionForm>>({});
  const form = { ...initial, ...edits };
  const change = (fields: Partial<ExtensionForm>) => setEdits((held) => ({ ...held, ...fields }));
  const first = useFirstFocus();
  const area = useLockedFields<HTMLFormElement>(saving);

  return (
    <form
      ref={area}
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault();
        onSave(form);
      }}
    >
      <FilteredField
        label="Ramal"
        allow="keys"
        value={form.extension}
        onChange={(extension) => change({ extension })}
        slotProps={{ input: { readOnly: editing } }}
        inputRef={editing ? undefined : first}
      />
      <TextField
        size="small"
        label="Nome"
        value={form.displayName}
        onChange={({ target }) => change({ displayName: target.value })}
        inputRef={editing ? first : undefined}
      />
      <TextField
        size="small"
        type="password"
        autoComplete="new-password"
        label="Senha SIP/WebRTC"
        helperText={
          editing
            ? "Preencha somente se desejar trocar. A senha fica criptografada e não é exibida em texto puro."
            : "Em branco, o sistema gera uma senha forte. Fica criptografada no banco."
        }
        value={form.sipSecret}
        onChange={({ target }) => change({ sipSecret: target.value })}
      />
      <RecordSearch
        label="Usuário vinculado (opcional)"
        records={users}
        text={userText}
        noneFound="Nenhum usuário encontrado"
        helperText="Ao entrar, esse usuário registra este ramal automaticamente no softphone. Vazio = ramal sem usuário."
        value={form.linkedUserId}
        onChange={(linkedUserId) => change({ linkedUserId })}
      />
      <div>
        {switches.map(([name, label]) => (
          <FormControlLabel
            key={name}
            label={label}
            className={styles.switch}
            control={
              <Switch checked={form[name]} onChange={(_event, on) => change({ [name]: on })} size="small" />
            }
          />
        ))}
      </div>
      {form.webrtc && (
        <p className={styles.note}>
          Com WebRTC ligado, este ramal atende pelo navegador; telefone IP de mesa no mesmo ramal não funciona
          ao mesmo tempo.
        </p>
      )}
      <div className={styles.buttons}>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving} disabled={!connected}>
          {editing ? "Salvar alterações" : "Salvar ramal"}
        </ButtonWithSpinner>
        <Button disabled={saving} onClick={onCancel}>
          Cancelar
        </Button>
      </div>
    </form>
  );
}
