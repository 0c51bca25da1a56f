/*
 * Renders the inputs of the integration form for the chosen type and holds no state of its own,
 * since the values live in the form behind `control`. The caller passes the watched type, so
 * picking another one in the select swaps the fields below it. DialogFlow gets a layout with
 * project, language and credentials; the other types share the address, and Typebot adds its own
 * settings.
 */
import type { Control } from "react-hook-form";
import { textsOf } from "../../core/i18n/t";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { optionsOf } from "../../core/kit/form/optionsOf";
import { integrationTypes, type QueueIntegrationType } from "./queueIntegration";
import { neededFields, type QueueIntegrationValues } from "./queueIntegrationForm";

interface Props {
  control: Control<QueueIntegrationValues>;
  type: QueueIntegrationType;
  /** Credentials are stored, which stay where they are while nothing is typed. */
  hasCredentials: boolean;
}

const text = textsOf("queueIntegrationModal.form");

const types = optionsOf<QueueIntegrationType>(integrationTypes);

const languages = [
  { value: "pt-BR", label: "Portugues" },
  { value: "en", label: "Inglês" },
  { value: "es", label: "Español" },
];

/** The fields that this type of integration has. */
export function QueueIntegrationFields({ control, type, hasCredentials }: Props) {
  // Widened to plain strings because the tuples in neededFields hold literal names, and their
  // `includes` would refuse any other field name. For typebot the list is urlN8N and typebotSlug,
  // so those two are marked as required and typebotExpires is not.
  const needed: readonly string[] = neededFields[type];
  // One name serves as form key, label key and lookup in `needed`. The type is excluded because it
  // is a choice, not a text.
  const field = (name: Exclude<keyof QueueIntegrationValues, "type">, look: { type?: string } = {}) => (
    <FormText control={control} name={name} label={text(name)} required={needed.includes(name)} {...look} />
  );
  const name = (
    <FormText control={control} name="name" label={text("name")} required={type !== "dialogflow"} autoFocus />
  );
  const kind = <FormSelect control={control} name="type" label={text("type")} required options={types} />;

  // Projects and credentials exist for this type alone. The credentials field starts empty even
  // when some are stored, so the helper text is what tells the user that they are there.
  if (type === "dialogflow") {
    return (
      <>
        {kind}
        <FieldRow>
          {name}
          <FormSelect
            control={control}
            name="language"
            label={text("language")}
            required
            options={languages}
          />
        </FieldRow>
        {field("projectName")}
        <FormText
          control={control}
          name="jsonContent"
          label={text("jsonContent")}
          multiline
          rows={5}
          autoComplete="off"
          helperText={hasCredentials && text("storedCredentials")}
          slotProps={{ htmlInput: { spellCheck: false } }}
        />
      </>
    );
  }
  // n8n and webhook end after the address. The number inputs of Typebot still belong to values
  // that the schema keeps as strings.
  return (
    <>
      {kind}
      {name}
      {field("urlN8N")}
      {type === "typebot" && (
        <>
          <FieldRow>
            {field("typebotSlug")}
            {field("typebotExpires", { type: "number" })}
          </FieldRow>
          <FieldRow>
            {field("typebotDelayMessage", { type: "number" })}
            {field("typebotKeywordFinish")}
          </FieldRow>
          <FieldRow>
            {field("typebotKeywordRestart")}
            {field("typebotUnknownMessage")}
          </FieldRow>
          {field("typebotRestartMessage")}
        </>
      )}
    </>
  );
}
