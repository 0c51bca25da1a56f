/*
 * Describes what the learning API exchanges and makes its calls: reading the figures, listing
 * failures, asking for a correction and resolving a failure. Once a failure is resolved,
 * `withResolved` brings the page of rows already held up to date without a request, until the list
 * is read again.
 */
import { api, longWork, shownBody, traceless } from "../../core/http/api";

type Text = string | null;

/** A customer's message that the automation could not handle. */
export interface AutomationFailure {
  id: number;
  customerName?: Text;
  phone?: Text;
  connectionName?: Text;
  message?: Text;
  type?: Text;
  intent?: Text;
  reply?: Text;
  status?: Text;
  createdAt?: Text;
  /** It was just resolved, and the list not read anew since. */
  settling?: boolean;
}

export interface AutomationLearningDashboard {
  summary?: { today?: number; last7Days?: number; autoResolutionRate?: number; fallbackRate?: number };
  repeatedWords?: { word: string; total: number }[];
  byConnection?: { connection: string; total: number }[];
  byFlow?: { flow: string; total: number }[];
}

export interface FailureCorrectionSuggestion {
  probableIntent?: Text;
  /** From 0 to 1. */
  confidence?: number | null;
  suggestedFlow?: Text;
  suggestedResponse?: Text;
  suggestedKeywords?: string[];
  actionNeeded?: Text;
}

export type Resolution = "corrected" | "ignored";

interface FailureFilters {
  status: string;
  type: string;
  search: string;
}

/**
 * A look-up may find nothing, which `Partial` makes callers reckon with. As a filter, "all" lets
 * failures of any status stay in `withResolved`.
 */
export const automationFailureStatusLabels: Partial<Record<string, string>> = {
  pending: "Pendente",
  corrected: "Corrigido",
  ignored: "Ignorado",
  all: "Todos",
};

/** The empty one stands for all. */
export const automationFailureTypes = [
  "",
  "IA",
  "Fluxo normal",
  "Botão",
  "Palavra-chave",
  "API",
  "Fallback",
  "Transferencia",
];

export const readLearningDashboard = (signal: AbortSignal) =>
  api.get<AutomationLearningDashboard>("/automation-learning/dashboard", { signal }).then(shownBody);

/**
 * An empty type or search goes out as `undefined`, which means no such filter. The total may come
 * as text: "37" becomes 37, and a missing or unreadable one 0.
 */
export const listFailures = (
  { status, type, search }: FailureFilters,
  { page, pageSize }: { page: number; pageSize: number },
  signal: AbortSignal,
) =>
  api
    .get<{ rows?: AutomationFailure[]; total?: number | string }>("/automation-learning/failures", {
      params: { status, type: type || undefined, search: search || undefined, page, limit: pageSize },
      signal,
    })
    .then(shownBody)
    .then(({ rows = [], total }) => ({ rows, total: Number(total) || 0 }));

interface FailurePage {
  rows: AutomationFailure[];
  total: number;
}

/** A page of failures once one of them is resolved: it leaves the lists of which it is no part any more. */
export function withResolved<Page extends FailurePage>(
  page: Page,
  { id, status }: Pick<AutomationFailure, "id" | "status">,
  filter: string,
): Page {
  const { rows, total } = page;
  // The failure still belongs in this list, so it keeps its place and the total stands.
  if (filter === "all" || filter === status) {
    return { ...page, rows: rows.map((row) => (row.id === id ? { ...row, status, settling: true } : row)) };
  }
  // The total falls by the rows really taken out: with 25 rows of 60, one resolved leaves 24 and
  // 60 - 25 + 24 = 59. An id that isn't on this page changes neither.
  const left = rows.filter((row) => row.id !== id);
  return { ...page, rows: left, total: total - rows.length + left.length };
}

const address = (id: number, rest: string) => `/automation-learning/failures/${id}/${rest}`;

export const suggestCorrection = (id: number) =>
  api
    .post<FailureCorrectionSuggestion>(address(id, "suggest"), undefined, { ...traceless, ...longWork })
    .then(shownBody);

/** With a suggestion the back end also learns what the correction was. */
export const resolveAutomationFailure = (
  id: number,
  status: Resolution = "corrected",
  suggestion?: FailureCorrectionSuggestion,
) => {
  // Without a suggestion the body holds the status alone, as spreading `undefined` adds nothing.
  // Confidence and `actionNeeded` are not sent back.
  const { probableIntent, suggestedFlow, suggestedResponse, suggestedKeywords } = suggestion ?? {};
  return api.post(address(id, "resolve"), {
    status,
    ...(suggestion && { probableIntent, suggestedFlow, suggestedResponse, suggestedKeywords }),
  });
};
