/*
 * Makes the requests behind the reports: catalogue, filter options, figures, rows and exports. Two
 * helpers build the addresses from a report's key or an export's id, and the reads of figures and
 * rows send their filters through buildReportQuery. Lists in those answers pass through asList
 * before a screen gets them. An export is a job: a post starts it, and its id then serves to ask
 * how it stands and to find its file.
 */
import { asList } from "../../core/data/records";
import type { Loaded } from "../../core/data/useLoad";
import type { ExportJob } from "../../core/export/exportJob";
import { saoPauloToday } from "../../core/format/days";
import { api, body, traceless } from "../../core/http/api";
import type { DrillSpec, ReportCatalog, ReportData, ReportRowsPage } from "./report";
import { buildReportQuery, type ReportFilters, type ReportOptions } from "./reportFilters";

const base = "/api/v1/reports";
/**
 * Encoding keeps a slash or question mark within the key from changing the path.
 */
const reportAddress = (reportKey: string, rest: string) => `${base}/${encodeURIComponent(reportKey)}/${rest}`;
/**
 * Here the rest brings its own slash, unlike in reportAddress, because the bare id is an address
 * too.
 */
const exportAddress = (id: ExportJob["id"], rest = "") => `${base}/exports/${encodeURIComponent(id)}${rest}`;

export type ExportFormat = "pdf" | "xlsx" | "csv";

export type Drill = Omit<DrillSpec, "label">;

const isNamed = ({ key }: { key: unknown }) => typeof key === "string";

/** A category or report that can't be told by its key costs only itself. */
export async function fetchReportCatalog(signal: AbortSignal): Promise<ReportCatalog> {
  const { data } = await api.get<ReportCatalog>(base, { signal });
  // A category stays only with a text for its key and a list of reports. If the answer holds no
  // categories at all, this throws, and the caller sees a failure instead of an empty catalogue.
  const categories = data.categories
    .filter((category) => isNamed(category) && Array.isArray(category.reports))
    .map((category) => ({
      ...category,
      reports: category.reports
        .filter(isNamed)
        .map((report) => ({ ...report, filters: asList(report.filters) })),
    }));
  // The default periods are counted back from this day, so a missing one is replaced by today's
  // date in São Paulo.
  return { ...data, today: data.today || saoPauloToday(), categories };
}

export const fetchReportOptions = (signal: AbortSignal) =>
  api.get<ReportOptions>(`${base}/options`, { signal }).then(({ data }) => ({
    queues: asList(data.queues),
    users: asList(data.users),
    connections: asList(data.connections),
    channels: asList(data.channels),
  }));

/** What there is to filter by; without it the reports can be read all the same. */
export type OptionsReading = Loaded<ReportOptions>;

export const fetchReportData = (reportKey: string, filters: ReportFilters, signal: AbortSignal) =>
  api
    .get<ReportData>(reportAddress(reportKey, "data"), { params: buildReportQuery(filters), signal })
    .then(({ data }) => ({ ...data, kpis: asList(data.kpis), charts: asList(data.charts) }));

/**
 * Paging, view and drill travel as extra parameters next to the filters; those left undefined
 * don't reach the address.
 */
interface Wanted extends Drill {
  page: number;
  pageSize: number;
  /** Records, whatever the report's own table shows. */
  view?: "rows";
}

export const fetchReportRows = (
  reportKey: string,
  filters: ReportFilters,
  wanted: Wanted,
  signal: AbortSignal,
) =>
  api
    .get<ReportRowsPage>(reportAddress(reportKey, "rows"), {
      params: buildReportQuery(filters, { ...wanted }),
      signal,
    })
    .then(({ data }) => ({ ...data, columns: asList(data.columns), rows: asList(data.rows) }));

/**
 * Filters and drill are posted as they stand, with the ids still in lists, whereas the reads join
 * them into one text.
 */
interface ExportRequest {
  format: ExportFormat;
  filters: ReportFilters;
  drill?: Drill;
}

export const startReportExport = (reportKey: string, request: ExportRequest) =>
  api.post<ExportJob>(reportAddress(reportKey, "export"), request, traceless).then(body);

/** Where an export stands and where its file is, for `useExportJob`. */
export const reportExports = {
  ask: (id: ExportJob["id"]) => api.get<ExportJob>(exportAddress(id)).then(body),
  // Only builds the address and requests nothing, unlike ask.
  file: (id: ExportJob["id"]) => exportAddress(id, "/download"),
};
