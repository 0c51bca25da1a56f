/*
 * Lays out the fields for creating or changing an extension. ExtensionsForm holds the form around
 * them and passes the current values and a change function to the fields, which report just the
 * part that they altered. The same fields serve both cases; whether an extension is being edited
 * alters the button, the password's hint and whether the number can be typed.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import type { UserName } from "../../administration/users/userService";
import { ExtensionsForm, type FormProps } from "./ExtensionsForm";
import type { ExtensionForm } from "./extensionForms";
import styles from "./extensions.module.css";
import { FilteredField } from "./FilteredField";
import { RecordSearch } from "./RecordSearch";
import { userText } from "./userText";

/**
 * The names double as keys of the form: each switch reads form[name] and writes back under the
 * same name. The "as const" keeps them as literal types, so a name that the form lacks fails to
 * compile.
 */
const switches = [
  ["webrtc", "Softphone no navegador (WebRTC)"],
  ["canTransfer", "Pode transferir chamadas"],
  ["canDialExternal", "Pode ligar para fora"],
] as const;

interface Props extends FormProps<ExtensionForm> {
  /**
   * Makes the number read-only, so it can be entered only while the extension is new. It also
   * changes what a blank password means to the user: keep the present one when editing, have one
   * generated when creating.
   */
  editing: boolean;
  users: UserName[];
  /** There is a connection to which the extension can belong. */
  connected: boolean;
}

/**
 * Two things are called form here. The outer one is the remaining props, passed on to
 * ExtensionsForm; the inner one, in the function between the tags, is the values being typed. The
 * answer of mayBeSaved depends on the connection alone, whatever the fields hold. The note about
 * desk phones follows the switch at once, since it reads the typed value and not the saved one.
 */
export const ExtensionFormFields = ({ editing, users, connected, ...form }: Props) => (
  <ExtensionsForm
    {...form}
    submitText={editing ? "Salvar alterações" : "Salvar ramal"}
    mayBeSaved={() => connected}
  >
    {(form, change) => (
      <>
        <FilteredField
          label="Ramal"
          allow="keys"
          value={form.extension}
          onChange={(extension) => change({ extension })}
          slotProps={{ input: { readOnly: editing } }}
        />
        <TextField
          size="small"
          label="Nome"
          value={form.displayName}
          onChange={({ target }) => change({ displayName: target.value })}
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
            Com WebRTC ligado, este ramal atende pelo navegador; telefone IP de mesa no mesmo ramal não
            funciona ao mesmo tempo.
          </p>
        )}
      </>
    )}
  </ExtensionsForm>
);
