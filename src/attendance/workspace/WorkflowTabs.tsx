/*
 * Draws one toggle button for each of three working stages, with the stage's label and its count.
 * Which one is pressed follows from place, not from the last click: a click only reports the key
 * through onChoose, and the parent has to pass a new place for the pressed button to change.
 */
import WaitingIcon from "@mui/icons-material/HourglassEmptyOutlined";
import OpenIcon from "@mui/icons-material/QuestionAnswerOutlined";
import AutomationIcon from "@mui/icons-material/SmartToyOutlined";
import { known } from "../../core/format/known";
import styles from "./WorkflowTabs.module.css";
import type { PanelKey } from "./workflow";
import type { WorkspaceCounts } from "./workspaceCounts";
import type { WorkspacePlace } from "./workspacePlace";

/**
 * The order here is the order on screen. With "as const" the keys stay literal, so they can index
 * counts and be passed on as a PanelKey.
 */
const tabs = [
  { key: "em_atendimento", label: "Em atendimento", tooltip: "Em atendimento", Icon: OpenIcon },
  { key: "aguardando", label: "Aguardando", tooltip: "Aguardando", Icon: WaitingIcon },
  { key: "automatico", label: "Automação", tooltip: "IA", Icon: AutomationIcon },
] as const;

interface Props {
  place: WorkspacePlace;
  counts: WorkspaceCounts;
  withIcons?: boolean;
  onChoose: (key: PanelKey) => void;
}

/** The stages of the work, each with how many conversations it holds. */
export function WorkflowTabs({ place, counts, withIcons = false, onChoose }: Props) {
  return (
    <div className={`${styles.tabs} ${withIcons ? styles.withIcons : ""}`} role="group" aria-label="Etapas">
      {tabs.map(({ key, label, tooltip, Icon }) => {
        // No button is pressed among the groups, nor in contacts mode when the key is another
        // panel such as "erro" or "finalizado".
        const active = place.mode === "contacts" && place.key === key;
        return (
          <button
            key={key}
            type="button"
            title={tooltip}
            aria-pressed={active}
            className={styles.tab}
            onClick={() => onChoose(key)}
          >
            {withIcons && <Icon fontSize="small" />}
            <span className={styles.label}>{label}</span>
            <span className={styles.count}>{known(counts[key])}</span>
          </button>
        );
      })}
    </div>
  );
}
