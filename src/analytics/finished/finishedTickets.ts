/*
 * Holds the data shapes of the archive and its requests to the server, for the list, indicators,
 * options, exports, settings and audit. List and indicators send the same filters, stripped of
 * empty texts, so their figures speak of the same conversations. Exports are started by one
 * request and then looked up in the list of exports until their file can be downloaded. Nothing is
 * kept between calls.
 */
import { asList, identified } from "../../core/data/records";
import { downloadFile } from "../../core/export/downloadFile";
import type { ExportJob } from "../../core/export/exportJob";
import { api, body, repeatable } from "../../core/http/api";

/** What decides the archive's list; an empty text stands for everything. */
export interface FinishedFilters {
  /**
   * One of the keys in finishedPeriods. The bar shows the fields for from and to only with
   * "custom".
   */
  period: string;
  from: string;
  to: string;
  channel: string;
  queueId: string;
  userId: string;
  reason: string;
  /**
   * "yes" or "no" as chosen in the bar, like reopened; empty means both.
   */
  rated: string;
  score: string;
  reopened: string;
  tagId: string;
  search: string;
}

/**
 * The starting state of both the filter bar and the page, so the two agree before anything is
 * applied. It is one shared object: copy it to change a field, as writing to it would change the
 * defaults for both.
 */
export const finishedDefaultFilters: FinishedFilters = {
  period: "30d",
  from: "",
  to: "",
  channel: "",
  queueId: "",
  userId: "",
  reason: "",
  rated: "",
  score: "",
  reopened: "",
  tagId: "",
  search: "",
};

/**
 * Shown in this order; the key is what is sent as period.
 */
export const finishedPeriods: [key: string, label: string][] = [
  ["today", "Hoje"],
  ["yesterday", "Ontem"],
  ["7d", "7 dias"],
  ["30d", "30 dias"],
  ["custom", "Personalizado"],
];

export interface FinishedTicketRow {
  id: number;
  contactName?: string | null;
  contactNumber?: string | null;
  protocol?: string | null;
  channel: string;
  queueName?: string | null;
  userName?: string | null;
  startedAt?: string | null;
  closedAt?: string | null;
  durationMin?: number | null;
  reason?: string | null;
  reopened?: boolean;
  score?: number | null;
}

export interface FinishedPage {
  rows: FinishedTicketRow[];
  total: number;
  pageSize: number;
}

export interface FinishedIndicators {
  today?: number;
  period?: number;
  avgMinutes?: number | null;
  rated?: number;
  avgScore?: number | string | null;
  reopened?: number;
}

interface Named {
  id: number;
  name: string;
}

/** What there is to filter by, and what this person may do with the archive. */
export interface FinishedTicketOptions {
  channels?: string[];
  queues?: Named[];
  users?: Named[];
  tags?: Named[];
  reasons?: string[];
  /**
   * The rights are optional, and a missing one counts as not granted.
   */
  canExportBulk?: boolean;
  canExportPdf?: boolean;
  canListen?: boolean;
  canManageSettings?: boolean;
  includeInternalSetting?: boolean;
  canIncludeInternal?: boolean;
}

export type FinishedExportKind = "pdf" | "audios" | "zip" | "csv";

export interface FinishedExport extends ExportJob {
  id: number;
  kind: FinishedExportKind;
  progress?: number;
  count?: number;
  createdAt: string;
}

export interface FinishedAuditRow {
  id: number;
  createdAt: string;
  userName?: string | null;
  action: string;
  ticketId?: number | null;
}

const exportStatusLabels: Record<string, string> = {
  QUEUED: "Na fila",
  GENERATING: "Preparando…",
  READY: "Pronto",
  FAILED: "Falhou",
};

/** Where an export stands, with how far it is or why it failed. */
export function exportState({ status = "", progress = 0, error }: FinishedExport): string {
  // A status without a label is shown as it came. GENERATING at 40 gives "Preparando… 40%"; FAILED
  // with the error "sem dados" gives "Falhou — sem dados".
  const label = exportStatusLabels[status] ?? status;
  const share = status === "GENERATING" ? ` ${progress}%` : "";
  return `${label}${share}${error ? ` — ${error}` : ""}`;
}

const path = "/finished-tickets";

/** Only what was chosen is asked for. */
const chosen = (filters: FinishedFilters) =>
  Object.fromEntries(Object.entries(filters).filter(([, value]) => value !== ""));

/**
 * The default filters on page 2 send just period=30d and page=2. The page is added after the
 * filters, and total and pageSize pass through unchanged while the rows go through identified.
 */
export const listFinished = (filters: FinishedFilters, page: number, signal: AbortSignal) =>
  api.get<FinishedPage>(path, { signal, params: { ...chosen(filters), page } }).then(({ data }) => ({
    ...data,
    rows: identified(data.rows),
  }));

/**
 * Takes no page, since the figures cover all that the filters match.
 */
export const readIndicators = (filters: FinishedFilters, signal: AbortSignal) =>
  api.get<FinishedIndicators>(`${path}/indicators`, { signal, params: chosen(filters) }).then(body);

export const readOptions = (signal: AbortSignal) =>
  api.get<FinishedTicketOptions>(`${path}/options`, { signal }).then(body);

/**
 * The signal is optional because whoever follows an export to its end asks without one, so that
 * leaving the page does not break it off.
 */
export const listExports = (signal?: AbortSignal) =>
  api.get<FinishedExport[]>(`${path}/exports`, { signal }).then(({ data }) => asList(data));

/**
 * Answers with the id alone; how the job gets on has to be read from listExports.
 */
export const startExport = (payload: {
  kind: FinishedExportKind;
  ticketIds: number[];
  includeInternal?: boolean;
}) => api.post<{ id: number }>(`${path}/exports`, payload, repeatable).then(body);

/**
 * An empty name counts as missing too: export 12 without one becomes "exportacao-12".
 */
export const exportFileName = ({ id, fileName }: FinishedExport) => fileName || `exportacao-${id}`;

export const downloadFinishedExport = (job: FinishedExport) =>
  downloadFile(`${path}/exports/${job.id}/download`, exportFileName(job));

export const saveArchiveSetting = (includeInternalNotes: boolean) =>
  api.put<{ includeInternalNotes: boolean }>(`${path}/settings`, { includeInternalNotes }).then(body);

export const listAudit = (signal: AbortSignal) =>
  api.get<{ rows?: FinishedAuditRow[] }>(`${path}/audit`, { signal }).then(({ data }) => asList(data.rows));

/** Keeps who went on from a finished conversation. Nobody waits for it. */
export const recordAudit = (id: number, action: "new_attendance" | "opened_contact") =>
  void api.post(`${path}/${id}/audit`, { action }, { __skipToast: true }).catch(() => undefined);
