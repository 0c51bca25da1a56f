import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useId } from "react";
import { t } from "../../core/i18n/t";
import { LoadFailure } from "../../core/kit/LoadFailure";
import { SkeletonRows } from "../../core/kit/SkeletonRows";
import { useLoad } from "../../core/kit/useLoad";
import { useSave } from "../../core/kit/useSave";
import { AnnouncementForm } from "./AnnouncementForm";
import { readAnnouncement } from "./announcementService";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new announcement. */
  announcementId?: number;
  /** Called after a save and after the removal of a picture. */
  reload?: () => void;
}

export function AnnouncementModal({ open, onClose, announcementId, reload }: Props) {
  const titleId = useId();
  const narrow = useMediaQuery("(width < 600px)");
  const save = useSave();
  const isNew = announcementId === undefined;
  const stored = useLoad(open && !isNew ? announcementId : null, (signal) =>
    readAnnouncement(Number(announcementId), signal),
  );
  const close = () => {
    if (!save.saving) onClose();
  };
  return (
    <Dialog
      open={open}
      onClose={close}
      maxWidth="sm"
      fullWidth
      fullScreen={narrow}
      aria-labelledby={titleId}
      transitionDuration={{ exit: 0 }}
    >
      <DialogTitle id={titleId}>
        {t(isNew ? "announcements.dialog.add" : "announcements.dialog.edit")}
      </DialogTitle>
      {isNew || stored.data ? (
        <AnnouncementForm record={stored.data} save={save} onClose={onClose} reload={reload} />
      ) : (
        <DialogContent>
          {stored.error ? <LoadFailure onRetry={stored.reload} /> : <SkeletonRows />}
        </DialogContent>
      )}
    </Dialog>
  );
}
