import { formatDate, formatDateTimeSeconds, formatTime } from "../../core/format/dates";

type Time = string | null | undefined;

/** A message's times as the reader's clock and calendar have them; nothing for what is no time. */
export const hourOf = (time: Time) => formatTime(time, "");
export const dayOf = (time: Time) => formatDate(time, "");
export const momentOf = (time: Time) => formatDateTimeSeconds(time, "");
