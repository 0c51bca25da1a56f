import dayjs from "dayjs";

type DateValue = string | Date | null | undefined;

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

/** What is no date comes back as it is. */
const written =
  (read: (value: DateValue) => dayjs.Dayjs | undefined, format: string) =>
  <Value extends DateValue>(value: Value): string | Exclude<Value, Date> =>
    read(value)?.format(format) ?? (value instanceof Date ? "" : (value as Exclude<Value, Date>));

/** Dates between people and the back end, in the browser's time zone. */
export const dateToClient = written(readDate, "DD/MM/YYYY");
export const datetimeToClient = written(readDate, "DD/MM/YYYY HH:mm");
export const dateToDatabase = written(readBrazilianDay, "YYYY-MM-DD HH:mm:ss");
