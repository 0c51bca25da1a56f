import { t } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FieldRefusal } from "../../core/kit/dialog/refusedField";
import { useSession } from "../../core/session/AuthContext";
import { ScheduleFields } from "./ScheduleFields";
import { ScheduleFileButton } from "./ScheduleFile";
import type { Schedule } from "./schedule";
import {
  isOver,
  scheduleData,
  scheduleTitle,
  scheduleValidationSchema,
  scheduleValues,
} from "./scheduleForm";
import { findSchedule, saveSchedule } from "./scheduleService";

interface Props {
  open: boolean;
  onClose: () => void;
  /** The schedule to edit; without one the dialog plans a new message. */
  scheduleId?: number | null;
  /** The contact that a new schedule begins with. */
  contactId?: number | null;
  /** The contact's name, where their conversation is open. */
  customer?: string;
  /** For the list that shows it. */
  onSaved?: SavedHandler<Schedule>;
}

/** Plans a message for a contact, or edits a planned one. */
export function ScheduleModal({ open, onClose, onSaved, scheduleId, contactId, customer }: Props) {
  const { user } = useSession();
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      about={customer}
      title={(record) => scheduleTitle(record?.status)}
      recordId={scheduleId}
      load={findSchedule}
      schema={scheduleValidationSchema}
      values={(record) => scheduleValues(user.id, record, contactId)}
      save={async (values, record) => {
        if (record?.sentAt) {
          throw new Error(
            "Esta mensagem foi enviada enquanto você a editava. Nada do que você mudou foi salvo.",
          );
        }
        if (isOver(values, record)) throw new FieldRefusal("sendAt", "Escolha uma data futura.");
        if (!values.whatsappId) throw new Error("Selecione uma conexão!");
        await saveSchedule(record?.id, scheduleData(record, values, user.id), values.file);
      }}
      savedText={t("scheduleModal.success")}
      // What was sent can't be changed any more.
      submitText={(record) =>
        record?.sentAt ? "" : t(record ? "scheduleModal.buttons.okEdit" : "scheduleModal.buttons.okAdd")
      }
      actions={({ control }) => <ScheduleFileButton control={control} />}
    >
      {({ control, record, setValue }) => (
        <ScheduleFields control={control} record={record} writes={Boolean(contactId)} setValue={setValue} />
      )}
    </RecordDialog>
  );
}
