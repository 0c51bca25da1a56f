/*
 * Opens one integration in a dialog, to add it or to change it. RecordDialog is handed the reader,
 * schema, starting values and save function, and gives the form's controls back to the two render
 * functions. Both watch the type: one to choose the fields, the other to offer a connection test
 * for DialogFlow. The test works on what is in the form at that moment and needs no save before
 * it.
 */
import { textsOf } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { QueueIntegrationFields } from "./QueueIntegrationFields";
import type { QueueIntegration } from "./queueIntegration";
import {
  credentialsOf,
  queueIntegrationSchema,
  queueIntegrationValues,
  saveQueueIntegration,
} from "./queueIntegrationForm";
import { readQueueIntegration, testQueueIntegration } from "./queueIntegrationService";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new one. */
  integrationId?: number;
  /** For the list that shows it. */
  onSaved?: SavedHandler<QueueIntegration>;
}

const text = textsOf("queueIntegrationModal");

/** Connects a bot or workflow, or changes the connection. */
export function QueueIntegrationModal({ open, onClose, onSaved, integrationId }: Props) {
  // The id decides between the texts for editing and adding. It is tested for truth, so undefined
  // and 0 both count as a new record.
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={text(`title.${integrationId ? "edit" : "add"}`)}
      maxWidth="md"
      recordId={integrationId}
      load={readQueueIntegration}
      schema={queueIntegrationSchema}
      values={queueIntegrationValues}
      save={saveQueueIntegration}
      savedText={text(`messages.${integrationId ? "editSuccess" : "addSuccess"}`)}
      submitText={text(`buttons.${integrationId ? "okEdit" : "okAdd"}`)}
      actions={({ watch, getValues, record, saving, isSaving, run }) =>
        watch("type") === "dialogflow" && (
          <ButtonWithSpinner
            loading={isSaving({ action: "test" })}
            disabled={saving}
            sx={{ marginRight: "auto" }}
            onClick={() =>
              void run(
                async () => {
                  // Read at the click, so the test sees the latest input and not that of an
                  // earlier render.
                  const values = getValues();
                  const { projectName, language } = values;
                  // The form never receives stored credentials, so an untouched field is empty
                  // here. credentialsOf then falls back to those of the loaded record, which lets
                  // an existing project be tested without pasting them again.
                  await testQueueIntegration({
                    projectName,
                    language,
                    jsonContent: credentialsOf(values, record),
                  });
                  // Reached when the request resolves; a rejected one leaves this function at the
                  // await above and shows no success.
                  toast.success(text("messages.testSuccess"));
                },
                { action: "test" },
              )
            }
          >
            {text("buttons.test")}
          </ButtonWithSpinner>
        )
      }
    >
      {({ control, watch, record }) => (
        <QueueIntegrationFields
          control={control}
          type={watch("type")}
          hasCredentials={Boolean(record?.jsonContent)}
        />
      )}
    </RecordDialog>
  );
}
