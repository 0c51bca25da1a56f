import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import Edit from "@mui/icons-material/Edit";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { t } from "../../core/i18n/t";
import { ConfirmationModal } from "../../core/kit/dialog/ConfirmationModal";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { MainHeaderButtonsWrapper } from "../../core/kit/page/MainHeaderButtonsWrapper";
import { SearchField } from "../../core/kit/page/SearchField";
import { Title } from "../../core/kit/page/Title";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { toast } from "../../core/notify/toast";
import { useRealtime } from "../../core/realtime/useRealtime";
import { AnnouncementModal } from "./AnnouncementModal";
import { type Announcement, priorityLabel, statusLabel } from "./announcement";
import type { AnnouncementEvent } from "./announcementEvent";
import { listAnnouncements, removeAnnouncement, removePicture } from "./announcementService";

/** Where the platform's people write, correct and delete announcements. */
export function AnnouncementsManager() {
  const [search, setSearch] = useState("");
  const [dialog, setDialog] = useState<{ announcementId?: number } | null>(null);
  const [deleting, setDeleting] = useState<Announcement | null>(null);
  const { run } = useSave();

  const list = usePagedList<Announcement>(search, (pageNumber, signal) =>
    listAnnouncements({ searchParam: search, pageNumber, includeHidden: true }, signal),
  );
  useRealtime("company-announcement", (event: AnnouncementEvent) => {
    if (event.action === "delete") list.drop(event.id);
    else list.put(event.record);
  });

  const remove = async (announcement: Announcement) => {
    await run(async () => {
      if (announcement.mediaName) await removePicture(announcement.id);
      await removeAnnouncement(announcement.id);
      list.drop(announcement.id);
      toast.success(t("announcements.toasts.deleted"));
    });
    setSearch("");
  };

  const columns: AdminColumn<Announcement>[] = [
    { label: t("announcements.table.title"), cell: ({ title }) => title },
    { label: t("announcements.table.priority"), cell: ({ priority }) => priorityLabel(priority) },
    {
      label: t("announcements.table.mediaName"),
      cell: ({ mediaName }) => mediaName || t("quickMessages.noAttachment"),
      wideOnly: true,
    },
    { label: t("announcements.table.status"), cell: ({ status }) => statusLabel(status), wideOnly: true },
    {
      label: t("announcements.table.actions"),
      tight: true,
      cell: (announcement) => (
        <>
          <IconButton
            size="small"
            aria-label={`Editar ${announcement.title}`}
            onClick={() => setDialog({ announcementId: announcement.id })}
          >
            <Edit fontSize="small" />
          </IconButton>
          <IconButton
            size="small"
            aria-label={`Excluir ${announcement.title}`}
            onClick={() => setDeleting(announcement)}
          >
            <DeleteOutline fontSize="small" />
          </IconButton>
        </>
      ),
    },
  ];

  const title = t("announcements.title");
  return (
    <MainContainer>
      <MainHeader>
        <Title>
          {title} ({list.records.length})
        </Title>
        <MainHeaderButtonsWrapper>
          <SearchField
            value={search}
            onChange={setSearch}
            placeholder={t("announcements.searchPlaceholder")}
          />
          <Button variant="contained" onClick={() => setDialog({})}>
            {t("announcements.buttons.add")}
          </Button>
        </MainHeaderButtonsWrapper>
      </MainHeader>
      <AdminTable list={list} columns={columns} label={title} searching={search !== ""} />
      <AnnouncementModal
        open={Boolean(dialog)}
        announcementId={dialog?.announcementId}
        onClose={() => setDialog(null)}
      />
      <ConfirmationModal
        title={`${t("announcements.confirmationModal.deleteTitle")} ${deleting?.title}?`}
        open={Boolean(deleting)}
        onClose={() => setDeleting(null)}
        onConfirm={() => deleting && void remove(deleting)}
      >
        {t("announcements.confirmationModal.deleteMessage")}
      </ConfirmationModal>
    </MainContainer>
  );
}
