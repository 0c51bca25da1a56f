/*
 * Serves the report catalog, its filter options and the figures of single reports, and exports a
 * report through a job. The read routes check permissions and pass the query on to the reckoning
 * functions. An export takes all rows at once and stores them in a job; the client asks for that
 * job by id until it is READY and then downloads it. The file itself is built only at the
 * download, from the stored table.
 */
import writeSheet from "write-excel-file/node";
import type { ReportCatalog, ReportRowsPage } from "../../src/analytics/reports/report";
import type { ReportFilters, ReportOptions } from "../../src/analytics/reports/reportFilters";
import { type Job, startJob } from "../jobs";
import { findById, refuse } from "../refusal";
import { categories, type SandboxReport } from "../reports/definitions";
import { allRowsOf, dataOf, type ReportQuery, rowsOf } from "../reports/reckon";
import type { Resource } from "../server";
import { permitted } from "../session";
import { companyState } from "../world/company";
import { historyDay } from "../world/history";
import { readStored } from "./files";

type Format = "pdf" | "xlsx" | "csv";

interface ReportJob extends Job {
  fileName: string;
  format: Format;
  table: ReportRowsPage;
}

const base = "/api/v1/reports";
const readers = ["reports.view", "operator.view_own_reports", "company.view_all_reports"];
/**
 * Held per company, so a job id is looked up only among the exports of the company that asks.
 */
const jobsOf = companyState<ReportJob[]>(() => []);

/**
 * Searches the reports of all categories. An unknown key ends in a 404, so callers need not check
 * for undefined.
 */
const reportOf = (key: string): SandboxReport =>
  categories.flatMap(({ reports }) => reports).find((report) => report.key === key) ??
  refuse(404, "ERR_NO_REPORT");

/**
 * Picks what a client sees of a job; the table of rows stays behind until the download.
 */
const answerOf = ({ id, status, fileName, error }: ReportJob) => ({ id, status, fileName, error });

/**
 * Turns a table into lines of text with the labels first. In "groups" mode the group's label is
 * put in front, as the columns do not include it. A null or absent cell becomes an empty text,
 * whereas 0 stays "0".
 */
function textsOf({ mode, groupTitle = "Grupo", columns, rows }: ReportRowsPage): string[][] {
  const shown = mode === "groups" ? [{ key: "groupLabel", label: groupTitle }, ...columns] : columns;
  return [
    shown.map(({ label }) => label),
    ...rows.map((row) => shown.map(({ key }) => String(row[key] ?? ""))),
  ];
}

async function fileOf({ format, table }: ReportJob): Promise<Buffer> {
  // A pdf takes its bytes from one stored file and not from the table; if that file is not found,
  // the download is empty.
  if (format === "pdf") return (await readStored("/public/media/fatura.pdf"))?.bytes ?? Buffer.alloc(0);
  const texts = textsOf(table);
  if (format === "xlsx") {
    const cells = texts.map((row) => row.map((value) => ({ value, type: String })));
    return writeSheet(cells, { sheet: "Relatório" }).toBuffer();
  }
  // Every cell is quoted and its inner quotes are doubled, so a semicolon or line break within a
  // text does not split it: 5" pipe becomes "5"" pipe".
  const lines = texts.map((row) => row.map((text) => `"${text.replaceAll('"', '""')}"`).join(";"));
  // The byte order mark in front lets spreadsheet programs recognise UTF-8 and show accents
  // correctly.
  return Buffer.from(`\uFEFF${lines.join("\r\n")}\r\n`);
}

const reports: Resource = (app) => {
  // Each report is listed without its kpis, charts and groupBy. The export flag only tells the
  // client what to offer; the export routes check the permission themselves.
  app.get(base, async (request): Promise<ReportCatalog> => {
    const { user } = permitted(request, ...readers);
    return {
      today: historyDay(new Date().toISOString()),
      categories: categories.map((category) => ({
        ...category,
        reports: category.reports.map(({ kpis, charts, groupBy, ...report }) => report),
      })),
      permissions: { export: !!user.permissions?.includes("reports.export") },
    };
  });

  app.get(`${base}/options`, async (request): Promise<ReportOptions> => {
    const { company } = permitted(request, ...readers);
    // Cuts records down to id and name, so that no other field of a queue, user or connection is
    // sent.
    const named = (records: { id: number; name: string }[]) => records.map(({ id, name }) => ({ id, name }));
    return {
      queues: named(company.queues),
      users: named(company.users),
      connections: named(company.connections),
      channels: ["whatsapp", "instagram", "facebook", "telegram", "webchat"],
    };
  });

  const findJob = (jobs: ReportJob[], id: string) => findById(jobs, id, "ERR_NO_EXPORT");

  app.get<{ Params: { id: string } }>(`${base}/exports/:id`, async (request) =>
    answerOf(findJob(jobsOf(permitted(request, "reports.export").company), request.params.id)),
  );

  app.get<{ Params: { id: string } }>(`${base}/exports/:id/download`, async (request, reply) => {
    const job = findJob(jobsOf(permitted(request, "reports.export").company), request.params.id);
    // A job that exists but is not finished gives 409, unlike the 404 of an unknown report, so a
    // client can tell waiting from a wrong key.
    if (job.status !== "READY") refuse(409, "ERR_EXPORT_NOT_READY");
    return reply.type("application/octet-stream").send(await fileOf(job));
  });

  type Asked = { Params: { key: string }; Querystring: ReportQuery };
  app.get<Asked>(`${base}/:key/data`, async (request) =>
    dataOf(permitted(request, ...readers), reportOf(request.params.key), request.query),
  );
  app.get<Asked>(`${base}/:key/rows`, async (request) =>
    rowsOf(permitted(request, ...readers), reportOf(request.params.key), request.query),
  );

  app.post<{
    Params: { key: string };
    Body: { format: Format; filters: ReportFilters; drill?: ReportQuery };
  }>(`${base}/:key/export`, async (request) => {
    const session = permitted(request, "reports.export");
    const report = reportOf(request.params.key);
    const { format, filters, drill } = request.body;
    // The filters come as JSON values, but the reckoning takes the same query type as the GET
    // routes, so each becomes text: [1, 2] turns into "1,2".
    const lists = Object.entries(filters).map(([name, value]) => [name, String(value)]);
    // Later parts win: a drill replaces filters of the same name, and view is set last so that the
    // drill cannot change it. Without a drill nothing is added.
    const query = { ...Object.fromEntries(lists), ...drill, ...(drill && { view: "rows" }) };
    // The rows are reckoned now, so the file shows the data as it stood when the export was asked
    // for, however late the download.
    const more = { format, fileName: `${report.key}.${format}`, table: allRowsOf(session, report, query) };
    const job = startJob(session.company, { kind: "report", more });
    // The status and download routes search this list, so a job that is not pushed could not be
    // found again.
    jobsOf(session.company).push(job);
    return answerOf(job);
  });
};

export default reports;
