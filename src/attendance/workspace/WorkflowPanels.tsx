import { TicketsList } from "../tickets/TicketsList";
import { useTicketsFilter } from "../tickets/ticketsFilterStore";
import { listFlags, showsWholeStage } from "./conversationTabs";
import type { GroupChoice } from "./useGroupChoice";
import type { WorkspaceFilters } from "./useWorkspaceFilters";
import { WorkflowPanel } from "./WorkflowPanel";
import styles from "./WorkflowPanels.module.css";
import { groupsView, type PanelKey, workflowViewByKey } from "./workflow";
import { panelQuery, type WorkspaceCounts } from "./workspaceCounts";
import type { WorkspacePlace } from "./workspacePlace";

/** From left to right, as the board shows its columns. */
const panels = ["todos_grupos", "automatico", "aguardando", "em_atendimento", "erro"] as const;

const columnTitles: Partial<Record<PanelKey, string>> = {
  automatico: "Automação",
  aguardando: "Aguardando",
  em_atendimento: "Em atendimento",
};

const noGroups = {
  emptyTitle: "Nenhum grupo encontrado.",
  emptyMessage: "Os grupos aparecem após receberem mensagens ou após atualizar a lista das conexões.",
};
const noGroupChosen = {
  emptyTitle: "Selecione um grupo.",
  emptyMessage: "Escolha um grupo específico no filtro acima ou volte para Todos os grupos.",
};

interface Props {
  place: WorkspacePlace;
  board: boolean;
  filters: WorkspaceFilters;
  groupChoice: GroupChoice;
  reloadKey: number;
  counts: WorkspaceCounts;
  onCount: (panel: PanelKey, count: number) => void;
}

/** The lists of all stages. Each is made when it is first shown, and stays until the mode changes. */
export function WorkflowPanels({ place, board, filters, groupChoice, reloadKey, counts, onCount }: Props) {
  const { mode, key } = place;
  const { search, showAll, queueIds, tab, supervisor } = filters;
  const { whatsappIds, dateFrom, dateTo } = useTicketsFilter();
  const groups = mode === "groups";
  const specific = groups && groupChoice.scope === "specific";
  const unchosen = specific && !groupChoice.group;
  const narrowed = search !== "" || whatsappIds.length > 0 || dateFrom !== "" || dateTo !== "";

  const routeOf = (panel: (typeof panels)[number]) => {
    if (panel === "todos_grupos" || panel === "erro") return undefined;
    // A group opened from a list of groups stays among the groups.
    return groups ? groupsView : workflowViewByKey[panel];
  };

  return (
    <div className={`${styles.panels} ${board ? styles.board : ""}`}>
      {panels.map((panel) => {
        const flags = listFlags(panel, mode, tab, supervisor);
        // The number beside a stage counts all of it, so a list that shows less has no say in it.
        const whole = !specific && !narrowed && showsWholeStage(panel, flags, showAll);
        const title = columnTitles[panel];
        return (
          <WorkflowPanel
            key={`${panel}-${mode}`}
            name={panel}
            value={key}
            boardVisible={board && title !== undefined}
            title={board && title ? `${title} (${counts[panel]})` : title}
          >
            <TicketsList
              {...panelQuery(panel, mode)}
              {...flags}
              {...(groups && (unchosen ? noGroupChosen : noGroups))}
              workflowRoute={routeOf(panel)}
              searchParam={specific ? groupChoice.group : search}
              showAll={showAll}
              selectedQueueIds={queueIds}
              isGroup={String(groups)}
              externalReloadKey={reloadKey}
              skip={unchosen}
              updateCount={whole ? (count) => onCount(panel, count) : undefined}
            />
          </WorkflowPanel>
        );
      })}
    </div>
  );
}
