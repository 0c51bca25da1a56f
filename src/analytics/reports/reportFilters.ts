/*
 * Holds the filters of a report and turns them into query parameters. A set of filters starts
 * empty, takes over what was chosen before and gets a period worked out from the report's default
 * days; the query builder then flattens it. One table of dimensions ties each filter's name to its
 * list of ids and to its options, and the count of set filters runs over the same table.
 */
import { type Day, type Period, shiftIsoDate } from "../../core/format/days";
import type { ReportDefinition, ReportId } from "./report";

export interface ReportFilters extends Period {
  queueIds: ReportId[];
  userIds: ReportId[];
  whatsappIds: ReportId[];
  channels: ReportId[];
  search: string;
}

/**
 * Spreading this object copies the references to its lists, not the lists themselves, so a list
 * must be replaced and never changed in place.
 */
export const emptyReportFilters: Omit<ReportFilters, keyof Period> = {
  queueIds: [],
  userIds: [],
  whatsappIds: [],
  channels: [],
  search: "",
};

interface ReportOption {
  id: ReportId;
  name: string;
}

export interface ReportOptions {
  queues: ReportOption[];
  users: ReportOption[];
  connections: ReportOption[];
  channels: string[];
}

const reportChannelLabels: Partial<Record<string, string>> = {
  whatsapp: "WhatsApp",
  instagram: "Instagram",
  facebook: "Facebook",
  telegram: "Telegram",
  webchat: "WebRare",
  telephony: "Telefonia",
  email: "E-mail",
};

interface Dimension {
  /** As a report's `filters` name it. */
  name: string;
  key: "queueIds" | "userIds" | "whatsappIds" | "channels";
  label: string;
  options: (options: ReportOptions) => ReportOption[];
}

export const reportDimensions: readonly Dimension[] = [
  { name: "queue", key: "queueIds", label: "Departamento", options: ({ queues }) => queues },
  { name: "user", key: "userIds", label: "Atendente", options: ({ users }) => users },
  { name: "connection", key: "whatsappIds", label: "Conexão", options: ({ connections }) => connections },
  {
    name: "channel",
    key: "channels",
    label: "Canal",
    // Channels come as bare ids; one without a label shows its id as its name.
    options: ({ channels }) => channels.map((id) => ({ id, name: reportChannelLabels[id] ?? id })),
  },
];

/** How many filters are set besides the period. */
export const countFilters = (filters: ReportFilters): number =>
  reportDimensions.filter(({ key }) => filters[key].length > 0).length + (filters.search ? 1 : 0);

/**
 * Both ends count: 7 days up to 2024-03-15 shift by 1 - 7 = -6 and start on 2024-03-09. Missing or
 * 0 days mean 7, and a negative number is raised to 1, which leaves today alone.
 */
export const defaultReportPeriod = (days: number | undefined, today: Day): Period => ({
  from: shiftIsoDate(today, 1 - Math.max(1, days || 7)),
  to: today,
});

/** What was chosen goes along from report to report; the period is each report's own. */
export const filtersFor = (
  { defaultDays }: ReportDefinition,
  today: Day,
  former: Partial<ReportFilters> = {},
): ReportFilters => ({ ...emptyReportFilters, ...former, ...defaultReportPeriod(defaultDays, today) });

/** Filters as an address carries them: lists in one text, and nothing that is empty. */
export function buildReportQuery(
  { from, to, search, ...lists }: ReportFilters,
  extra: Record<string, unknown> = {},
): Record<string, unknown> {
  // Whatever isn't taken out by name in the parameters must be a list, since join is called on it.
  // An empty list becomes empty text and is dropped below.
  const joined = Object.entries(lists).map(([key, ids]) => [key, ids.join(",")]);
  // Later entries win, so an extra can replace the period but not a list or the search.
  const query = { from, to, ...extra, ...Object.fromEntries(joined), search };
  return Object.fromEntries(
    Object.entries(query).filter(([, value]) => value !== undefined && value !== null && value !== ""),
  );
}
