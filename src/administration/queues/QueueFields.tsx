/*
 * Lays out the fields of a queue's form: name and colour, integration and prompt, the messages,
 * the switches and the attached file. The fields write into the form state that the surrounding
 * dialog owns, and nothing here saves the queue. The choices for the two selects are loaded here.
 * The queue's menu comes in as children and is placed among the fields without being part of the
 * form's values.
 */
import type { ReactNode } from "react";
import { Controller } from "react-hook-form";
import { useChoices } from "../../core/data/useChoices";
import { useLoad } from "../../core/data/useLoad";
import { t, textsOf } from "../../core/i18n/t";
import type { RecordForm } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormColor } from "../../core/kit/form/FormColor";
import { FormFile } from "../../core/kit/form/FormFile";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import { RecordSelect } from "../../core/kit/form/RecordSelect";
import styles from "./QueueFields.module.css";
import type { Queue } from "./queue";
import type { QueueValues } from "./queueForm";
import { listIntegrationNames, listPromptNames, removeQueueFile } from "./queueService";

interface Props {
  /**
   * The whole form is needed and not just its control, because the file field takes the form
   * itself.
   */
  form: RecordForm<Queue, QueueValues>;
  /** The queue's menu, which saves itself. */
  children: ReactNode;
}

const text = textsOf("queueModal.form");

export function QueueFields({ form, children }: Props) {
  const { control } = form;
  const prompts = useChoices("prompt", "prompts", listPromptNames);
  // The load itself goes to the select as its records, not just the list inside it.
  const integrations = useLoad("integrations", listIntegrationNames);

  // The integration is held in the form as an empty text when none is chosen, while its select
  // works with null. So "" becomes null on the way in, and a cleared choice becomes "" on the way
  // out; dropping either half would mix the two forms of "none". The prompt's value passes through
  // unchanged in both directions.
  return (
    <div className={styles.fields}>
      <FieldRow>
        <FormText control={control} name="name" label={text("name")} />
        <FormColor control={control} name="color" label={text("color")} />
        <FormText control={control} name="orderQueue" label={text("orderQueue")} />
      </FieldRow>
      <FieldRow>
        <Controller
          control={control}
          name="integrationId"
          render={({ field: { value, onChange } }) => (
            <RecordSelect
              label={text("integrationId")}
              records={integrations}
              value={value || null}
              onChange={(id) => onChange(id ?? "")}
            />
          )}
        />
        <Controller
          control={control}
          name="promptId"
          render={({ field: { value, onChange } }) => (
            <RecordSelect
              label={t("whatsappModal.form.prompt")}
              records={prompts}
              value={value}
              onChange={onChange}
            />
          )}
        />
      </FieldRow>
      <FormText control={control} name="greetingMessage" label={text("greetingMessage")} multiline rows={5} />
      <FormText
        control={control}
        name="outOfHoursMessage"
        label={text("outOfHoursMessage")}
        multiline
        rows={5}
      />
      <FormSwitch
        control={control}
        name="allowAutomationOutsideHours"
        label="Permitir automação fora do horário"
      />
      <FormSwitch
        control={control}
        name="showOutOfHoursOnlyOnHumanRequest"
        label="Exibir aviso de horário somente quando houver humano/falha"
      />
      {children}
      <FormSwitch control={control} name="linkToGroup" label="Vincular Fila ao Grupo" />
      <FormFile form={form} name="file" texts="queueModal" removeStored={removeQueueFile} />
    </div>
  );
}
