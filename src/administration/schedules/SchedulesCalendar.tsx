import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import Edit from "@mui/icons-material/Edit";
import Tooltip from "@mui/material/Tooltip";
import useMediaQuery from "@mui/material/useMediaQuery";
import dayjs from "dayjs";
import "dayjs/locale/pt-br";
import {
  Calendar,
  type DateRange,
  dayjsLocalizer,
  type Event,
  type EventProps,
  type View,
} from "react-big-calendar";
import "react-big-calendar/lib/css/react-big-calendar.css";
import { useEffect, useLayoutEffect, useRef } from "react";
import type { Schedule } from "../../conversation/schedule/schedule";
import { formatDayMonthTime, formatTime } from "../../core/format/dates";
import { localDay } from "../../core/format/days";
import { t } from "../../core/i18n/t";
import styles from "./SchedulesCalendar.module.css";

interface Planned extends Event {
  resource: Schedule;
  edit: () => void;
  remove: () => void;
  openDay: () => void;
  /** Too narrow for its buttons. */
  narrow: boolean;
}

/** The part of the calendar that somebody looks at. */
export interface CalendarPlace {
  view: View;
  date: Date;
}

const localizer = dayjsLocalizer(dayjs);

/** In the grid of hours an entry is as high as 40 minutes are. */
const heightOfEntry = 40 * 60_000;

/** A message goes out at a moment, which needs no end. */
const startOnly = ({ start }: { start: Date }) => formatTime(start);

const dayAndMonth = (date: Date, pattern = "D [de] MMMM") => dayjs(date).locale("pt-br").format(pattern);

const formats = {
  monthHeaderFormat: "MMMM [de] YYYY",
  dayHeaderFormat: "dddd, D [de] MMMM",
  dayRangeHeaderFormat: ({ start, end }: DateRange) =>
    `${dayAndMonth(start, dayjs(start).isSame(end, "month") ? "D" : undefined)} – ${dayAndMonth(end)}`,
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

function keepMended(area: HTMLElement) {
  mendMarkup(area);
  const observer = new MutationObserver(() => mendMarkup(area));
  observer.observe(area, { childList: true, subtree: true });
  return () => observer.disconnect();
}

const nameOf = ({ contact }: Schedule) => contact?.name || "Sem contato";

const describe = (schedule: Schedule) => `${nameOf(schedule)}, ${formatDayMonthTime(schedule.sendAt)}`;

interface Props {
  schedules: Schedule[];
  place: CalendarPlace;
  onPlaceChange: (change: Partial<CalendarPlace>) => void;
  onEdit: (schedule: Schedule) => void;
  onDelete: (schedule: Schedule) => void;
}

function PlannedEvent({ event }: EventProps<Planned>) {
  const { resource, edit, remove } = event;
  if (event.narrow) return <WayToDay {...event} />;
  const name = nameOf(resource);
  const planned = describe(resource);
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

/** Where there is no room for buttons, an entry leads to its day. */
function WayToDay({ resource, openDay }: Planned) {
  return (
    <button type="button" className={styles.toDay} aria-label={describe(resource)} onClick={openDay}>
      {nameOf(resource)}
    </button>
  );
}

/** Month, week, day and agenda. Each schedule stands at the time at which it goes out. */
export function SchedulesCalendar({ schedules, place, onPlaceChange, onEdit, onDelete }: Props) {
  const { view, date } = place;
  const phone = useMediaQuery("(width < 600px)");
  const moments = schedules.map(({ sendAt }) => dayjs(sendAt ?? null).valueOf());
  const hasNeighbour = (moment: number) =>
    moments.filter((other) => Math.abs(other - moment) < heightOfEntry).length > 1;
  const events: Planned[] = schedules.map((schedule, index) => {
    const moment = moments[index]!;
    const time = new Date(moment);
    // What goes out while an entry is drawn stands beside it, so that none covers the buttons of another.
    const end = Math.min(moment + heightOfEntry, dayjs(time).endOf("day").valueOf());
    return {
      title: nameOf(schedule),
      start: time,
      end: view === "week" || view === "day" ? new Date(end) : time,
      narrow: (phone && (view === "month" || view === "week")) || (view === "week" && hasNeighbour(moment)),
      allDay: false,
      resource: schedule,
      edit: () => onEdit(schedule),
      remove: () => onDelete(schedule),
      openDay: () => onPlaceChange({ view: "day", date: time }),
    };
  });
  const area = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => keepMended(area.current!), []);

  // A day begins at its first entry, also when it follows another one.
  const day = view === "day" && localDay(date);
  useEffect(() => {
    if (!day) return;
    const hours = area.current?.querySelector<HTMLElement>(".rbc-time-content");
    if (!hours) return;
    const first = hours.querySelector<HTMLElement>(".rbc-event");
    if (first) hours.scrollTo({ top: first.offsetTop });
    // What led here is gone; the keyboard goes on from the hours.
    hours.tabIndex = 0;
    if (document.activeElement === document.body) hours.focus({ preventScroll: true });
  }, [day]);

  return (
    <div ref={area} className={styles.area}>
      <Calendar<Planned>
        className={styles.calendar}
        localizer={localizer}
        culture="pt-BR"
        formats={formats}
        messages={messages()}
        events={events}
        view={view}
        onView={(chosen) => onPlaceChange({ view: chosen })}
        date={date}
        onNavigate={(chosen) => onPlaceChange({ date: chosen })}
        components={{ event: PlannedEvent }}
        tooltipAccessor={null}
        dayLayoutAlgorithm="no-overlap"
      />
    </div>
  );
}
