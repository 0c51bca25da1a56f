/** A day of the calendar, "YYYY-MM-DD". It is no instant and stays the same day in every time zone. */
export type Day = string;

export interface Period {
  from: Day;
  /** Belongs to the period. */
  to: Day;
}

const two = (value: number) => String(value).padStart(2, "0");

/** The day that it is here, or was at that moment. */
export const localDay = (moment = new Date()): Day =>
  `${moment.getFullYear()}-${two(moment.getMonth() + 1)}-${two(moment.getDate())}`;

/** The day that it is in São Paulo, wherever the browser stands. */
export const saoPauloToday = (moment = new Date()): Day =>
  new Intl.DateTimeFormat("en-CA", { timeZone: "America/Sao_Paulo", dateStyle: "short" }).format(moment);

/** So many days later, or earlier. Noon keeps changes of the clock from moving the day. */
export function shiftIsoDate(day: Day, days: number): Day {
  const noon = new Date(`${day}T12:00:00Z`);
  noon.setUTCDate(noon.getUTCDate() + days);
  return noon.toISOString().slice(0, 10);
}

export const firstOfMonth = (day: Day): Day => `${day.slice(0, 8)}01`;

/** How many days a period has, its ends included; none or fewer when it ends before it begins. */
export const daysIn = ({ from, to }: Period): number =>
  Math.round((Date.parse(`${to}T12:00:00Z`) - Date.parse(`${from}T12:00:00Z`)) / 86_400_000) + 1;

export interface QuickPeriod {
  key: string;
  label: string;
  range: (today: Day) => Period;
}

const lastDays = (count: number) => (today: Day) => ({ from: shiftIsoDate(today, 1 - count), to: today });

/** The periods that people ask for most. */
export const quickPeriods: QuickPeriod[] = [
  { key: "today", label: "Hoje", range: lastDays(1) },
  { key: "7", label: "7 dias", range: lastDays(7) },
  { key: "30", label: "30 dias", range: lastDays(30) },
  { key: "month", label: "Este mês", range: (today) => ({ from: firstOfMonth(today), to: today }) },
  {
    key: "lastMonth",
    label: "Mês passado",
    range: (today) => {
      const to = shiftIsoDate(firstOfMonth(today), -1);
      return { from: firstOfMonth(to), to };
    },
  },
  {
    key: "12m",
    label: "12 meses",
    range: (today) => ({ from: firstOfMonth(shiftIsoDate(firstOfMonth(today), -334)), to: today }),
  },
];
