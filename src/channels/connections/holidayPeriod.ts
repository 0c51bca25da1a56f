import { asList, recordIn } from "../../core/data/records";
import { cutText } from "../../core/format/cutText";
import { type Day, localDay } from "../../core/format/days";
import { api, body } from "../../core/http/api";

/** Days on which a connection answers customers with a message of its own. */
export interface HolidayPeriod {
  id: number;
  startDate: string;
  /** Belongs to the period. */
  endDate: string;
  message: string;
  active: boolean;
  /** Whoever goes on writing gets the message again after so many hours. */
  repeatIntervalHours?: number | null;
}

export type HolidayPeriodForm = Required<Omit<HolidayPeriod, "id">>;

/** The day that was meant: stored ones may carry the midnight of another time zone. */
export function periodDay(stored: string | null | undefined): Day {
  const [day] = /^\d{4}-\d{2}-\d{2}/.exec(stored ?? "") ?? [];
  if (day || !stored) return day ?? "";
  const moment = new Date(stored);
  return Number.isNaN(moment.getTime()) ? "" : localDay(moment);
}

export const isActiveNow = ({ active, startDate, endDate }: HolidayPeriod, today = localDay()): boolean =>
  active && periodDay(startDate) <= today && today <= periodDay(endDate);

export const messageStart = (message: string | null | undefined): string => cutText(message, 50);

const address = (connectionId: number, id?: number) =>
  `/whatsapp/${connectionId}/holiday-periods${id ? `/${id}` : ""}`;

export const listHolidayPeriods = (connectionId: number, signal?: AbortSignal): Promise<HolidayPeriod[]> =>
  api.get<HolidayPeriod[]>(address(connectionId), { signal }).then(body).then(asList);

export const readHolidayPeriod = (connectionId: number, id: number, signal?: AbortSignal) =>
  recordIn(listHolidayPeriods(connectionId, signal), id);

export const createHolidayPeriod = (connectionId: number, period: HolidayPeriodForm) =>
  api.post(address(connectionId), period);

export const updateHolidayPeriod = (connectionId: number, id: number, period: HolidayPeriodForm) =>
  api.put(address(connectionId, id), period);

export const removeHolidayPeriod = (connectionId: number, id: number) =>
  api.delete(address(connectionId, id));
