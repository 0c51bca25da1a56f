/*
 * Edits the action part of the selected block: which action it runs, the endpoint key and the
 * alternative menu phrases. Choosing an action goes through applyActionToBlock in the builder,
 * which also sets the block's label and type, while the text fields patch the block's data
 * directly. The fields show what the store holds, so there is no separate copy to save.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import { Choice, TypedText } from "../../../core/kit/form/controls";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import type { BlockData, FlowNode } from "../flow";
import { useFlowEdits } from "../flowStore";

/** No action: what belonged to one goes too. */
const noAction: BlockData = {
  action: "",
  endpointKey: "",
  capabilityId: undefined as unknown as string,
  requiresConfirmation: false,
};

/** What a block does. */
export function ActionPart({ block }: { block: FlowNode }) {
  const { actions, applyActionToBlock } = useBuilder();
  const { patchBlockData } = useFlowEdits();
  const { id, data = {} } = block;
  // Undefined when the block has no action or one that the catalogue doesn't know; the notice is
  // then left out. An action that has since become unavailable is still found, and its reason is
  // shown as a warning.
  const chosen = actions.find(({ value }) => value === data.action);
  // Phrases are split and joined at line breaks without trimming, so a line just begun survives
  // the round trip: "oi" and a break become ["oi", ""] and come back the same.
  return (
    <>
      <div>
        <h3>Ação executada pelo bloco</h3>
        <p>
          Vincule uma ação real do Tarvix, ERP ou atendimento humano. A disponibilidade continua respeitando a
          configuração da empresa.
        </p>
      </div>
      <Choice
        label="Ação"
        value={data.action ?? ""}
        options={[
          { value: "", label: "Nenhuma" },
          ...actions.map(({ value, label, available }) => ({
            value,
            label: available ? label : `${label} — indisponível`,
            disabled: !available,
          })),
        ]}
        onChange={(value) => {
          // The empty choice matches no option and so clears the action together with its
          // endpoint, capability and confirmation. Label, type and aliases stay as they are.
          const option = actions.find((one) => one.value === value);
          if (option) applyActionToBlock(option);
          else patchBlockData(id, noAction);
        }}
      />
      {chosen && (
        <Alert severity={chosen.available ? "success" : "warning"}>
          <AlertTitle>{chosen.label}</AlertTitle>
          {chosen.available ? chosen.description : chosen.unavailableReason}
          <br />
          Requisito: {chosen.needs || "configuração padrão"}
        </Alert>
      )}
      <TypedText
        label="Identificador do endpoint/API"
        value={data.endpointKey ?? ""}
        helperText="Use somente uma integração já cadastrada para esta empresa. Segredos não são exibidos aqui."
        onChange={(endpointKey) => patchBlockData(id, { endpointKey })}
      />
      {data.action && (
        <TypedText
          label="Frases alternativas do menu"
          multiline
          minRows={3}
          className={styles.wide}
          value={Array.isArray(data.aliases) ? data.aliases.join("\n") : ""}
          slotProps={{ htmlInput: { maxLength: 1000 } }}
          helperText="Uma frase por linha. Quando este bloco for uma opção do menu, estas frases também selecionam a mesma ação."
          onChange={(text) => patchBlockData(id, { aliases: text.split("\n") })}
        />
      )}
    </>
  );
}
