import { z } from "zod";
import { asList } from "../../core/data/records";
import { t } from "../../core/i18n/t";
import { timeRule } from "../../core/kit/form/timeText";

const days = ["monday", "tuesday", "wednesday", "thursday", "friday", "saturday", "sunday"] as const;

/** When the company or one of its queues serves on a day of the week: up to two ranges, each time "HH:MM" or empty. */
export const serviceHoursDay = z.object({
  /** The day's name as it was written when the record was made. */
  weekday: z.string(),
  weekdayEn: z.string(),
  startTimeA: timeRule,
  endTimeA: timeRule,
  startTimeB: timeRule,
  endTimeB: timeRule,
});

export type ServiceHoursDay = z.infer<typeof serviceHoursDay>;

/** What tells the days of a week apart; old ones may have their name alone. */
export const dayId = ({ weekdayEn, weekday, id }: Record<string, unknown>): unknown =>
  weekdayEn || weekday || id;

const times = { startTimeA: "", endTimeA: "", startTimeB: "", endTimeB: "" };

export const defaultServiceHours = (): ServiceHoursDay[] =>
  days.map((day) => ({ weekday: t(`queueModal.serviceHours.${day}`), weekdayEn: day, ...times }));

/** The stored week, or an empty one when there is none. Times that were never set may be missing. */
export const storedServiceHours = (week: Partial<ServiceHoursDay>[] | null | undefined): ServiceHoursDay[] =>
  asList(week).length
    ? asList(week).map((day) => ({
        ...day,
        weekday: day.weekday ?? "",
        weekdayEn: day.weekdayEn ?? "",
        startTimeA: day.startTimeA ?? "",
        endTimeA: day.endTimeA ?? "",
        startTimeB: day.startTimeB ?? "",
        endTimeB: day.endTimeB ?? "",
      }))
    : defaultServiceHours();
