/*
 * Reads, sends and reviews feature suggestions over HTTP, and holds the words and tones in which
 * they are shown. The list request carries the chosen filters, and the page read joins that list
 * with the counters. Each option list pairs the values the server knows with Portuguese labels,
 * and optionLabel turns a stored value back into such a label.
 */
import { identified } from "../../core/data/records";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { api, body } from "../../core/http/api";
import { optionsOf } from "../../core/kit/form/optionsOf";

/** What a customer would like the platform to do. */
export interface FeatureSuggestion {
  id: number;
  title: string;
  description?: string | null;
  category?: string | null;
  /** The system that should be connected. */
  desiredIntegration?: string | null;
  priority?: string | null;
  status?: string | null;
  /** What the platform's owner answers. */
  adminResponse?: string | null;
  companyId?: number | null;
  company?: { name?: string | null } | null;
  createdBy?: { name?: string | null } | null;
  updatedAt?: string | null;
}

/**
 * Each counter may be absent, so a reader has to supply its own fallback.
 */
interface SuggestionCounters {
  total?: number;
  new?: number;
  planned?: number;
  inProgress?: number;
  done?: number;
}

export interface SuggestionFilters {
  status: string;
  category: string;
  search: string;
}

const address = "/feature-suggestions";

export function listSuggestions(filters: Partial<SuggestionFilters>, signal: AbortSignal) {
  // Empty filters are left out of the query instead of being sent as blanks: { status: "new",
  // category: "", search: "" } becomes { status: "new" }.
  const params = Object.fromEntries(Object.entries(filters).filter(([, value]) => value));
  return api.get<FeatureSuggestion[]>(address, { params, signal }).then(body).then(identified);
}

export async function readSuggestions(filters: SuggestionFilters, signal: AbortSignal) {
  // Both requests run at the same time under one signal, and a failure of either rejects the whole
  // read. The counters are asked for without the filters, which go to the list alone.
  const [counters, suggestions] = await Promise.all([
    api.get<SuggestionCounters>(`${address}/dashboard`, { signal }).then(body),
    listSuggestions(filters, signal),
  ]);
  return { counters: counters ?? {}, suggestions };
}

type NewSuggestion = Record<"title" | "category" | "desiredIntegration" | "description" | "priority", string>;
export const sendSuggestion = (suggestion: NewSuggestion) => api.post(address, suggestion);

/**
 * All three fields go with each review, so a caller that changes one must send the current value
 * of the other two.
 */
type Review = Record<"status" | "priority" | "adminResponse", string>;
export const reviewSuggestion = (id: number, review: Review) => api.put(`${address}/${id}`, review);

export const suggestionCategories = optionsOf<string>({
  integracao: "Integração",
  automacao: "Automação",
  ia: "IA",
  atendimento: "Atendimento",
  relatorio: "Relatórios",
  telefonia: "Telefonia",
  outro: "Outro",
});

export const suggestionStatuses = optionsOf<string>({
  new: "Nova",
  under_review: "Em análise",
  planned: "Planejada",
  in_progress: "Em andamento",
  done: "Concluída",
  rejected: "Recusada",
});

export const suggestionPriorities = optionsOf<string>({
  low: "Baixa",
  medium: "Normal",
  high: "Alta",
  critical: "Crítica",
});

/**
 * A value that the list doesn't know is shown as it is, so a new server value stays visible. With
 * { value: "low", label: "Baixa" } in the list, "low" gives "Baixa", "x" gives "x", and null or ""
 * gives "-".
 */
export const optionLabel = (
  list: { value: string; label: string }[],
  value: string | null | undefined,
): string => (value ? (list.find((option) => option.value === value)?.label ?? value) : "-");

/**
 * Planned and done share one tone and rejected has its own; the remaining statuses, unknown ones
 * and null included, fall to "default".
 */
export function statusTone(status: string | null | undefined): "primary" | "error" | "default" {
  if (status === "planned" || status === "done") return "primary";
  return status === "rejected" ? "error" : "default";
}

export const formatSuggestionDate = (date: string | null | undefined): string =>
  formatDateTimeSeconds(date, "-");
