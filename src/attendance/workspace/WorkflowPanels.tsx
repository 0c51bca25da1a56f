import { memo } from "react";
import { known } from "../../core/format/known";
import { StageList } from "./StageList";
import type { GroupChoice } from "./useGroupChoice";
import type { WorkspaceFilters } from "./useWorkspaceFilters";
import { WorkflowPanel } from "./WorkflowPanel";
import styles from "./WorkflowPanels.module.css";
import type { PanelKey } from "./workflow";
import type { WorkspaceCounts } from "./workspaceCounts";
import type { WorkspacePlace } from "./workspacePlace";

/** From left to right, as the board shows its columns. */
const panels = ["todos_grupos", "automatico", "aguardando", "em_atendimento", "erro"] as const;

const columnTitles: Partial<Record<PanelKey, string>> = {
  automatico: "Automação",
  aguardando: "Aguardando",
  em_atendimento: "Em atendimento",
};

/** The numbers change all day long; the lists below them must not be drawn again for that. */
const SteadyStageList = memo(StageList);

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
export function WorkflowPanels({ place, board, counts, ...list }: Props) {
  const { mode, key } = place;
  return (
    <div className={`${styles.panels} ${board ? styles.board : ""}`}>
      {panels.map((panel) => {
        const title = columnTitles[panel];
        return (
          <WorkflowPanel
            key={`${panel}-${mode}`}
            name={panel}
            value={key}
            boardVisible={board && title !== undefined}
            title={board && title ? `${title} (${known(counts[panel])})` : title}
          >
            <SteadyStageList panel={panel} mode={mode} {...list} />
          </WorkflowPanel>
        );
      })}
    </div>
  );
}
