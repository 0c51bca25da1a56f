/*
 * Adds or edits one prompt in a dialog. The work is done by RecordDialog with the functions it is
 * handed: readPrompt fetches the stored record, promptValues turns it into form values,
 * promptSchema checks them and savePrompt sends them. The queues to choose from are loaded
 * separately, and a failure there has its own notice above the field.
 */
import { listQueues } from "../../administration/queues/queueService";
import { useChoices } from "../../core/data/useChoices";
import { t, textsOf } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSecret } from "../../core/kit/form/FormSecret";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { type Prompt, promptSchema, promptValues, promptVoices, readPrompt, savePrompt } from "./prompt";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new one. */
  promptId?: number;
  /** For the list that shows it. */
  onSaved?: SavedHandler<Prompt>;
}

/**
 * The title, the buttons and the success message take their texts from here, the field labels from
 * the narrower group below.
 */
const text = textsOf("promptModal");
const label = textsOf("promptModal.form");

/**
 * Whether the dialog adds or edits hangs on promptId alone: 7 gives the texts title.edit and
 * buttons.okEdit, while undefined gives title.add and buttons.okAdd. The same id goes to
 * RecordDialog as recordId, so texts and record agree.
 */
export function PromptModal({ open, onClose, onSaved, promptId }: Props) {
  // The key is null while the dialog is closed, which ties the choices to its being open. Until
  // they arrive, the queue field is given an empty list of options.
  const queues = useChoices("queue", open ? "queues" : null, (signal) => listQueues(signal));
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={text(`title.${promptId ? "edit" : "add"}`)}
      recordId={promptId}
      load={readPrompt}
      schema={promptSchema}
      values={promptValues}
      save={savePrompt}
      savedText={text("success")}
      submitText={text(`buttons.${promptId ? "okEdit" : "okAdd"}`)}
    >
      {({ control }) => (
        <>
          <FormText control={control} name="name" label={label("name")} />
          <FormSecret control={control} name="apiKey" label={label("apikey")} />
          <FormText control={control} name="prompt" label={label("prompt")} multiline rows={10} />
          <LoadNotice of={queues} unread="Não foi possível carregar as filas." />
          <FormSelect
            control={control}
            name="queueId"
            label={t("queueSelect.inputLabel")}
            options={(queues.data ?? []).map(({ id, name }) => ({ value: id, label: name }))}
          />
          <FieldRow>
            <FormSelect control={control} name="voice" label={label("voice")} options={promptVoices} />
            <FormText control={control} name="voiceRegion" label={label("voiceRegion")} />
          </FieldRow>
          <FormSecret control={control} name="voiceKey" label={label("voiceKey")} />
          <FieldRow>
            <FormText control={control} name="temperature" label={label("temperature")} />
            <FormText control={control} name="maxTokens" label={label("max_tokens")} />
          </FieldRow>
          <FormText control={control} name="maxMessages" label={label("max_messages")} />
        </>
      )}
    </RecordDialog>
  );
}
