import { shareTickets, type TicketsQuery } from "../tickets/ticketService";
import type { PanelKey } from "./workflow";
import type { WorkspacePlace } from "./workspacePlace";

/** How many conversations each panel holds; those that nobody has counted are absent. */
export type WorkspaceCounts = Partial<Record<PanelKey, number>>;

const panels: PanelKey[] = [
  "automatico",
  "aguardando",
  "em_atendimento",
  "finalizado",
  "erro",
  "todos_grupos",
];

/** Whose conversations are counted. */
export interface CountCriteria {
  mode: WorkspacePlace["mode"];
  showAll: boolean;
  queueIds: number[];
}

/** The status or stage by which the back end finds a panel's conversations. */
export function panelQuery(
  panel: PanelKey,
  mode: WorkspacePlace["mode"],
): Pick<TicketsQuery, "status" | "workflowStatus"> {
  if (panel === "automatico" || panel === "erro") return { workflowStatus: panel };
  if (panel === "todos_grupos") return { status: "all" };
  if (panel === "aguardando") return { status: "pending" };
  if (panel === "finalizado") return { status: "closed" };
  return { status: mode === "groups" ? "group" : "open" };
}

/** Groups are counted beside the customers' conversations, finished ones whoever attended them. */
const exceptions: Partial<Record<PanelKey, TicketsQuery>> = {
  todos_grupos: { isGroup: "true" },
  finalizado: { showAll: true },
};

async function countPanel(panel: PanelKey, criteria: CountCriteria, more: TicketsQuery = {}) {
  const { mode, showAll, queueIds } = criteria;
  const query: TicketsQuery = {
    pageNumber: 1,
    showAll,
    queueIds: JSON.stringify(queueIds),
    isGroup: String(mode === "groups"),
    ...panelQuery(panel, mode),
    ...exceptions[panel],
    ...more,
  };
  return (await shareTickets(query)).count;
}

/** How many conversations every panel holds; fails when one of them can't be counted. */
export async function readCounts(criteria: CountCriteria): Promise<WorkspaceCounts> {
  const counts = await Promise.all(panels.map((panel) => countPanel(panel, criteria)));
  return Object.fromEntries(panels.map((panel, index) => [panel, counts[index]]));
}

export const readUnreadCount = (panel: PanelKey, criteria: CountCriteria) =>
  countPanel(panel, criteria, { withUnreadMessages: "true" });
