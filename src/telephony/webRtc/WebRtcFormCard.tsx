/*
 * Draws the WebRTC settings of one telephony connection as a form and hands the whole form to its
 * parent on submit. Only the fields that were touched are held in state; what is shown and sent is
 * the connection's own values with those edits laid over them. Nothing is checked or stored here.
 * Discarding is the parent's work too, and it has to mount the card anew to be rid of the edits.
 */
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import type { TelephonyConnection } from "../connection/telephonyConnection";
import { exampleDomain, type WebRtcForm, webRtcFormOf } from "./webRtcForm";
import styles from "./webRtcSettings.module.css";

interface Props {
  connection: TelephonyConnection;
  saving: boolean;
  onDiscard: () => void;
  onSave: (form: WebRtcForm) => void;
}

export function WebRtcFormCard({ connection, saving, onDiscard, onSave }: Props) {
  // Untouched fields stay out of it, so a newer connection still shows through in them. Nothing
  // here empties it, and it lasts until the card is unmounted.
  const [edits, setEdits] = useState<Partial<WebRtcForm>>({});
  // The edits come last so that they win. A cleared field counts as an edit: a stored "a.example"
  // with an edit of "" gives "".
  const form = { ...webRtcFormOf(connection), ...edits };
  const area = useLockedFields<HTMLFormElement>(saving);

  // The switch is excluded because its value is a boolean, while this handler stores text.
  const field = (name: Exclude<keyof WebRtcForm, "webRtcEnabled">) => ({
    size: "small" as const,
    fullWidth: true,
    value: form[name],
    onChange: ({ target }: { target: { value: string } }) =>
      setEdits((held) => ({ ...held, [name]: target.value })),
  });
  return (
    <form
      ref={area}
      className={styles.card}
      onSubmit={(event) => {
        // Without this the browser would submit the form by itself and load the page anew.
        event.preventDefault();
        onSave(form);
      }}
    >
      <h3>Endereço do PABX</h3>
      <TextField
        {...field("sipDomain")}
        label="Domínio SIP desta empresa"
        placeholder={exampleDomain}
        helperText={`É o que vai no telefone no lugar do IP. Ex.: ${exampleDomain}. Com domínio, o ramal passa a ser 1001@domínio, então duas empresas podem ter o mesmo número.`}
      />
      <h3>Softphone no navegador</h3>
      <FormControlLabel
        label="Softphone no navegador ativo"
        control={
          <Switch
            checked={form.webRtcEnabled}
            onChange={(_event, webRtcEnabled) => setEdits((held) => ({ ...held, webRtcEnabled }))}
          />
        }
      />
      <TextField
        {...field("webRtcWebSocketUrl")}
        label="Endereço do WebSocket (WSS)"
        placeholder="wss://seu-dominio/asterisk-ws"
      />
      <TextField {...field("webRtcSipDomain")} label="Domínio SIP" />
      <TextField
        {...field("webRtcIceServers")}
        label="Servidores STUN/TURN"
        helperText="Separados por vírgula. Ex.: stun:stun.seu-dominio:3478"
      />
      <div className={styles.buttons}>
        <Button disabled={saving} onClick={onDiscard}>
          Descartar
        </Button>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving} loadingPosition="start">
          {saving ? "Salvando..." : "Salvar"}
        </ButtonWithSpinner>
      </div>
    </form>
  );
}
