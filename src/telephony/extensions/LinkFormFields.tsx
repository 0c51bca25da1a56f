/*
 * Draws the form that ties a user to an extension, as two searches that each write their own id
 * into it. Edits, locking and submitting are left to ExtensionsForm, which gets the remaining
 * props unchanged.
 */
import type { UserName } from "../../administration/users/userService";
import { ExtensionsForm, type FormProps } from "./ExtensionsForm";
import type { LinkForm } from "./extensionForms";
import { RecordSearch } from "./RecordSearch";
import type { TelephonyExtension } from "./telephonyExtension";
import { userText } from "./userText";

/**
 * Extension 201 without a name and offline reads "201 - Sem nome (offline)". As the search looks
 * in this text, typing a status finds extensions too.
 */
const extensionText = ({ extension, displayName, status }: TelephonyExtension): string =>
  `${extension} - ${displayName || "Sem nome"}${status ? ` (${status})` : ""}`;

interface Props extends FormProps<LinkForm> {
  editing: boolean;
  users: UserName[];
  extensions: TelephonyExtension[];
}

/**
 * Both ids are needed: a cleared search gives "", which keeps the submit button disabled.
 * `editing` changes nothing but that button's text.
 */
export const LinkFormFields = ({ editing, users, extensions, ...form }: Props) => (
  <ExtensionsForm
    {...form}
    submitText={editing ? "Salvar vínculo" : "Vincular"}
    mayBeSaved={({ userId, telephonyExtensionId }) => Boolean(userId && telephonyExtensionId)}
  >
    {(form, change) => (
      <>
        <RecordSearch
          label="Buscar usuário"
          records={users}
          text={userText}
          noneFound="Nenhum usuário encontrado"
          value={form.userId}
          onChange={(userId) => change({ userId })}
        />
        <RecordSearch
          label="Buscar ramal"
          records={extensions}
          text={extensionText}
          noneFound="Nenhum ramal encontrado"
          value={form.telephonyExtensionId}
          onChange={(telephonyExtensionId) => change({ telephonyExtensionId })}
        />
      </>
    )}
  </ExtensionsForm>
);
