/*
 * Shows a searchable, paged table of announcements and opens one dialog for both adding and
 * editing. The search text drives the list, and saves, removals and realtime events are applied to
 * that same list, so the table follows them. Deleting asks first, then removes the picture, the
 * announcement and the row, in that order.
 */
import Button from "@mui/material/Button";
import { sameId } from "../../core/data/records";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { known } from "../../core/format/known";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { AnnouncementModal } from "./AnnouncementModal";
import { type Announcement, priorityLabel, statusLabel } from "./announcement";
import { listAnnouncements, removeAnnouncement, removePicture } from "./announcementService";

/** Where the platform's people write, correct and delete announcements. */
export function AnnouncementsManager() {
  const [search, setSearch, clearSearch] = useSearchText();
  // Holds what the dialog was opened with. An empty object opens it for a new announcement, so it
  // is the object's presence that opens it, not the id.
  const [dialog, open, close] = useOpened<{ announcementId?: number }>();
  const ask = useAsk();
  const { run } = useSave();
  // The search text is both the list's key and part of the request. The signal is passed on so
  // that a request can be aborted.
  const list = usePagedList<Announcement>(search, (pageNumber, signal) =>
    listAnnouncements({ searchParam: search, pageNumber, includeHidden: true }, signal),
  );
  useListEvents(list, "company-announcement");

  const remove = async ({ id, title, mediaName }: Announcement) => {
    const question = `${t("announcements.confirmationModal.deleteTitle")} ${title}?`;
    if (!(await ask(question, t("announcements.confirmationModal.deleteMessage")))) return;
    // Each step waits for the one before, so a failed request leaves the row in the table.
    const done = await run(
      async () => {
        if (mediaName) {
          await removePicture(id);
          // Should the rest fail, the next try has no picture to remove.
          list.change((held) =>
            held.map((one) => (sameId(one.id, id) ? { ...one, mediaPath: null, mediaName: null } : one)),
          );
        }
        // The row is dropped and the toast shown after this has succeeded.
        await removeAnnouncement(id);
        list.drop(id);
        toast.success(t("announcements.toasts.deleted"));
      },
      { record: id },
    );
    // Runs after a completed deletion; a refused question or a failure keeps the search as it was.
    if (done) clearSearch();
  };

  // The number in the title counts the records loaded so far. With 12 loaded it is 12; with none
  // it is 0 once the list is known to be empty, and undefined before that, so that loading is not
  // taken for zero.
  return (
    <MainContainer>
      <MainHeader
        title={`${t("announcements.title")} (${known(list.records.length || (list.empty ? 0 : undefined))})`}
        right={
          <>
            <SearchField
              value={search}
              onChange={setSearch}
              placeholder={t("announcements.searchPlaceholder")}
            />
            <Button variant="contained" onClick={() => open({})}>
              {t("announcements.buttons.add")}
            </Button>
          </>
        }
      />
      <AdminTable
        list={list}
        label={t("announcements.title")}
        searching={search !== ""}
        columns={[
          { key: "title", label: t("announcements.table.title"), cell: ({ title }) => title },
          {
            key: "priority",
            label: t("announcements.table.priority"),
            cell: ({ priority }) => priorityLabel(priority),
          },
          {
            key: "file",
            label: t("announcements.table.mediaName"),
            // Uses || so that an empty name, like null, gives the "no attachment" text.
            cell: ({ mediaName }) => mediaName || t("quickMessages.noAttachment"),
            wideOnly: true,
          },
          {
            key: "status",
            label: t("announcements.table.status"),
            cell: ({ status }) => statusLabel(status),
            wideOnly: true,
          },
          {
            key: "actions",
            label: t("announcements.table.actions"),
            tight: true,
            // Editing passes on the id alone, and the dialog loads the record itself. Deleting
            // needs the whole row for its title and mediaName.
            cell: (announcement) => (
              <RowActions
                name={announcement.title}
                onEdit={() => open({ announcementId: announcement.id })}
                onDelete={() => void remove(announcement)}
              />
            ),
          },
        ]}
      />
      <AnnouncementModal
        onSaved={list.showSaved}
        open={Boolean(dialog)}
        announcementId={dialog?.announcementId}
        onClose={close}
      />
    </MainContainer>
  );
}
