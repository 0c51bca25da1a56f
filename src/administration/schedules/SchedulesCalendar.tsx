import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import Edit from "@mui/icons-material/Edit";
import Tooltip from "@mui/material/Tooltip";
import dayjs from "dayjs";
import "dayjs/locale/pt-br";
import { Calendar, dayjsLocalizer, type Event, type EventProps } from "react-big-calendar";
import "react-big-calendar/lib/css/react-big-calendar.css";
import type { Schedule } from "../../conversation/schedule/schedule";
import { formatDayMonthTime, formatTime } from "../../core/format/dates";
import { t } from "../../core/i18n/t";
import styles from "./SchedulesCalendar.module.css";

interface Planned extends Event {
  resource: Schedule;
  edit: () => void;
  remove: () => void;
}

const localizer = dayjsLocalizer(dayjs);

/** A message goes out at a moment, which needs no end. */
const startOnly = ({ start }: { start: Date }) => formatTime(start);

const formats = {
  agendaDateFormat: "DD/MM ddd",
  weekdayFormat: "dddd",
  timeGutterFormat: "HH:mm",
  eventTimeRangeFormat: startOnly,
  agendaTimeRangeFormat: startOnly,
};

const labels = [
  "date",
  "time",
  "event",
  "allDay",
  "week",
  "day",
  "month",
  "previous",
  "next",
  "yesterday",
  "tomorrow",
  "today",
  "agenda",
] as const;

const messages = () => ({
  ...Object.fromEntries(labels.map((name) => [name, t(`schedules.calendar.${name}`)])),
  showMore: (count: number) => `+${count} ${t("schedules.calendar.showMore")}`,
  noEventsInRange: t("schedules.messages.noEventsInRange"),
});

const tableRoles = ["table", "rowgroup", "row", "columnheader", "cell"]
  .map((role) => `[role=${role}]`)
  .join();

/**
 * The calendar calls its boxes a table, which they don't form, and its events buttons, which do nothing and hold the
 * real ones. Without these words screen readers and the keyboard find what there is.
 */
function mendMarkup(area: HTMLElement) {
  for (const box of area.querySelectorAll(`${tableRoles}, .rbc-event`)) {
    for (const name of ["role", "aria-label", "aria-sort", "tabindex"]) box.removeAttribute(name);
  }
  // The hours of a day scroll, also when nothing is planned in them.
  area.querySelector(".rbc-time-content")?.setAttribute("tabindex", "0");
}

function keepMended(area: HTMLElement | null) {
  if (!area) return;
  mendMarkup(area);
  const observer = new MutationObserver(() => mendMarkup(area));
  observer.observe(area, { childList: true, subtree: true });
  return () => observer.disconnect();
}

const nameOf = ({ contact }: Schedule) => contact?.name || "Sem contato";

interface Props {
  schedules: Schedule[];
  onEdit: (schedule: Schedule) => void;
  onDelete: (schedule: Schedule) => void;
}

function PlannedEvent({ event: { resource, edit, remove } }: EventProps<Planned>) {
  const name = nameOf(resource);
  const planned = `${name}, ${formatDayMonthTime(resource.sendAt)}`;
  return (
    <span className={styles.event}>
      <Tooltip title={name} placement="top">
        <span className={styles.name}>{name}</span>
      </Tooltip>
      <button type="button" title="Editar" aria-label={`Editar ${planned}`} onClick={edit}>
        <Edit fontSize="inherit" />
      </button>
      <button type="button" title="Excluir" aria-label={`Excluir ${planned}`} onClick={remove}>
        <DeleteOutline fontSize="inherit" />
      </button>
    </span>
  );
}

/** Month, week, day and agenda. Each schedule stands at the time at which it goes out. */
export function SchedulesCalendar({ schedules, onEdit, onDelete }: Props) {
  const events: Planned[] = schedules.map((schedule) => {
    const time = dayjs(schedule.sendAt).toDate();
    return {
      title: nameOf(schedule),
      start: time,
      end: time,
      allDay: false,
      resource: schedule,
      edit: () => onEdit(schedule),
      remove: () => onDelete(schedule),
    };
  });

  return (
    <div ref={keepMended} className={styles.area}>
      <Calendar<Planned>
        className={styles.calendar}
        localizer={localizer}
        culture="pt-BR"
        formats={formats}
        messages={messages()}
        events={events}
        components={{ event: PlannedEvent }}
        tooltipAccessor={null}
        popup
      />
    </div>
  );
}
