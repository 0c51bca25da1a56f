/*
 * Puts the toolbar for the flow's main fields above the library and the map. The fields write each
 * change straight to the store, where library and map read the same flow, so nothing is handed
 * down to them.
 */
import Chip from "@mui/material/Chip";
import Tooltip from "@mui/material/Tooltip";
import { Choice, TypedText } from "../../../core/kit/form/controls";
import { useBuilder } from "../BuilderContext";
import { flowSegments, isPublished, statusLabel } from "../flow";
import { useFlow, useFlowEdits } from "../flowStore";
import { ActionLibrary } from "./ActionLibrary";
import { FlowMapCanvas } from "./FlowMapCanvas";
import styles from "./MapBuilder.module.css";

/** The flow's name and kind, the library, and the map beside it. */
export function MapBuilder() {
  const { ai, aiMessage } = useBuilder();
  const { patchFlow, patchSettings } = useFlowEdits();
  const flow = useFlow((state) => state.flow);
  // Matters only while the AI is inactive: a configuration error turns the chip red, any other
  // status leaves it grey.
  const aiColor = ai.status === "configuration_error" ? "error" : "default";
  // Name and description are fields of the flow itself, while the segment belongs to its settings
  // and so takes another edit. An unset segment is shown as "general" without being written.
  return (
    <>
      <div className={styles.toolbar}>
        <TypedText label="Nome do fluxo" value={flow.name} onChange={(name) => patchFlow({ name })} />
        <TypedText
          label="Descricao"
          value={flow.description ?? ""}
          onChange={(description) => patchFlow({ description })}
        />
        <Choice
          label="Segmento"
          value={flow.settings?.segment || "general"}
          options={flowSegments}
          onChange={(segment) => patchSettings({ segment })}
        />
        <Chip size="small" color={isPublished(flow) ? "primary" : "default"} label={statusLabel(flow)} />
        <Tooltip title={aiMessage}>
          <Chip
            size="small"
            color={ai.active ? "primary" : aiColor}
            label={ai.active ? "IA ativa" : "IA inativa"}
          />
        </Tooltip>
      </div>
      <div className={styles.columns}>
        <ActionLibrary />
        <FlowMapCanvas />
      </div>
    </>
  );
}
