import Button from "@mui/material/Button";
import { useState } from "react";
import type { UserName } from "../../administration/users/userService";
import type { LinkForm } from "./extensionForms";
import styles from "./extensions.module.css";
import { RecordSearch } from "./RecordSearch";
import type { TelephonyExtension } from "./telephonyExtension";
import { useFirstFocus } from "./useFirstFocus";
import { userText } from "./userText";

const extensionText = ({ extension, displayName, status }: TelephonyExtension): string =>
  `${extension} - ${displayName || "Sem nome"}${status ? ` (${status})` : ""}`;

interface Props {
  initial: LinkForm;
  editing: boolean;
  users: UserName[];
  extensions: TelephonyExtension[];
  busy: boolean;
  onSave: (form: LinkForm) => void;
  onCancel: () => void;
}

export function LinkFormFields({ initial, editing, users, extensions, busy, onSave, onCancel }: Props) {
  const [form, setForm] = useState(initial);
  const change = (fields: Partial<LinkForm>) => setForm((held) => ({ ...held, ...fields }));
  const first = useFirstFocus();

  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault();
        onSave(form);
      }}
    >
      <RecordSearch
        label="Buscar usuário"
        records={users}
        text={userText}
        noneFound="Nenhum usuário encontrado"
        value={form.userId}
        onChange={(userId) => change({ userId })}
        inputRef={first}
      />
      <RecordSearch
        label="Buscar ramal"
        records={extensions}
        text={extensionText}
        noneFound="Nenhum ramal encontrado"
        value={form.telephonyExtensionId}
        onChange={(telephonyExtensionId) => change({ telephonyExtensionId })}
      />
      <div className={styles.buttons}>
        <Button
          type="submit"
          variant="contained"
          disabled={busy || !form.userId || !form.telephonyExtensionId}
        >
          {editing ? "Salvar vínculo" : "Vincular"}
        </Button>
        <Button disabled={busy} onClick={onCancel}>
          Cancelar
        </Button>
      </div>
    </form>
  );
}
