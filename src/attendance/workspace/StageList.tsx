import { TicketsList } from "../tickets/TicketsList";
import { noTicketsFilter, useTicketsFilter } from "../tickets/ticketsFilterStore";
import { listFlags, showsWholeStage } from "./conversationTab";
import type { GroupChoice } from "./useGroupChoice";
import type { WorkspaceFilters } from "./useWorkspaceFilters";
import { groupsView, type PanelKey, workflowViewByKey } from "./workflow";
import { panelQuery } from "./workspaceCounts";
import type { WorkspacePlace } from "./workspacePlace";

const noGroups = {
  emptyTitle: "Nenhum grupo encontrado.",
  emptyMessage: "Os grupos aparecem após receberem mensagens ou após atualizar a lista das conexões.",
};
const noGroupChosen = {
  emptyTitle: "Selecione um grupo.",
  emptyMessage: "Escolha um grupo específico no filtro acima ou volte para Todos os grupos.",
};

function routeOf(panel: PanelKey, groups: boolean): string | undefined {
  if (panel === "todos_grupos" || panel === "erro") return undefined;
  // A group opened from a list of groups stays among the groups.
  return groups ? groupsView : workflowViewByKey[panel];
}

interface Props {
  panel: PanelKey;
  mode: WorkspacePlace["mode"];
  filters: WorkspaceFilters;
  groupChoice: GroupChoice;
  reloadKey: number;
  onCount: (panel: PanelKey, count: number) => void;
}

/** The conversations of one stage, as the agent's search and filters leave them. */
export function StageList({ panel, mode, filters, groupChoice, reloadKey, onCount }: Props) {
  const { search, showAll, queueIds, tab, supervisor } = filters;
  const groups = mode === "groups";
  const chosen = useTicketsFilter();
  // Among the groups there is no filter bar, and what can't be seen mustn't hide anything.
  const filter = groups ? noTicketsFilter : chosen;
  const { whatsappIds, dateFrom, dateTo } = filter;
  const specific = groups && groupChoice.scope === "specific";
  const unchosen = specific && !groupChoice.group;
  const flags = listFlags(panel, mode, tab, supervisor);
  // The number beside a stage counts all of it, so a list that shows less has no say in it.
  const narrowed = specific || search !== "" || whatsappIds.length > 0 || dateFrom !== "" || dateTo !== "";
  const whole = !narrowed && showsWholeStage(panel, flags, showAll);
  return (
    <TicketsList
      {...panelQuery(panel, mode)}
      {...flags}
      {...(groups && (unchosen ? noGroupChosen : noGroups))}
      workflowRoute={routeOf(panel, groups)}
      filter={filter}
      searchParam={specific ? groupChoice.group : search}
      showAll={showAll}
      selectedQueueIds={queueIds}
      isGroup={String(groups)}
      externalReloadKey={reloadKey}
      skip={unchosen}
      updateCount={whole ? (count) => onCount(panel, count) : undefined}
    />
  );
}
