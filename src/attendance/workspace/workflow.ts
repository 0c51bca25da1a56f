import type { WorkflowKey } from "../tickets/ticket";

/** What the workspace can show: a stage of the conversations, or every WhatsApp group of the company. */
export type PanelKey = WorkflowKey | "todos_grupos";

/** The segment of the address under which each stage is shown. */
export const workflowViewByKey: Record<WorkflowKey, string> = {
  automatico: "automacao",
  aguardando: "aguardando",
  em_atendimento: "em-atendimento",
  finalizado: "finalizados",
  erro: "falhas",
};

export const workflowKeyByView: Partial<Record<string, WorkflowKey>> = Object.fromEntries(
  Object.entries(workflowViewByKey).map(([key, view]) => [view, key as WorkflowKey]),
);

/** The view of the WhatsApp groups; it stands beside the stages and has none of its own. */
export const groupsView = "grupos";

export function viewOfKey(key: PanelKey): string {
  return key === "todos_grupos" ? workflowViewByKey.em_atendimento : workflowViewByKey[key];
}

/** Addresses without a view, or with one that only other workspaces know, show what is being attended. */
export function keyOfView(view: string | undefined): WorkflowKey {
  const known = view !== undefined && Object.hasOwn(workflowKeyByView, view);
  return (known && workflowKeyByView[view]) || "em_atendimento";
}
