/*
 * Shows one announcement in a dialog, with its title, picture and text and a button that closes
 * it. The parent owns both the announcement and the open flag, so closing here does no more than
 * call handleClose.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { AnnouncementPicture } from "./AnnouncementPicture";
import type { Announcement } from "./announcement";
import styles from "./announcements.module.css";

interface Props {
  announcement: Announcement | null;
  open: boolean;
  handleClose: () => void;
}

export function AnnouncementDetailDialog({ announcement, open, handleClose }: Props) {
  // Without an announcement nothing is drawn, even when open is true. A parent that clears it at
  // the moment of closing takes the dialog away at once, with no closing transition.
  if (!announcement) return null;
  return (
    <DialogFrame open={open} onClose={handleClose} title={announcement.title}>
      <DialogContent dividers>
        <AnnouncementPicture path={announcement.mediaPath} className={styles.picture} />
        <p className={styles.text}>{announcement.text}</p>
      </DialogContent>
      <DialogActions>
        <Button onClick={handleClose} autoFocus>
          Fechar
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
