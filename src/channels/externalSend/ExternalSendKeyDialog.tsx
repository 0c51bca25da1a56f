/*
 * Edits an external sending key or creates a new one, in a form that also settles which
 * connections it may use. `RecordDialog` gets the functions for reading, converting and saving,
 * and hands the form's `control` to the fields. After a save the answer goes up through `onSaved`,
 * because a token in it has to be shown by the caller once this dialog is gone.
 */
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import { type Control, useController, useWatch } from "react-hook-form";
import { z } from "zod";
import type { Loaded } from "../../core/data/useLoad";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import styles from "./ExternalSendKeys.module.css";
import {
  type ExternalSendKey,
  type ExternalSendKeyForm,
  keyForm,
  readKey,
  type SendConnection,
  saveKey,
} from "./externalSend";

/**
 * Without a `record` the dialog creates a key. The connections are loaded by the caller, and their
 * loading state comes along so that a failure can be shown beside the choice.
 */
interface Props {
  record?: ExternalSendKey;
  connections: Loaded<SendConnection[]>;
  onClose: () => void;
  /** Gets what was sent, and the key as it was before, if any. */
  onSaved: (answer: { token?: string }, form: ExternalSendKeyForm, key: ExternalSendKey | undefined) => void;
}

/** The back end judges every value; here all of them are only typed. */
const schema = z.custom<ExternalSendKeyForm>();

/**
 * Each name must be an on/off field of the form. `as const` keeps the names as literal types,
 * which lets the compiler check them against the form.
 */
const switches = [
  ["active", "Chave ativa"],
  ["allowText", "Pode enviar texto"],
  ["allowMedia", "Pode enviar mídia (estrutura futura)"],
  ["allowTemplates", "Pode usar templates (estrutura futura)"],
  ["allowSms", "Pode enviar SMS pelo Issabel/PABX"],
] as const;

/** The connections among which one is drawn for each message, unless all may be used. */
function ConnectionChoice({
  control,
  connections,
}: {
  control: Control<ExternalSendKeyForm>;
  connections: Loaded<SendConnection[]>;
}) {
  // Both hooks have to run before the early return, since React needs the same hooks in the same
  // order on each render.
  const { value, onChange } = useController({ control, name: "whatsappIds" }).field;
  // Returning null hides the boxes but leaves the component mounted and the field registered, so
  // the chosen ids are still there when the switch is turned off again.
  if (useWatch({ control, name: "allowAllWhatsapps" })) return null;
  // Ticking builds a new list rather than changing the held one: from [3, 5], ticking 8 gives [3,
  // 5, 8] and clearing 3 gives [5].
  return (
    <div>
      <LoadNotice of={connections} rows={2} unread="Não foi possível carregar as conexões." />
      {connections.data?.map(({ id, name, status }) => (
        <FormControlLabel
          key={id}
          label={`${name} - ${status}`}
          control={
            <Checkbox
              checked={value.includes(id)}
              onChange={(_event, on) => onChange(on ? [...value, id] : value.filter((one) => one !== id))}
            />
          }
        />
      ))}
    </div>
  );
}

export function ExternalSendKeyDialog({ record, connections, onClose, onSaved }: Props) {
  // `open` is fixed, so the caller shows and closes the dialog by mounting and unmounting it. From
  // `record` only the id and the choice of title are used here.
  return (
    <RecordDialog
      open
      onClose={onClose}
      title={record ? "Editar chave" : "Nova chave de envio"}
      maxWidth="md"
      recordId={record?.id}
      load={readKey}
      schema={schema}
      values={keyForm}
      save={async (form, key) => {
        // With no key there is no id, and the save creates one. If it fails, the error leaves this
        // function at once, so neither the success notice nor `onSaved` runs.
        const answer = await saveKey(key?.id, form);
        toast.success(key ? "Chave atualizada" : "Chave criada");
        onSaved(answer, form, key);
      }}
    >
      {({ control }) => (
        <>
          <FieldRow>
            <FormText control={control} name="name" label="Nome da integração" />
            <FormText
              control={control}
              name="rateLimitPerMinute"
              label="Rate limit por minuto"
              type="number"
            />
          </FieldRow>
          <FormText control={control} name="description" label="Descrição" multiline minRows={2} />
          <FormText
            control={control}
            name="allowedIps"
            label="IPs permitidos, um por linha (opcional)"
            multiline
            minRows={3}
          />
          {switches.map(([name, label]) => (
            <FormSwitch key={name} control={control} name={name} label={label} />
          ))}
          <hr className={styles.divider} />
          <FormSwitch
            control={control}
            name="allowAllWhatsapps"
            label="Usar todas conexões ativas"
            helperText="Desative para sortear apenas entre as conexões selecionadas abaixo."
          />
          <ConnectionChoice control={control} connections={connections} />
        </>
      )}
    </RecordDialog>
  );
}
