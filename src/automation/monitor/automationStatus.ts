/**
 * Translates automation status keys into a group and a label for display. The lookups for groups
 * and for labels are both derived from one table, so a status added there reaches both. They are
 * typed as Partial, so whoever reads them must handle a status that has no entry.
 */
const atWork = "Automação / IA";

const statuses: Record<string, [group: string, label: string]> = {
  aguardando_cliente: [atWork, "Aguardando cliente"],
  identificando_cliente: [atWork, "Identificando cliente"],
  consultando_cadastro: [atWork, "Consultando cadastro"],
  consultando_faturas: [atWork, "Consultando faturas"],
  executando_diagnostico: [atWork, "Executando diagnostico"],
  acionando_api: [atWork, "Acionando API"],
  aguardando_api: [atWork, "Aguardando API"],
  erro_api: ["Falhas / Erros", "Erro"],
  aguardando_confirmacao: [atWork, "Aguardando confirmacao"],
  transferido_humano: ["Aguardando humano", "Transferido humano"],
  pausado: ["IA pausada", "Pausado"],
  finalizado: ["Finalizado", "Finalizado"],
};

/**
 * Takes one place from each pair: for erro_api, column(0) gives "Falhas / Erros" and column(1)
 * gives "Erro".
 */
const column = (place: 0 | 1) =>
  Object.fromEntries(Object.entries(statuses).map(([status, names]) => [status, names[place]]));

/** What a status means for the one who watches. */
export const automationStatusGroups: Partial<Record<string, string>> = column(0);

/**
 * The two keys added here name filters rather than statuses, so they have no group.
 */
export const automationStatusLabels: Partial<Record<string, string>> = {
  ...column(1),
  active: "Ativos",
  all: "Todos",
};

/** The choices above the list; their names speak of many. */
export const monitorFilters = [
  { key: "active", label: "Ativos" },
  { key: "all", label: "Todos" },
  { key: "erro_api", label: "Erros" },
  { key: "transferido_humano", label: "Transferidos" },
  { key: "pausado", label: "Pausados" },
  { key: "finalizado", label: "Finalizados" },
];

export const toneOf = (status: string | null | undefined) => (status === "erro_api" ? "danger" : "neutral");
