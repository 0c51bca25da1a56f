import dayjs from "dayjs";

type DateValue = string | number | Date | null | undefined;

/** Dates roll over without a word: the 31st of a 30-day month would become the 1st of the next. */
const exists = (year: string, month: string, day: string) => {
  const date = new Date(Number(year), Number(month) - 1, Number(day));
  return date.getMonth() === Number(month) - 1 && date.getDate() === Number(day);
};

function readDate(value: DateValue): dayjs.Dayjs | undefined {
  if (typeof value === "string") {
    const [, year, month, day] = /^\s*(\d{4})-(\d{2})-(\d{2})(?=$|[T\s])/.exec(value) ?? [];
    if (!year || !month || !day || !exists(year, month, day)) return undefined;
  }
  const date = value ? dayjs(value) : undefined;
  return date?.isValid() ? date : undefined;
}

function readBrazilianDay(value: DateValue): dayjs.Dayjs | undefined {
  if (typeof value !== "string") return readDate(value);
  const [, day, month, year] = /^\s*(\d{2})\/(\d{2})\/(\d{4})\s*$/.exec(value) ?? [];
  return year && month && day && exists(year, month, day) ? dayjs(`${year}-${month}-${day}`) : undefined;
}

/**
 * Writes moments in the Brazilian way, in the browser's time zone unless the options name one. A text without
 * a time is a day of the calendar. `none` stands where there is no date.
 */
export function dateFormat(options: Intl.DateTimeFormatOptions) {
  let format: Intl.DateTimeFormat | undefined;
  return (value: DateValue, none = "—"): string => {
    const date = readDate(value);
    if (!date) return none;
    format ??= new Intl.DateTimeFormat("pt-BR", options);
    return format.format(date.toDate());
  };
}

const dayMonth = { day: "2-digit", month: "2-digit" } as const;
const day = { ...dayMonth, year: "numeric" } as const;
const time = { hour: "2-digit", minute: "2-digit" } as const;

/** "07/05/2026" */
export const formatDate = dateFormat(day);
/** "07/05/2026, 21:05" */
export const formatDateTime = dateFormat({ ...day, ...time });
/** "07/05/2026, 21:05:09" */
export const formatDateTimeSeconds = dateFormat({ ...day, ...time, second: "2-digit" });
/** "07/05" */
export const formatDayMonth = dateFormat(dayMonth);
/** "07/05, 21:05" */
export const formatDayMonthTime = dateFormat({ ...dayMonth, ...time });
/** "21:05" */
export const formatTime = dateFormat(time);

/** How long ago something was, in a word or two; what is still to come counts as now. */
export function relativeTime(value: DateValue, now = Date.now()): string {
  const date = readDate(value);
  if (!date) return "—";
  const minutes = Math.max(0, Math.round((now - date.valueOf()) / 60_000));
  if (minutes < 1) return "agora";
  if (minutes < 60) return `há ${minutes} min`;
  const hours = Math.round(minutes / 60);
  if (hours < 24) return `há ${hours} h`;
  const days = Math.round(hours / 24);
  return days === 1 ? "ontem" : `há ${days} dias`;
}

/** The value of a date-time field, "2026-05-07T21:05", in the browser's time zone. */
export const toDateTimeInputValue = (value: DateValue): string =>
  readDate(value)?.format("YYYY-MM-DDTHH:mm") ?? "";

/** What is no date comes back as it is. */
const written =
  (read: (value: DateValue) => dayjs.Dayjs | undefined, format: string) =>
  <Value extends DateValue>(value: Value): string | Exclude<Value, Date> =>
    read(value)?.format(format) ?? (value instanceof Date ? "" : (value as Exclude<Value, Date>));

/** Dates between people and the back end, in the browser's time zone. */
export const dateToClient = written(readDate, "DD/MM/YYYY");
export const datetimeToClient = written(readDate, "DD/MM/YYYY HH:mm");
export const dateToDatabase = written(readBrazilianDay, "YYYY-MM-DD HH:mm:ss");
