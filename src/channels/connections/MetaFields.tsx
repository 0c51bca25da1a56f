/*
 * Renders the part of the connection form that holds the Meta credentials, the two sending rules
 * and the webhook address. The inputs are bound by name to the control passed in, so their values
 * live in the surrounding form and are saved with it. The webhook address is the exception: it is
 * computed from the backend's base URL and the connection's id, and is there only to be copied.
 */
import TextField from "@mui/material/TextField";
import type { Control } from "react-hook-form";
import { backendBaseUrl } from "../../core/http/backendUrl";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSecret } from "../../core/kit/form/FormSecret";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import type { ConnectionValues } from "./connectionForm";
import styles from "./WhatsAppModal.module.css";

interface Props {
  /**
   * Must be the control of the form that is saved; the names used below have to exist in
   * ConnectionValues.
   */
  control: Control<ConnectionValues>;
  /** None until the connection has been saved. */
  connectionId: number | undefined;
}

/** How the company is known to the official interface, and where that sends what customers write. */
export function MetaFields({ control, connectionId }: Props) {
  // The last field is a plain TextField without the control, so the address never becomes a form
  // value. With connectionId 7 it ends in /webhooks/meta/7; without an id it ends in the
  // placeholder ID_DA_CONEXAO, which is no usable address yet. It is read-only, not disabled, so
  // its text can still be focused and selected.
  return (
    <fieldset className={styles.block}>
      <legend>API Oficial da Meta</legend>
      <p className={styles.hint}>
        Cadastre estes dados no app WhatsApp Business Platform da empresa. Esta conexão não usa QR Code.
      </p>
      <FieldRow>
        <FormText control={control} name="metaPhoneNumberId" label="Phone Number ID" />
        <FormText control={control} name="metaWabaId" label="WABA ID" />
      </FieldRow>
      <FieldRow>
        <FormText control={control} name="metaVerifyToken" label="Verify Token" autoComplete="off" />
        <FormText
          control={control}
          name="metaApiVersion"
          label="Versão Graph API"
          placeholder="v20.0"
          autoComplete="off"
        />
      </FieldRow>
      <FormSecret control={control} name="metaAccessToken" label="Access Token" />
      <FormSecret control={control} name="metaAppSecret" label="App Secret" />
      <FormSwitch
        control={control}
        name="metaBlockOutbound"
        label="Bloquear envio ativo fora da janela de 24h"
      />
      <FormSwitch
        control={control}
        name="metaRequireTemplateConfirmation"
        label="Exigir confirmação para templates pagos"
      />
      <TextField
        fullWidth
        size="small"
        label="URL do webhook para configurar na Meta"
        value={`${backendBaseUrl}/webhooks/meta/${connectionId ?? "ID_DA_CONEXAO"}`}
        slotProps={{ htmlInput: { readOnly: true } }}
      />
    </fieldset>
  );
}
