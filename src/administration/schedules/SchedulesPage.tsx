/*
 * Gathers the planned messages that match the search, page after page, and draws them on a
 * calendar from which they can be edited or removed. The paged list is the shared state: live
 * events, saves in the dialog and removals all change it, and both the calendar and the count in
 * the title follow from its records. View and date are held here and handed down, and the calendar
 * reports back only the part that changes.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Paper from "@mui/material/Paper";
import { useEffect, useState } from "react";
import { ScheduleModal } from "../../conversation/schedule/ScheduleModal";
import type { Schedule } from "../../conversation/schedule/schedule";
import { listSchedules, removeSchedule } from "../../conversation/schedule/scheduleService";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { type CalendarPlace, SchedulesCalendar } from "./SchedulesCalendar";
import styles from "./SchedulesPage.module.css";

/** The company's planned messages on a calendar. */
export default function SchedulesPage() {
  const { user } = useSession();
  const [search, setSearch, clearSearch] = useSearchText();
  // Undefined means closed, `{}` opens the dialog for a new schedule, and `{ scheduleId: 7 }`
  // opens it for schedule 7.
  const [dialog, openDialog, closeDialog] = useOpened<{ scheduleId?: number }>();
  // The calendar leaves the screen while a search is on its way.
  const [place, setPlace] = useState<CalendarPlace>(() => ({ view: "month", date: new Date() }));
  const ask = useAsk();
  const { run } = useSave();
  const list = usePagedList<Schedule>(search, (pageNumber, signal) =>
    listSchedules({ searchParam: search, pageNumber }, signal),
  );
  // The event name carries the company: with companyId 5 it is "company5-schedule".
  useListEvents(list, `company${user.companyId}-schedule`, { record: "schedule", id: "scheduleId" });

  // A calendar has no end to scroll to: a month shows everything that is planned in it only with all pages there.
  const { hasMore, loading, failed, loadMore, outdated, onSeen } = list;
  // Each page that arrives changes what this effect depends on, so it runs again and asks for the
  // next one until `hasMore` is false. A failure has to stop the chain, or the same request would
  // repeat without end; the retry button calls `loadMore` and sets it going again.
  useEffect(() => {
    if (hasMore && !loading && !failed) loadMore();
  }, [hasMore, loading, failed, loadMore]);
  // The calendar never calls `onSeen`, so the page does it as soon as the list is outdated.
  useEffect(() => {
    if (outdated) onSeen(0, 1);
  }, [outdated, onSeen]);

  // True once there are records or the list is known to be empty. When a later page fails, the
  // calendar therefore stays and the failure appears above it.
  const read = list.records.length > 0 || list.empty;

  // Declining the question or a failed request ends this early with the list untouched. The record
  // is dropped only after the back end has removed it.
  const remove = async ({ id }: Schedule) => {
    const message = t("schedules.confirmationModal.deleteMessage");
    if (!(await ask(t("schedules.confirmationModal.deleteTitle"), message))) return;
    if (!(await run(() => removeSchedule(id), { record: id, action: "remove" }))) return;
    list.drop(id);
    toast.success(t("schedules.toasts.deleted"));
    clearSearch();
  };

  return (
    <MainContainer>
      <MainHeader
        title={read ? `${t("schedules.title")} (${list.records.length})` : t("schedules.title")}
        right={
          <>
            <SearchField value={search} onChange={setSearch} />
            <Button variant="contained" onClick={() => openDialog({})}>
              {t("schedules.buttons.add")}
            </Button>
          </>
        }
      />
      <Paper variant="outlined" className={styles.area}>
        {failed && <LoadFailure onRetry={loadMore} />}
        {!read && !failed && <CircularProgress className={styles.waiting} aria-label="Carregando" />}
        {read && (
          <SchedulesCalendar
            schedules={list.records}
            place={place}
            onPlaceChange={(change) => setPlace((held) => ({ ...held, ...change }))}
            onEdit={({ id }) => openDialog({ scheduleId: id })}
            onDelete={(schedule) => void remove(schedule)}
          />
        )}
      </Paper>
      <ScheduleModal
        onSaved={list.showSaved}
        open={Boolean(dialog)}
        scheduleId={dialog?.scheduleId}
        onClose={closeDialog}
      />
    </MainContainer>
  );
}
