import Button from "@mui/material/Button";
import { useState } from "react";
import type { UserName } from "../../administration/users/userService";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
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
  saving: boolean;
  onSave: (form: LinkForm) => void;
  onCancel: () => void;
}

export function LinkFormFields({ initial, editing, users, extensions, saving, onSave, onCancel }: Props) {
  // What nobody has edited here goes on following the record.
  const [edits, setEdits] = useState<Partial<LinkForm>>({});
  const form = { ...initial, ...edits };
  const change = (fields: Partial<LinkForm>) => setEdits((held) => ({ ...held, ...fields }));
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
        <ButtonWithSpinner
          type="submit"
          variant="contained"
          loading={saving}
          disabled={!form.userId || !form.telephonyExtensionId}
        >
          {editing ? "Salvar vínculo" : "Vincular"}
        </ButtonWithSpinner>
        <Button disabled={saving} onClick={onCancel}>
          Cancelar
        </Button>
      </div>
    </form>
  );
}
