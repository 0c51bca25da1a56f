/*
 * Lays out the fields of the connection form, for a new connection as well as an existing one.
 * Values live in the form passed in; the component adds the prompts to choose from and the
 * company's settings, which are loaded and then kept current by realtime events. Some parts depend
 * on others: the provider reveals the Meta fields, queues and prompt clear each other, and holiday
 * periods need a saved record.
 */
import { Controller, useWatch } from "react-hook-form";
import { listPromptNames } from "../../administration/queues/queueService";
import { QueueSelect } from "../../administration/users/QueueSelect";
import { useChoices } from "../../core/data/useChoices";
import { useLoad } from "../../core/data/useLoad";
import { textsOf } from "../../core/i18n/t";
import type { RecordForm } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormNumber } from "../../core/kit/form/FormNumber";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import { RecordSelect } from "../../core/kit/form/RecordSelect";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSettings } from "../../core/services/useSettings";
import type { ConnectionValues } from "./connectionForm";
import { readFlowTemplateStatus } from "./connectionService";
import { GreetingImage } from "./GreetingImage";
import { HolidayPeriodManager } from "./HolidayPeriodManager";
import { MetaFields } from "./MetaFields";
import styles from "./WhatsAppModal.module.css";
import type { Whatsapp } from "./whatsapp";

const text = textsOf("whatsappModal.form");
/**
 * Labels for the messages and the token come from the texts of the queue dialog, so a change of
 * wording there shows here too.
 */
const message = textsOf("queueModal.form");

/**
 * The values are what the form stores as provider. "meta_cloud" is compared literally further down
 * to reveal MetaFields, so the two have to change together.
 */
const providers = [
  { value: "baileys", label: "Baileys / WhatsApp QR Code" },
  { value: "meta_cloud", label: "Meta Oficial Cloud API" },
  { value: "evolution_api", label: "Evolution API (futuro)", disabled: true },
] as const;

/** Tells whether there are flows with which the new connection can begin. */
function FlowTemplateStatus() {
  const { data, loading } = useLoad("flowTemplate", readFlowTemplateStatus, { report: false });
  // Turns to the warning style only once loading is over and no source connection was named; while
  // the answer is pending it stays a plain hint.
  return (
    <span className={loading || data?.sourceWhatsappId ? styles.hint : styles.warning}>
      {data?.message || "Verificando fluxo padrão da empresa..."}
    </span>
  );
}

/** Whether the company answers by itself on holidays, also when somebody decides so just now. */
function useHolidayPeriods() {
  const settings = useSettings();
  const loaded = useLoad("settings", () => settings.getAll());
  const { data = [], setData } = loaded;
  // Keeps the loaded list current without loading it again, so the holiday section appears or goes
  // while the form is open.
  useRealtime("settings", ({ action, setting }) => {
    // Passes over other actions and events without a setting key, which could not be matched to an
    // entry.
    if (action !== "update" || !setting?.key) return;
    // Replaces by key: the old entry is filtered out and the new one appended, so a key is not
    // held twice. If "holidayPeriodEnabled" was "disabled" and an update brings "enabled", only
    // the latter remains. The default covers an event that comes before any data is held.
    setData((held = []) => [...held.filter(({ key }) => key !== setting.key), setting]);
  });
  // Only the exact text "enabled" counts. A missing setting, or a list not loaded yet, reads as
  // off.
  const enabled = data.some(({ key, value }) => key === "holidayPeriodEnabled" && value === "enabled");
  // Passes on the whole load result beside the flag, because LoadNotice below is given this
  // object.
  return { ...loaded, enabled };
}

export function WhatsAppFields({ form }: { form: RecordForm<Whatsapp, ConnectionValues> }) {
  const { control, record, setValue } = form;
  // Subscribes to this one field, so a new choice of provider renders the form again and
  // MetaFields comes or goes at once.
  const provider = useWatch({ control, name: "provider" });
  const prompts = useChoices("prompt", "prompts", listPromptNames);
  const holidays = useHolidayPeriods();
  // setValue does not mark a field as changed by itself. Without this option, clearing the other
  // field would not count as an edit.
  const changed = { shouldDirty: true };

  // An absent record means a new connection: only then is copying the flows offered. The holiday
  // manager waits for a record because it needs the id. The notice for the settings depends on the
  // record alone and not on the enabled flag, since settings that failed to load would otherwise
  // look just like holidays switched off.
  return (
    <>
      <FieldRow>
        <FormText control={control} name="name" label={text("name")} />
        <FormText control={control} name="number" label="Número" placeholder="5511955550000" />
      </FieldRow>
      <div className={styles.switches}>
        <FormSwitch control={control} name="isDefault" label={text("default")} />
        {!record && (
          <FormSwitch
            control={control}
            name="copyDefaultFlows"
            label="Usar os mesmos fluxos dos outros telefones"
            helperText={<FlowTemplateStatus />}
          />
        )}
      </div>
      <FormSelect control={control} name="provider" label="Tipo de conexão" options={providers} />
      {provider === "meta_cloud" && <MetaFields control={control} connectionId={record?.id} />}

      <FormText
        control={control}
        name="greetingMessage"
        label={message("greetingMessage")}
        multiline
        rows={4}
      />
      <GreetingImage form={form} />
      {(["complationMessage", "outOfHoursMessage", "ratingMessage"] as const).map((name) => (
        <FormText key={name} control={control} name={name} label={message(name)} multiline rows={4} />
      ))}
      <FormText control={control} name="token" label={message("token")} autoComplete="off" />
      <FormText
        control={control}
        name="pix"
        label="Chave PIX"
        placeholder="Digite a chave PIX (Email, CPF, CNPJ, Telefone ou Chave Aleatória)"
      />
      <FormText
        control={control}
        name="pixMessage"
        label="Mensagem Personalizada PIX"
        placeholder="Digite a mensagem que será enviada ANTES da chave PIX"
        multiline
        rows={4}
      />

      {/* Either people of some queues answer, or a prompt does. */}
      <Controller
        control={control}
        name="queueIds"
        render={({ field: { value, onChange } }) => (
          <QueueSelect
            selectedQueueIds={value}
            onChange={(ids) => {
              onChange(ids);
              // Clears the prompt only when at least one queue is left. With prompt 4 set,
              // choosing queue 2 gives queueIds [2] and promptId null; removing that queue again
              // gives [] and leaves the prompt null, so both may be empty but these handlers never
              // leave both filled.
              if (ids.length) setValue("promptId", null, changed);
            }}
          />
        )}
      />
      <Controller
        control={control}
        name="promptId"
        render={({ field: { value, onChange } }) => (
          <RecordSelect
            label={text("prompt")}
            records={prompts.data ?? []}
            value={value}
            onChange={(id) => {
              onChange(id);
              // The counterpart of the handler above: a chosen prompt empties the queues, while
              // clearing the prompt leaves them alone. setValue does not call the other field's
              // onChange handler, so the two cannot set each other off in a loop.
              if (id) setValue("queueIds", [], changed);
            }}
          />
        )}
      />

      <LoadNotice of={prompts} unread="Não foi possível carregar os prompts." />

      <div>
        <h3 className={styles.heading}>{text("queueRedirection")}</h3>
        <p className={styles.hint}>{text("queueRedirectionDesc")}</p>
      </div>
      <FieldRow>
        <FormNumber
          control={control}
          name="timeToTransfer"
          label="Transferir após x (minutos)"
          places={0}
          unsigned
        />
        <Controller
          control={control}
          name="transferQueueId"
          render={({ field: { value, onChange } }) => (
            <QueueSelect
              multiple={false}
              title="Fila de Transferência"
              selectedQueueIds={value}
              onChange={onChange}
            />
          )}
        />
      </FieldRow>
      <FormNumber control={control} name="expiresTicket" label={text("expiresTicket")} places={0} unsigned />
      <FormText
        control={control}
        name="expiresInactiveMessage"
        label={text("expiresInactiveMessage")}
        multiline
        rows={4}
      />
      {record && holidays.enabled && <HolidayPeriodManager whatsappId={record.id} />}
      {record && <LoadNotice of={holidays} unread="Não foi possível carregar os períodos de recesso." />}
    </>
  );
}
