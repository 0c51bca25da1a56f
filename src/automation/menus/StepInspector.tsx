/*
 * Shows what an action or human step does, and edits the team and the typed phrases kept in its
 * data. No value is held locally: each edit goes to patchBlockData under the step's id, and the
 * fields show what the step then carries. The action's entry in the builder's list decides the
 * badge, the warning and the team label, while the action itself decides which extra panel
 * follows.
 */
import Alert from "@mui/material/Alert";
import { TypedText } from "../../core/kit/form/controls";
import { RecordSelect } from "../../core/kit/form/RecordSelect";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { useBuilder } from "../flows/BuilderContext";
import type { FlowNode } from "../flows/flow";
import { useFlowEdits } from "../flows/flowStore";
import { ConnectionDiagnosisPanel } from "../flows/panels/ConnectionDiagnosisPanel";
import { TrustUnlockPanel } from "../flows/panels/TrustUnlockPanel";
import { connectionActions, limits } from "./menuTree";

/** A step that does something, or hands over to a person. */
export function StepInspector({ step }: { step: FlowNode }) {
  const { actions, data: company } = useBuilder();
  // Phrases are joined by line breaks for the field and split again on each change, so a cleared
  // field stores [""] and not an empty list.
  const { patchBlockData } = useFlowEdits();
  const { id, type, data = {} } = step;
  const { action } = data;
  // Undefined when no listed action has this value; the heading then falls back to the human text,
  // and after that to the raw action.
  const entry = actions.find(({ value }) => value === action);
  const human = type === "human" ? "Transferir para humano" : "";
  return (
    <>
      <p>
        O que acontece: <strong>{entry?.label || human || action || "Nenhuma ação"}</strong>{" "}
        {entry?.capabilityId && !company.contract.unread && (
          <StatusBadge tone={entry.available ? "success" : "warning"}>
            {entry.available ? "Disponível no ERP" : "Indisponível no ERP"}
          </StatusBadge>
        )}
      </p>
      {entry?.capabilityId && !entry.available && (
        <Alert severity="warning">
          {entry.unavailableReason}
          {!company.contract.unread &&
            " O fluxo não pode ser publicado com esta ação até a integração ser configurada."}
        </Alert>
      )}
      <RecordSelect
        label={entry?.capabilityId ? "Equipe se o ERP não resolver" : "Equipe responsável"}
        emptyText="Usar encaminhamento do fluxo"
        value={data.queueId}
        records={company.queues}
        onChange={(queueId) => patchBlockData(id, { queueId: queueId ?? (undefined as unknown as null) })}
      />
      <TypedText
        label="Frases que o cliente pode digitar (uma por linha)"
        multiline
        minRows={3}
        value={(data.aliases ?? []).join("\n")}
        slotProps={{ htmlInput: { maxLength: limits.aliases } }}
        onChange={(text) => patchBlockData(id, { aliases: text.split("\n") })}
      />
      {connectionActions.includes(action ?? "") && <ConnectionDiagnosisPanel technical={step} />}
      {action === "liberacao_confianca" && <TrustUnlockPanel />}
    </>
  );
}
