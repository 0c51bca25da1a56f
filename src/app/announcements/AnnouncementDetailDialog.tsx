import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { useId } from "react";
import { AnnouncementPicture } from "./AnnouncementPicture";
import type { Announcement } from "./announcement";
import styles from "./announcements.module.css";

interface Props {
  announcement: Announcement | null;
  open: boolean;
  handleClose: () => void;
}

export function AnnouncementDetailDialog({ announcement, open, handleClose }: Props) {
  const titleId = useId();
  if (!announcement) return null;
  return (
    <Dialog open={open} onClose={handleClose} maxWidth="sm" fullWidth aria-labelledby={titleId}>
      <DialogTitle id={titleId}>{announcement.title}</DialogTitle>
      <DialogContent dividers>
        <AnnouncementPicture path={announcement.mediaPath} className={styles.picture} />
        <p className={styles.text}>{announcement.text}</p>
      </DialogContent>
      <DialogActions>
        <Button onClick={handleClose} autoFocus>
          Fechar
        </Button>
      </DialogActions>
    </Dialog>
  );
}
