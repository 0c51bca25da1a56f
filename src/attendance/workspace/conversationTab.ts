import type { PanelKey } from "./workflow";
import type { WorkspacePlace } from "./workspacePlace";

export type ConversationTab = "all" | "unread" | "mine" | "favorites";

const labels: Record<ConversationTab, string> = {
  all: "Todos",
  unread: "Não lidos",
  mine: "Meus",
  favorites: "Favoritas",
};

const tabsOfSupervisor: ConversationTab[] = ["all", "unread", "mine", "favorites"];
const tabsOfAgent: ConversationTab[] = ["mine", "unread", "favorites"];

/** The stages in which an agent's list holds only what is the agent's own. */
const ownStages: PanelKey[] = ["em_atendimento", "erro"];

/** On the board an agent's tabs filter the one column of the agent's own, whatever stage the address names. */
export const filteredPlace = (place: WorkspacePlace, board: boolean, supervisor: boolean): WorkspacePlace =>
  board && !supervisor ? { ...place, key: "em_atendimento" } : place;

/** The tabs above the lists; none where they would change nothing. */
export function conversationTabs({ mode, key }: WorkspacePlace, supervisor: boolean) {
  if (mode === "groups" || !(supervisor || ownStages.includes(key))) return [];
  return (supervisor ? tabsOfSupervisor : tabsOfAgent).map((value) => ({ value, label: labels[value] }));
}

/** Only a supervisor can look at everybody's conversations at once. */
export const tabFor = (chosen: ConversationTab, supervisor: boolean): ConversationTab =>
  !supervisor && chosen === "all" ? "mine" : chosen;

interface ListFlags {
  onlyUnread: boolean;
  assignedToMe: boolean;
  onlyFavorites: boolean;
}

const everything: ListFlags = { onlyUnread: false, assignedToMe: false, onlyFavorites: false };

/** What a tab leaves of one panel's list. Waiting and automated work is everybody's, so agents see all of it. */
export function listFlags(
  panel: PanelKey,
  mode: WorkspacePlace["mode"],
  tab: ConversationTab,
  supervisor: boolean,
): ListFlags {
  if (mode === "groups" || !(supervisor || ownStages.includes(panel))) return everything;
  return {
    onlyUnread: tab === "unread",
    assignedToMe: !supervisor || tab === "mine",
    onlyFavorites: tab === "favorites",
  };
}

/** Whether the list holds all that the number beside its stage counts. */
export function showsWholeStage(panel: PanelKey, flags: ListFlags, showAll: boolean): boolean {
  if (flags.onlyUnread || flags.onlyFavorites) return false;
  // Without everybody's conversations only the agent's own count as attended.
  return !flags.assignedToMe || (panel === "em_atendimento" && !showAll);
}
