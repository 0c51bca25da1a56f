/** What is shown of a history; an empty value narrows nothing. */
export interface HistoryFilters {
  /** Days such as "2024-05-31". */
  from: string;
  to: string;
  /** One of the values below. */
  kinds: string;
  q: string;
  /** "client" shows all of the client's attendances. */
  scope: string;
}

export const historyFilters: HistoryFilters = { from: "", to: "", kinds: "", q: "", scope: "" };

export const historyKindFilters = [
  { value: "", label: "Todos os eventos" },
  { value: "customer", label: "Cliente" },
  { value: "agent", label: "Operador" },
  { value: "automation", label: "Automação" },
  { value: "ai", label: "IA" },
  { value: "system", label: "Sistema" },
  { value: "calls", label: "Ligações" },
  { value: "files", label: "Arquivos" },
] as const;
