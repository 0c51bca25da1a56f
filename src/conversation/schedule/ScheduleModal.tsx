import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useId } from "react";
import { LoadFailure } from "../../core/kit/LoadFailure";
import { SkeletonRows } from "../../core/kit/SkeletonRows";
import { useLoad } from "../../core/kit/useLoad";
import { useSave } from "../../core/kit/useSave";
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
  const titleId = useId();
  const narrow = useMediaQuery("(width < 600px)");
  const save = useSave();
  const stored = useLoad(open && scheduleId ? scheduleId : null, (signal) =>
    findSchedule(Number(scheduleId), signal),
  );
  return (
    <Dialog
      open={open}
      onClose={() => save.saving || onClose()}
      maxWidth="sm"
      fullWidth
      fullScreen={narrow}
      aria-labelledby={titleId}
      transitionDuration={{ exit: 0 }}
    >
      <DialogTitle id={titleId}>{scheduleTitle(stored.data?.status)}</DialogTitle>
      {!scheduleId || stored.data ? (
        <ScheduleForm
          key={scheduleId}
          {...(stored.data && { record: stored.data })}
          contactId={contactId}
          save={save}
          onClose={onClose}
          onSaved={reload}
        />
      ) : (
        <DialogContent dividers>
          {stored.error ? <LoadFailure onRetry={stored.reload} /> : <SkeletonRows />}
        </DialogContent>
      )}
    </Dialog>
  );
}
