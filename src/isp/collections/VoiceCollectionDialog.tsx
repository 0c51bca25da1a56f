/*
 * Shows a dialog that edits the settings of automatic collection calls and can place a test call
 * with them. The loaded answer is turned into form values by valuesOf, checked against schema, and
 * sent back by save, which reverses the one conversion that matters, the empty extension. The same
 * answer also supplies the lists for the selects and the two warnings. TestCall works inside the
 * same form: it stores the current values first, then places the call and hands it to
 * useVoiceCall, whose state the status panel shows.
 */
import Alert from "@mui/material/Alert";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { z } from "zod";
import { numericId } from "../../core/data/records";
import { RecordDialog, type RecordForm } from "../../core/kit/dialog/RecordDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { placeTestCall, readVoiceConfig, saveVoiceConfig } from "./collectionService";
import styles from "./collections.module.css";
import { useVoiceCall } from "./useVoiceCall";
import { VoiceCallStatusPanel } from "./VoiceCallStatusPanel";
import { type VoiceCollectionConfig, type VoiceConfigAnswer, voiceLabels } from "./voiceCollection";

interface Props {
  open: boolean;
  onClose: () => void;
  /** The title with whose data a test call speaks; the oldest open one without it. */
  titleId?: number;
}

/** An empty extension stands for none. */
type VoiceValues = Omit<VoiceCollectionConfig, "transferExtension"> & { transferExtension: string };

/**
 * Null is a valid answer here, because the selects offer it as their first entry, made by none().
 */
const id = z.number().nullable();
/**
 * The extension passes when empty, since \d* also matches no digits; "12a" is refused with the
 * message, and so are nine digits by the limit of 8. It stays text, so an extension such as "012"
 * keeps its leading zero.
 */
const schema = z.object({
  voice: z.string(),
  transferExtension: z.string().max(8).regex(/^\d*$/, "Use apenas números"),
  trunkId: id,
  whatsappId: id,
  introAudioId: id,
  menuAudioId: id,
});

/**
 * Turns a loaded answer, or none at all, into complete form values. Without a config each field
 * gets its fallback: the voice "pf_dora", an empty extension and null for the ids. The voice uses
 * || so that an empty text falls back too, while the extension uses ?? so that a stored 0 becomes
 * "0" and not "".
 */
const valuesOf = (answer: VoiceConfigAnswer | undefined): VoiceValues => {
  const { voice, transferExtension, trunkId, whatsappId, introAudioId, menuAudioId } = answer?.config ?? {};
  return {
    voice: voice || "pf_dora",
    // An extension may be kept as a number, and an id as a text.
    transferExtension: String(transferExtension ?? ""),
    trunkId: numericId(trunkId) ?? null,
    whatsappId: numericId(whatsappId) ?? null,
    introAudioId: numericId(introAudioId) ?? null,
    menuAudioId: numericId(menuAudioId) ?? null,
  };
};

/**
 * The counterpart of valuesOf: an empty extension goes out as null, which VoiceCollectionConfig
 * uses for none, while "201" goes out unchanged. The other fields already have the form that is
 * stored.
 */
const save = (values: VoiceValues) =>
  saveVoiceConfig({ ...values, transferExtension: values.transferExtension || null });

/**
 * The entry that puts null into an id field; its label tells what then happens.
 */
const none = (label: string) => ({ value: null, label });

/**
 * Lives within the dialog's form and shares its record and saving state, but keeps the typed
 * number to itself, so that number is never part of the saved configuration.
 */
function TestCall({ form, titleId }: { form: Form; titleId: number | undefined }) {
  const { record, store, trigger, saving, isSaving, run } = form;
  const [number, setNumber] = useState("");
  // Called without arguments: no earlier call is taken up and nothing has to be told when the call
  // ends. Following begins with followVoiceCall below.
  const followed = useVoiceCall();
  const { inProgress } = followed;
  // A number of spaces doesn't count, and a second call has to wait until the first one has ended.
  // The company needs at least one trunk in the loaded list, whichever trunk the form has chosen.
  const ready = Boolean(number.trim()) && !inProgress && !saving && Boolean(record?.trunks?.length);
  // Runs from the button and from the Enter key. The key doesn't pass through the button's
  // disabled state, so ready is tested here again. When trigger() resolves to false, nothing is
  // stored and nobody is called.
  const call = async () => {
    if (!ready || !(await trigger())) return;
    await run(
      async () => {
        // The call is to sound as the form says.
        await store();
        // Has to come after store(): if storing rejects, this line isn't reached and no call is
        // placed. The answer, with its id and first status, is what useVoiceCall starts polling
        // from.
        followed.followVoiceCall(await placeTestCall(number, titleId));
      },
      { action: "test" },
    );
  };
  return (
    <section className={styles.test} aria-label="Ligação de teste">
      <h3>Ligação de teste</h3>
      <p>
        {titleId ? "Usa os dados do título selecionado" : "Usa o título em aberto mais antigo"}, mas liga só
        para o número abaixo. O cliente real não é contatado.
      </p>
      <div className={styles.testLine}>
        <TextField
          size="small"
          type="tel"
          label="Número (DDD + número)"
          value={number}
          onChange={({ target }) => setNumber(target.value)}
          onKeyDown={(event) => {
            // Other keys keep their usual effect in the field.
            if (event.key !== "Enter") return;
            // In the dialog's own form this key saves and closes.
            event.preventDefault();
            // The promise is dropped on purpose, as a key handler has nothing to do with its
            // result.
            void call();
          }}
          slotProps={{ htmlInput: { "aria-label": "Número para a ligação de teste" } }}
        />
        <ButtonWithSpinner
          variant="outlined"
          loading={isSaving({ action: "test" }) || inProgress}
          loadingPosition="start"
          disabled={!ready}
          onClick={() => void call()}
        >
          {inProgress ? "Em andamento…" : "Ligar agora"}
        </ButtonWithSpinner>
      </div>
      <VoiceCallStatusPanel followed={followed} showError />
    </section>
  );
}

/**
 * Stands below TestCall, which already uses it; types may be used before the place where they are
 * declared.
 */
type Form = RecordForm<VoiceConfigAnswer, VoiceValues>;

/** How automatic calls speak, through which line they go, and a call to try it. */
export function VoiceCollectionDialog({ open, onClose, titleId }: Props) {
  // There is one configuration to edit, so recordId is a constant and load ignores the id it is
  // given, passing on only the signal.
  return (
    <RecordDialog<VoiceConfigAnswer, string, VoiceValues>
      open={open}
      onClose={onClose}
      title="Ligação automática de cobrança (URA)"
      maxWidth="md"
      recordId="voice"
      load={(_id, signal) => readVoiceConfig(signal)}
      schema={schema}
      values={valuesOf}
      save={save}
      submitText="Salvar configuração"
      closeText="Fechar"
    >
      {(form) => {
        // The {} stands in while there is no record. All five lists are then undefined, so both
        // warnings show, the voices come from the keys of voiceLabels, and the other selects hold
        // only their null entry.
        const { control, record: { tts, trunks, whatsapps, audios, voices } = {} } = form;
        // Serves both audio selects. An audio "Menu" of 12 seconds is listed as "Menu (12s)"; with
        // a duration of 0, null or none the name stands alone.
        const recorded = (audios ?? []).map(({ id: value, name, durationSeconds }) => ({
          value,
          label: durationSeconds ? `${name} (${durationSeconds}s)` : name,
        }));
        return (
          <>
            {tts?.ok !== true && (
              <Alert severity="warning">
                O serviço de voz não está respondendo agora. A ligação só funciona com ele ativo.
              </Alert>
            )}
            {!trunks?.length && (
              <Alert severity="warning">
                Esta empresa não tem tronco de telefonia ativo. Cadastre um em Telefonia.
              </Alert>
            )}
            <p className={styles.text}>
              O cliente ouve nome, valor e vencimento e escolhe: <strong>1</strong> atendente,{" "}
              <strong>2</strong> boleto/pix pelo WhatsApp, <strong>3</strong> já paguei, <strong>9</strong>{" "}
              repetir. O título é conferido no ERP antes de discar e a ligação é gravada.
            </p>
            <FieldRow>
              <FormSelect
                control={control}
                name="voice"
                label="Voz"
                options={(voices ?? Object.keys(voiceLabels)).map((value) => ({
                  value,
                  label: voiceLabels[value] ?? value,
                }))}
              />
              <FormText
                control={control}
                name="transferExtension"
                label="Ramal para a tecla 1"
                helperText="Vazio: envia o boleto pelo WhatsApp"
                slotProps={{ htmlInput: { maxLength: 8, inputMode: "numeric" } }}
              />
            </FieldRow>
            <FieldRow>
              <FormSelect
                control={control}
                name="trunkId"
                label="Tronco"
                options={[
                  none("Primeiro tronco ativo"),
                  ...(trunks ?? []).map(({ id: value, name }) => ({ value, label: name })),
                ]}
              />
              <FormSelect
                control={control}
                name="whatsappId"
                label="WhatsApp da tecla 2"
                options={[
                  none("Primeira conexão conectada"),
                  ...(whatsapps ?? []).map(({ id: value, name, status }) => ({
                    value,
                    label: status === "CONNECTED" ? name : `${name} (desconectada)`,
                  })),
                ]}
              />
            </FieldRow>
            <FieldRow>
              <FormSelect
                control={control}
                name="introAudioId"
                label="Abertura gravada (opcional)"
                options={[none("Sem abertura"), ...recorded]}
              />
              <FormSelect
                control={control}
                name="menuAudioId"
                label="Menu gravado (opcional)"
                options={[none("Menu com voz sintetizada"), ...recorded]}
              />
            </FieldRow>
            <TestCall form={form} titleId={titleId} />
          </>
        );
      }}
    </RecordDialog>
  );
}
