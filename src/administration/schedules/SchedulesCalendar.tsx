import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import Edit from "@mui/icons-material/Edit";
import Tooltip from "@mui/material/Tooltip";
import dayjs from "dayjs";
import "dayjs/locale/pt-br";
import { Calendar, dayjsLocalizer, type Event, type EventProps } from "react-big-calendar";
import "react-big-calendar/lib/css/react-big-calendar.css";
import type { Schedule } from "../../conversation/schedule/schedule";
import { t } from "../../core/i18n/t";
import styles from "./SchedulesCalendar.module.css";

interface Planned extends Event {
  resource: Schedule;
  edit: () => void;
  remove: () => void;
}

const localizer = dayjsLocalizer(dayjs);

const formats = { agendaDateFormat: "DD/MM ddd", weekdayFormat: "dddd", timeGutterFormat: "HH:mm" };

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

const nameOf = ({ contact }: Schedule) => contact?.name || "Sem contato";

interface Props {
  schedules: Schedule[];
  onEdit: (schedule: Schedule) => void;
  onDelete: (schedule: Schedule) => void;
}

function PlannedEvent({ event: { resource, edit, remove } }: EventProps<Planned>) {
  const name = nameOf(resource);
  return (
    <span className={styles.event}>
      <Tooltip title={name} placement="top">
        <span className={styles.name}>{name}</span>
      </Tooltip>
      <button type="button" title="Editar" aria-label={`Editar ${name}`} onClick={edit}>
        <Edit fontSize="inherit" />
      </button>
      <button type="button" title="Excluir" aria-label={`Excluir ${name}`} onClick={remove}>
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
  );
}
