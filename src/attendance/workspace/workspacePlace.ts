import { paths } from "../../core/routes/paths";
import { groupsView, keyOfView, type PanelKey, viewOfKey } from "./workflow";

/** Where the agent is: among the conversations with customers or among the WhatsApp groups, and at which stage. */
export interface WorkspacePlace {
  mode: "contacts" | "groups";
  key: PanelKey;
}

export const startingPlace: WorkspacePlace = { mode: "contacts", key: "em_atendimento" };
export const groupsPlace: WorkspacePlace = { mode: "groups", key: "todos_grupos" };

/**
 * The place that an address stands for. The addresses under "/tickets" name none, so the workspace stays
 * where it is; all stages of the groups share one address.
 */
export function placeOf(pathname: string, view: string | undefined, held: WorkspacePlace): WorkspacePlace {
  if (!pathname.startsWith(paths.attendance)) return held;
  if (view === groupsView) return held.mode === "groups" ? held : groupsPlace;
  const key = keyOfView(view);
  return held.mode === "contacts" && held.key === key ? held : { mode: "contacts", key };
}

/** The address of a place, with or without a conversation open in it. */
export function addressOf({ mode, key }: WorkspacePlace, ticket?: string): string {
  return paths.attendanceView(mode === "groups" ? groupsView : viewOfKey(key), ticket);
}

const groupSubtitles: Partial<Record<PanelKey, string>> = {
  todos_grupos: "todos os grupos da empresa",
  automatico: "grupos do WhatsApp em fluxo automático",
  aguardando: "grupos aguardando atendimento humano",
  em_atendimento: "grupos em atendimento",
};

const subtitles: Partial<Record<PanelKey, string>> = {
  automatico: "em automação / IA",
  aguardando: "aguardando atendimento",
  em_atendimento: "em atendimento",
};

export function headingOf({ mode, key }: WorkspacePlace): { title: string; subtitle: string } {
  if (mode === "groups") return { title: "Grupos do WhatsApp", subtitle: groupSubtitles[key] ?? "" };
  if (key === "erro") {
    return { title: "Falhas / Erros", subtitle: "automação e integrações que precisam de atenção" };
  }
  return { title: "Conversas", subtitle: subtitles[key] ?? "" };
}
