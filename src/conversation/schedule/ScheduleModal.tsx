import { LoadedDialog } from "../../core/kit/dialog/LoadedDialog";
import { ScheduleForm } from "./ScheduleForm";
import { scheduleTitle } from "./scheduleForm";
import { findSchedule } from "./scheduleService";

interface Props {
  open: boolean;
  onClose: () => void;
  /** The schedule to edit; without one the dialog plans a new message. */
  scheduleId?: number | null;
  /** The contact that a new schedule begins with. */
  contactId?: number | null;
  /** Called after a save. */
  reload?: () => void;
}

/** Plans a message for a contact, or edits a planned one. */
export function ScheduleModal({ open, onClose, scheduleId, contactId, reload }: Props) {
  return (
    <LoadedDialog
      open={open}
      onClose={onClose}
      recordId={scheduleId}
      load={(signal) => findSchedule(Number(scheduleId), signal)}
      title={(record) => scheduleTitle(record?.status)}
      maxWidth="sm"
    >
      {(record, save) => (
        <ScheduleForm record={record} contactId={contactId} save={save} onClose={onClose} onSaved={reload} />
      )}
    </LoadedDialog>
  );
}
