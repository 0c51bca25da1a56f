/*
 * Renders the part of the block editor that sets a block's map coordinates, links it to other
 * blocks and appends a new one. Nodes and edges are read from the shared flow store, and edits go
 * back through its edit functions, so a change shows up here by way of the store and not through
 * local state. New blocks take another path: they go through the builder context, after which the
 * parent is told.
 */
import AddIcon from "@mui/icons-material/Add";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { Choice, NumberField } from "../../../core/kit/form/controls";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import type { FlowNode } from "../flow";
import { useFlow, useFlowEdits } from "../flowStore";
import { placeOf } from "../map/geometry";

const next = [
  ["message", "Mensagem"],
  ["action", "Ação"],
  ["question", "Pergunta"],
  ["condition", "Condição"],
  ["ai", "IA"],
  ["api", "API"],
  ["human", "Humano"],
  ["timer", "Inatividade"],
] as const;

interface Props {
  block: FlowNode;
  onAdded: () => void;
}

/** Where a block stands on the map, and what follows it. */
export function PathPart({ block, onAdded }: Props) {
  const { ai, aiMessage, addBlock } = useBuilder();
  const { patchBlock, addEdge, removeEdge } = useFlowEdits();
  // The empty fallback stays outside the selector. Made inside, it would be a new array at each
  // read, and the store hook, which compares results by identity, would take that for a change.
  const nodes = useFlow(({ flow }) => flow.nodes) ?? [];
  const edges = useFlow(({ flow }) => flow.edges) ?? [];
  const { id } = block;
  // patchBlock merges only the top level of a block, so a coordinate field has to send the whole
  // position: changing x from 80 to 100 at y 160 sends { x: 100, y: 160 }.
  const position = placeOf(block);
  // An empty label falls back to the id, as does a link whose block is no longer in the flow.
  const nameOf = (nodeId: string) => nodes.find((node) => node.id === nodeId)?.label || nodeId;
  // Links in both directions count, so removing an incoming one here also takes away the other
  // block's next step.
  const own = edges.filter(({ source, target }) => source === id || target === id);
  return (
    <>
      <div>
        <h3>Posição e próximos passos</h3>
        <p>
          Conecte este bloco ao próximo passo. Para mover no mapa, feche o editor e arraste pelo cabeçalho
          colorido.
        </p>
      </div>
      <div className={styles.grid}>
        <NumberField
          label="Posição X"
          value={position.x}
          onChange={(x) => patchBlock(id, { position: { ...position, x } })}
        />
        <NumberField
          label="Posição Y"
          value={position.y}
          onChange={(y) => patchBlock(id, { position: { ...position, y } })}
        />
        <Choice
          label="Conectar para"
          value=""
          options={nodes
            .filter((node) => node.id !== id)
            .map((node) => ({ value: node.id, label: node.label || node.id }))}
          onChange={(target) => addEdge(id, target)}
        />
      </div>
      <section>
        <h3>Conexões deste bloco</h3>
        {own.length === 0 && <p>Nenhuma conexão vinculada a este bloco.</p>}
        {own.map((edge) => (
          <div key={edge.id} className={styles.chips}>
            <span>
              {nameOf(edge.source)} → {nameOf(edge.target)}
            </span>
            <Tooltip title="Remover conexão">
              <IconButton size="small" aria-label="Remover conexão" onClick={() => removeEdge(edge.id)}>
                <DeleteIcon fontSize="small" />
              </IconButton>
            </Tooltip>
          </div>
        ))}
      </section>
      <section>
        <h3>Adicionar próximo bloco</h3>
        <div className={styles.chips}>
          {next.map(([type, label]) => {
            // Only the AI block depends on the integration. The span around the button keeps the
            // tooltip working, since a disabled button fires no pointer events.
            const off = type === "ai" && !ai.active;
            return (
              <Tooltip key={type} title={off ? aiMessage : ""}>
                <span>
                  <Button
                    size="small"
                    variant="outlined"
                    startIcon={<AddIcon />}
                    disabled={off}
                    onClick={() => {
                      addBlock(type);
                      onAdded();
                    }}
                  >
                    {label}
                  </Button>
                </span>
              </Tooltip>
            );
          })}
        </div>
      </section>
    </>
  );
}
