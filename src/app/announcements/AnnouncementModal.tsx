import { t } from "../../core/i18n/t";
import { LoadedDialog } from "../../core/kit/dialog/LoadedDialog";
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
  return (
    <LoadedDialog
      open={open}
      onClose={onClose}
      recordId={announcementId}
      load={(signal) => readAnnouncement(Number(announcementId), signal)}
      title={() => t(announcementId ? "announcements.dialog.edit" : "announcements.dialog.add")}
      maxWidth="sm"
    >
      {(record, save) => <AnnouncementForm record={record} save={save} onClose={onClose} reload={reload} />}
    </LoadedDialog>
  );
}
