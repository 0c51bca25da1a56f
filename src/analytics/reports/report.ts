import type { Day } from "../../core/format/days";
import type { ValueKind } from "./reportValue";

export type ReportId = number | string;

/** What the back end offers this person. */
export interface ReportCatalog {
  today: Day;
  categories: ReportCategory[];
  permissions?: { export?: boolean };
}

export interface ReportCategory {
  key: string;
  title: string;
  /** The first one shows when none is named. */
  reports: ReportDefinition[];
}

export interface ReportDefinition {
  /** The category's key, a dot, and the report's own key, which may hold further dots. */
  key: string;
  title: string;
  subtitle: string;
  help?: string;
  /** What the period selects by; "current" shows the present situation and takes no period. */
  dateField: "created" | "closed" | "current";
  /** "period", "search" and names of `reportDimensions`. */
  filters: string[];
  defaultDays?: number;
}

export interface ReportData {
  /** "own" when the figures hold only this person's conversations and queues. */
  scope?: string;
  kpis: ReportKpi[];
  charts: ReportChart[];
}

export interface ReportKpi {
  key: string;
  label: string;
  help?: string;
  /** Nothing while the figures are on their way. */
  value?: unknown;
  /** The figure of the period before; nothing where there is no comparison. */
  previous?: unknown;
  /** The change in per cent; nothing where the former figure gives no base. */
  delta?: number | null;
  /** Which way is good news. */
  better?: "up" | "down";
  format: ValueKind;
  tone: string;
  icon: string;
  tier?: "primary" | "secondary";
  drillable?: boolean;
}

export interface ReportPoint {
  /** Names the point to the back end. */
  value: ReportId;
  label: string;
  drillable?: boolean;
  /** One figure for each series, by its key. */
  [series: string]: unknown;
}

export interface ReportChart {
  key: string;
  title: string;
  /** Whatever is none of these is drawn as bars. */
  type: "list" | "donut" | "pie" | "line" | "barLine" | "bar" | (string & {});
  size?: "third" | (string & {});
  series: { key: string; label: string }[];
  points: ReportPoint[];
  groupBy: string;
  total?: number | null;
}

export interface ReportRow {
  uuid?: string | null;
  protocol?: string | null;
  groupLabel?: string;
  groupValue?: ReportId;
  [column: string]: unknown;
}

export interface ReportRowsPage {
  mode: "rows" | "groups";
  columns: { key: string; label: string; format?: ValueKind }[];
  rows: ReportRow[];
  /** Of all pages together. */
  total: number;
  page?: number;
  pageSize?: number;
  groupTitle?: string;
  rowsTitle?: string;
  groupBy?: string;
  totals?: Record<string, unknown> | null;
}

/** What lies behind a figure, a point of a chart or a group of the table. */
export interface DrillSpec {
  /** The title of what opens; the back end has no use for it. */
  label: string;
  kpi?: string;
  chart?: string;
  series?: string;
  groupBy?: string;
  groupValue?: ReportId;
}

/** The part of a report's key that stands in its address. */
export const reportSlug = ({ key }: ReportDefinition) => key.slice(key.indexOf(".") + 1);
