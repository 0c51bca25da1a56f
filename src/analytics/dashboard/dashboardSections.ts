/** The blocks of the dashboard, in the order in which they stand. */
export const dashboardSections = [
  { key: "kpis", label: "Cards principais" },
  { key: "serviceIndicators", label: "Indicadores de atendimento" },
  { key: "mainChart", label: "Grafico atendimentos x mensagens" },
  { key: "sideMetrics", label: "Metricas laterais" },
  { key: "aiHuman", label: "IA x Humano" },
  { key: "productivity", label: "Produtividade por tipo" },
  { key: "queueVolume", label: "Filas com maior volume" },
  { key: "attendantsPeriod", label: "Atendentes no periodo" },
  { key: "operationalSummary", label: "Resumo operacional" },
  { key: "statusStrip", label: "Faixa operacional" },
  { key: "attendantsReport", label: "Relatorio de atendentes" },
  { key: "queueSatisfaction", label: "Satisfacao por fila" },
  { key: "companiesReport", label: "Relatorio de empresas" },
] as const;

export type DashboardSection = (typeof dashboardSections)[number]["key"];

/** Which blocks are shown; whatever isn't exactly false is. */
export type SectionMap = Partial<Record<DashboardSection, boolean>>;

const storageKey = "tarvix.dashboard.sections.v1";
const everything = Object.fromEntries(dashboardSections.map(({ key }) => [key, true])) as SectionMap;

/** The choice belongs to the browser, whoever signs in there. */
export function loadDashboardSections(): SectionMap {
  try {
    return { ...everything, ...(JSON.parse(localStorage.getItem(storageKey) ?? "{}") as SectionMap) };
  } catch {
    return everything;
  }
}

export function toggleDashboardSection(sections: SectionMap, key: DashboardSection): SectionMap {
  const changed = { ...sections, [key]: sections[key] === false };
  try {
    localStorage.setItem(storageKey, JSON.stringify(changed));
  } catch {
    // Without storage the choice lasts as long as the page.
  }
  return changed;
}

export function resetDashboardSections(): SectionMap {
  try {
    localStorage.removeItem(storageKey);
  } catch {
    // Nothing was stored then.
  }
  return everything;
}
