/*
 * Shows one SIP line as a form, or an empty form when there is no line yet. What is displayed is
 * the stored line with the edits laid over it, worked out anew at each rendering, so fresh data
 * from the parent shows up in the fields that nobody has touched. Submitting hands over the edits
 * alone, and they are dropped once the parent reports success. The parent also owns saving and
 * removing and tells through two flags which of them is running.
 */
import Button from "@mui/material/Button";
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useState } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Toggle } from "../../core/kit/form/controls";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { TelephonyStatusChip } from "../area/TelephonyStatusChip";
import { emptyTrunkForm, type TelephonyTrunk, type TrunkForm, trunkToForm } from "./trunk";
import styles from "./trunks.module.css";

interface Props {
  /** None for a new line. */
  trunk: TelephonyTrunk | undefined;
  /**
   * Work on this line is under way. The save button spins only while this is true and removing is
   * false, so a removal may set both.
   */
  saving: boolean;
  removing: boolean;
  /** Gets only what was edited. */
  onSave: (edits: Partial<TrunkForm>) => Promise<boolean>;
  onCancel: () => void;
  onRemove: (trunk: TelephonyTrunk) => void;
}

/** One line and its account. What somebody has typed stays, whatever the engine reports meanwhile. */
export function TrunkDetail({ trunk, saving, removing, onSave, onCancel, onRemove }: Props) {
  // Holds only the fields that were changed. It starts empty with each mounting, so a parent
  // discards the edits by giving the form another key.
  const [edits, setEdits] = useState<Partial<TrunkForm>>({});
  const stored = trunk ? trunkToForm(trunk) : emptyTrunkForm;
  // If the stored port is 5060 and somebody typed 5061, the form shows 5061, while a host that
  // changed on the server appears at once. A field typed back to its old value still counts as
  // edited.
  const form = { ...stored, ...edits };
  const area = useLockedFields<HTMLFormElement>(saving);
  // Builds on the held edits and not on those of the last rendering, so two changes in quick
  // succession are both kept.
  const change = (patch: Partial<TrunkForm>) => setEdits((held) => ({ ...held, ...patch }));

  // active is left out because it is a boolean and has its own switch. more comes after the
  // defaults and can replace them, as the password does with autoComplete, but label, value and
  // onChange come later and can't be replaced. Typed numbers arrive as text, so port may be "5061"
  // here.
  const field = (name: Exclude<keyof TrunkForm, "active">, label: string, more: TextFieldProps = {}) => (
    <TextField
      fullWidth
      size="small"
      autoComplete="off"
      {...more}
      label={label}
      value={form[name]}
      onChange={({ target }) => change({ [name]: target.value })}
    />
  );
  return (
    <form
      ref={area}
      className={styles.card}
      aria-label={trunk?.name ?? "Nova linha SIP"}
      noValidate
      onSubmit={async (event) => {
        // Without it the browser would submit the form itself and load the page anew.
        event.preventDefault();
        // After a failure the edits stay for another try. After a success the password field is
        // blank again, because trunkToForm never fills it.
        if (await onSave(edits)) setEdits({});
      }}
    >
      <header className={styles.head}>
        <div>
          <h3>{trunk?.name ?? "Nova linha SIP"}</h3>
          {trunk && <small>Registro no motor: {trunk.registrationState || "sem registro"}</small>}
        </div>
        {trunk && <TelephonyStatusChip status={trunk.liveStatus} />}
      </header>
      {trunk?.sipDomain && (
        <TextField
          fullWidth
          size="small"
          label="Endereço SIP para os telefones"
          value={trunk.sipDomain}
          slotProps={{ htmlInput: { readOnly: true } }}
          helperText="Use este endereço como servidor SIP, sem https://. O usuário e a senha são os do ramal cadastrado na aba Ramais."
        />
      )}
      <div className={styles.fields}>
        {field("name", "Nome da linha *")}
        {field("host", "Servidor SIP *", { placeholder: "sip.operadora.com.br" })}
        {field("port", "Porta *", { type: "number" })}
        {field("username", "Usuário / conta SIP *")}
        {field("authUsername", "Usuário de autenticação", {
          helperText: "Só se a operadora usar um diferente da conta.",
        })}
        {field("password", trunk ? "Senha" : "Senha *", {
          type: "password",
          autoComplete: "new-password",
          helperText: trunk ? "Em branco mantém a senha atual." : "Fica cifrada no banco.",
        })}
        {field("callerIdNumber", "Número de saída (Caller ID)", {
          helperText: "Número da própria conta; nunca de terceiros.",
        })}
        {field("maxChannels", "Máx. canais simultâneos *", {
          type: "number",
          helperText: "O contratado com a operadora.",
        })}
        {field("codecs", "Codecs", { helperText: "Suportados: alaw, ulaw, g722, gsm." })}
      </div>
      <Toggle label="Linha ativa" checked={form.active} onChange={(active) => change({ active })} />
      <footer className={styles.buttons}>
        {trunk && (
          <ButtonWithSpinner
            color="error"
            loading={removing}
            disabled={saving}
            onClick={() => onRemove(trunk)}
          >
            Remover
          </ButtonWithSpinner>
        )}
        <Button disabled={saving} onClick={onCancel}>
          Cancelar
        </Button>
        <ButtonWithSpinner
          type="submit"
          variant="contained"
          loading={saving && !removing}
          disabled={removing}
          loadingPosition="start"
        >
          {saving && !removing ? "Salvando..." : "Salvar"}
        </ButtonWithSpinner>
      </footer>
    </form>
  );
}
