import { z } from "zod";
import { sameId } from "../../core/data/records";
import { toDateTimeInputValue } from "../../core/format/dates";
import type { RepeatEvery, Schedule } from "./schedule";

const everyDay = "9999999";

const chosenId = z.number().or(z.literal(""));

export const scheduleValidationSchema = z.object({
  contactId: chosenId.refine(Boolean, "Obrigatório"),
  geral: z.boolean().or(z.literal("")),
  atribuirUser: z.boolean().or(z.literal("")),
  body: z.string().min(1, "Obrigatório").min(5, "Mensagem muito curta"),
  whatsappId: chosenId,
  queueId: chosenId,
  repeatEvery: z.number().or(z.enum([everyDay, ""])),
  /** English names, in the order in which they were chosen. */
  weekdays: z.array(z.string()),
  /** Local time, "YYYY-MM-DDTHH:mm". */
  sendAt: z.string().min(1, "Obrigatório"),
  /** Newly chosen. A stored one stays with the record. */
  file: z.instanceof(File).nullable(),
});

export type ScheduleValues = z.infer<typeof scheduleValidationSchema>;

export const repetitions: { value: Exclude<RepeatEvery, "">; label: string }[] = [
  ...Array.from({ length: 30 }, (_, index) => ({
    value: index + 1,
    label: `${index + 1} ${index ? "dias" : "dia"}`,
  })),
  { value: everyDay, label: "Todo dia" },
];

export const weekdays = [
  { value: "Sunday", name: "Domingo" },
  { value: "Monday", name: "Segunda" },
  { value: "Tuesday", name: "Terça" },
  { value: "Wednesday", name: "Quarta" },
  { value: "Thursday", name: "Quinta" },
  { value: "Friday", name: "Sexta" },
  { value: "Saturday", name: "Sábado" },
];

const inAnHour = () => new Date(Date.now() + 3_600_000);

/** The back end may hold every choice as a number. */
function repetitionOf(stored: Schedule["repeatEvery"]): RepeatEvery {
  return repetitions.find(({ value }) => String(value) === String(stored))?.value ?? "";
}

/** What the form begins with for this user: a stored schedule, or one for this contact in an hour. */
export function scheduleValues(userId: number, record?: Schedule, contactId?: number | null): ScheduleValues {
  const isColleagues = Boolean(record?.userId) && !sameId(record?.userId, userId);
  return {
    contactId: record?.contactId ?? contactId ?? "",
    geral: record?.geral ?? "",
    // The stored answer was the colleague's.
    atribuirUser: isColleagues ? "" : (record?.atribuirUser ?? ""),
    body: record?.body ?? "",
    whatsappId: record?.whatsappId ?? "",
    queueId: record?.queueId ?? "",
    repeatEvery: repetitionOf(record?.repeatEvery),
    weekdays: (record?.selectDaysRecorrenci ?? "")
      .split(",")
      .map((day) => day.trim())
      .filter(Boolean),
    sendAt: toDateTimeInputValue(record ? record.sendAt : inAnHour()),
    file: null,
  };
}

/**
 * Whether the message would go out at once, or never: somebody has chosen an hour that is over, such as tomorrow's on
 * today's date. One that repeats may have begun, and a stored time may stay.
 */
export const isOver = ({ sendAt, repeatEvery }: ScheduleValues, record?: Schedule): boolean =>
  repeatEvery === "" &&
  sendAt < toDateTimeInputValue(new Date()) &&
  sendAt !== toDateTimeInputValue(record?.sendAt);

/** What is saved: the record as it was read, with the form's fields over it. */
export function scheduleData(record: Schedule | undefined, values: ScheduleValues, userId: number) {
  const { weekdays, atribuirUser, file: _file, ...fields } = values;
  /** What was never chosen stays as the record has it. */
  const optional = (field: "geral" | "repeatEvery") =>
    record && values[field] === "" && !record[field] ? record[field] : values[field];
  return {
    sentAt: "",
    ...record,
    ...fields,
    geral: optional("geral"),
    repeatEvery: optional("repeatEvery"),
    userId: record?.userId ?? null,
    ...(atribuirUser !== "" && { atribuirUser, userId: atribuirUser ? userId : null }),
    queueId: values.queueId || null,
    selectDaysRecorrenci: weekdays.join(", "),
  };
}

export function scheduleTitle(status: string | null | undefined): string {
  if (status === "ERRO") return "Erro de Envio";
  return `Mensagem ${(status ?? "").charAt(0).toUpperCase()}${(status ?? "").slice(1).toLowerCase()}`.trim();
}
