/*
 * Draws one announcement in a dialog with a countdown bar and closes it when the time runs out, on
 * Escape or by either close button. The outer component decides whether there is anything to draw,
 * and the inner one owns the timer, which therefore lives as long as the dialog's content.
 */
import Close from "@mui/icons-material/Close";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import IconButton from "@mui/material/IconButton";
import { useEffect, useEffectEvent, useId } from "react";
import { AnnouncementPicture } from "./AnnouncementPicture";
import { type Announcement, priorityColor } from "./announcement";
import styles from "./announcements.module.css";

/**
 * In milliseconds. The timer and the bar's animation share it, so that the bar ends as the dialog
 * closes.
 */
const shownFor = 10_000;

interface Props {
  /** A preview has no id yet. */
  announcement: Pick<Announcement, "title" | "text" | "priority" | "mediaPath"> & { id?: number };
  onClose: () => void;
}

function PopupContent({ announcement, onClose, titleId }: Props & { titleId: string }) {
  const { title, text, priority, mediaPath } = announcement;
  // Calls the latest onClose. Were onClose a dependency of the effect instead, a parent passing a
  // new function on each render would restart the countdown.
  const timeIsUp = useEffectEvent(onClose);
  useEffect(() => {
    const timer = setTimeout(timeIsUp, shownFor);
    return () => clearTimeout(timer);
  }, []);
  return (
    <>
      <div className={styles.countdown} style={{ animationDuration: `${shownFor}ms` }} aria-hidden />
      <div className={styles.close}>
        <IconButton aria-label="Fechar informativo" onClick={onClose}>
          <Close />
        </IconButton>
      </div>
      <div className={styles.popup}>
        <h2
          id={titleId}
          className={styles.popupTitle}
          style={{ borderLeftColor: priorityColor(priority) ?? "grey" }}
        >
          {title}
        </h2>
        <AnnouncementPicture path={mediaPath} className={styles.picture} />
        <p className={styles.text}>{text}</p>
        <Button variant="contained" fullWidth onClick={onClose}>
          Fechar
        </Button>
      </div>
    </>
  );
}

/** Shows an announcement over whatever is on screen, and goes away by itself after ten seconds. */
export function AnnouncementPopup({
  announcement,
  open,
  onClose,
}: {
  announcement: Props["announcement"] | null;
  open: boolean;
  onClose: () => void;
}) {
  const titleId = useId();
  // Has to come after useId, since hooks must run on every render.
  if (!announcement) return null;
  // The key remounts the content when another id arrives, which gives that announcement its full
  // time.
  return (
    <Dialog
      open={open}
      // A click beside it may have been meant for the screen that it has just covered.
      onClose={(_event, reason) => reason === "escapeKeyDown" && onClose()}
      maxWidth="sm"
      fullWidth
      aria-labelledby={titleId}
    >
      <PopupContent
        key={announcement.id ?? "preview"}
        announcement={announcement}
        onClose={onClose}
        titleId={titleId}
      />
    </Dialog>
  );
}
