/*
 * Keeps one paged list that feeds the app bar's button, its popover, the detail dialog and the
 * popup. Records arrive through page loads and realtime events, and both pass isShownTo before
 * they enter the list. A record may then pop up if it is active, either as the fresh newest one on
 * the first page or as one just created. The dialogs store an id and look the record up on each
 * render, so a later change to the list reaches them as well.
 */
import AnnouncementIcon from "@mui/icons-material/Announcement";
import Badge from "@mui/material/Badge";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { untilTypingRests } from "../../core/browser/cursor";
import { ListEnd } from "../../core/data/ListEnd";
import { usePagedList } from "../../core/data/usePagedList";
import { useDate } from "../../core/format/useDate";
import { t } from "../../core/i18n/t";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { BarPopover } from "../frame/BarPopover";
import { AnnouncementPicture } from "./AnnouncementPicture";
import { type Announcement, isFresh, isShownTo, priorityColor } from "./announcement";
import { listAnnouncements } from "./announcementService";
import styles from "./announcements.module.css";

/**
 * Loaded through dynamic import, which keeps the code of both dialogs out of the app bar's own
 * bundle.
 */
const AnnouncementDetailDialog = lazyDialog(() =>
  import("./AnnouncementDetailDialog").then((module) => module.AnnouncementDetailDialog),
);
const AnnouncementPopup = lazyDialog(() =>
  import("./AnnouncementPopup").then((module) => module.AnnouncementPopup),
);

interface Props {
  /** The app bar is out of sight. Once it is back, the newest pops up unless it is old by then. */
  quiet?: boolean;
}

/** The app bar's announcements: a button with a dot for what is new, their list, and the fresh one at once. */
export function AnnouncementsPopover({ quiet = false }: Props) {
  const { user } = useSession();
  const { dateToClient } = useDate();
  // Hides the dot. Opening the popover sets it, and a created or updated announcement clears it.
  const [seen, setSeen] = useState(false);
  // By id, so that a picture or a correction that follows a moment later is seen too.
  const [readId, setReadId] = useState<number | null>(null);
  const [popupId, setPopupId] = useState<number | null>(null);
  /** Each pops up once, and none after a newer one. */
  const poppedUp = useRef(0);

  // Runs after a wait, so it has to read quiet as it is by then. After 7 has popped up, 5 and a
  // second 7 are ignored and 8 is shown. While quiet it returns before noting the id, which leaves
  // that announcement free to pop up later.
  const show = useEffectEvent((id: number) => {
    if (quiet || id <= poppedUp.current) return;
    poppedUp.current = id;
    setPopupId(id);
  });

  const popUp = ({ id, status }: Announcement) => {
    if (status) void untilTypingRests().then(() => show(id));
  };

  // Takes the first record as the newest, so it relies on the order in which the list arrives. One
  // that is four minutes old pops up, one of six minutes does not.
  const popUpNewest = ([newest]: Announcement[]) => {
    if (newest && isFresh(newest)) popUp(newest);
  };

  const list = usePagedList<Announcement>("", async (pageNumber, signal) => {
    const page = await listAnnouncements({ searchParam: "", pageNumber }, signal);
    const records = page.records.filter((record) => isShownTo(record, user));
    // Later pages hold older records, and an aborted request has been given up, so neither may
    // cause a popup.
    if (pageNumber === 1 && !signal.aborted) popUpNewest(records);
    // hasMore comes from the unfiltered page: if the filter leaves none of its records, the list
    // can still go on to the next page.
    return { records, hasMore: page.hasMore };
  });

  // Going quiet closes the popup. Coming back tries the newest record again, and its age is
  // measured anew.
  const changePlace = useEffectEvent(() => (quiet ? setPopupId(null) : popUpNewest(list.records)));
  // Depends on quiet alone, so changes to the list do not run it.
  useEffect(() => changePlace(), [quiet]);

  useRealtime("company-announcement", (event) => {
    if (event.action === "delete") {
      list.drop(event.id);
      return;
    }
    if (!isShownTo(event.record, user)) {
      // It may have been shown until this change.
      list.drop(event.record.id);
      return;
    }
    // An update goes into the list and lights the dot again, but only a creation pops up. The
    // popup finds its record in this list, so the record has to be put there.
    list.put(event.record);
    setSeen(false);
    if (event.action === "create") popUp(event.record);
  });

  // Gives null for an id that is no longer in the list, so an announcement deleted while it pops
  // up disappears from the screen although popupId is still set.
  const held = (id: number | null) => list.records.find((record) => record.id === id) ?? null;
  const [read, poppingUp] = [held(readId), held(popupId)];
  return (
    <>
      <BarPopover
        label={t("announcements.title")}
        icon={
          <Badge variant="dot" color="secondary" invisible={seen || list.records.length === 0}>
            <AnnouncementIcon />
          </Badge>
        }
        align="center"
        onOpen={() => setSeen(true)}
      >
        {(close) => (
          <div className={styles.list}>
            {list.records.map((announcement) => (
              <RowBoundary key={announcement.id} record={announcement}>
                {() => (
                  <button
                    type="button"
                    className={styles.row}
                    style={{
                      boxShadow: `inset 4px 0 ${priorityColor(announcement.priority) ?? "transparent"}`,
                    }}
                    onClick={() => {
                      setReadId(announcement.id);
                      close();
                    }}
                  >
                    <AnnouncementPicture path={announcement.mediaPath} className={styles.thumbnail} />
                    <span className={styles.rowWords}>
                      <strong className={styles.rowTitle}>{announcement.title}</strong>
                      <span className={styles.rowText}>
                        {dateToClient(announcement.createdAt)} {announcement.text}
                      </span>
                    </span>
                  </button>
                )}
              </RowBoundary>
            ))}
            {list.loading && <SkeletonRows rows={list.records.length > 0 ? 1 : 3} />}
            {list.failed && <LoadFailure onRetry={list.loadMore} />}
            {list.empty && <div className={styles.nothing}>Nenhum registro</div>}
            <ListEnd list={list} />
          </div>
        )}
      </BarPopover>
      {/* One that can't be drawn shows in the list as such, and must not take the frame with it. */}
      <RowBoundary record={read} frame={() => null}>
        <AnnouncementDetailDialog
          announcement={read}
          open={readId !== null}
          handleClose={() => setReadId(null)}
        />
      </RowBoundary>
      <RowBoundary record={poppingUp} frame={() => null}>
        <AnnouncementPopup
          announcement={poppingUp}
          open={popupId !== null}
          onClose={() => setPopupId(null)}
        />
      </RowBoundary>
    </>
  );
}
