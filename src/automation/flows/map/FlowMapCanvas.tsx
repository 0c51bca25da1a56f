/*
 * Draws the flow as blocks laid over an SVG with their links, and lets the user drag, open and add
 * blocks. Blocks and links take their places from the nodes in the store and count from the upper
 * left corner of the same area, which is why they fit together. Dragging keeps no position of its
 * own: each pointer move writes the block's new place to the store, and the drawing follows from
 * there. The header's edit and connect buttons work on the selected block.
 */
import DragIcon from "@mui/icons-material/DragIndicator";
import Button from "@mui/material/Button";
import { memo, type PointerEvent, useRef } from "react";
import { actionCatalog } from "../actionCatalog";
import { useBuilder } from "../BuilderContext";
import { blockLook, type FlowEdge, type FlowNode } from "../flow";
import { selectedBlock, useFlow, useFlowStore } from "../flowStore";
import styles from "./FlowMapCanvas.module.css";
import { areaOf, limitPlace, linkOf, type Point, placeOf } from "./geometry";

/**
 * Gives undefined for a missing list as well as for an unknown id, and the callers rely on that.
 */
const nodeOf = (nodes: FlowNode[] | undefined, id: string) => nodes?.find((node) => node.id === id);

/** A link follows only its own two blocks. */
const Link = memo(function Link({ edge }: { edge: FlowEdge }) {
  const source = useFlow(({ flow }) => nodeOf(flow.nodes, edge.source));
  const target = useFlow(({ flow }) => nodeOf(flow.nodes, edge.target));
  // A link that has lost one of its blocks draws nothing.
  if (!source || !target) return null;
  // With the source at (120, 60) and the target at (400, 60), the curve runs from (340, 104) to
  // (400, 104). Half the distance would bend it by 30, so the minimum of 40 applies, and the label
  // stands at (370, 96).
  const { path, label } = linkOf(placeOf(source), placeOf(target));
  return (
    <>
      <path d={path} markerEnd="url(#flow-arrow)" />
      {edge.label && (
        <text x={label.x} y={label.y}>
          {edge.label}
        </text>
      )}
    </>
  );
});

/**
 * The first that applies wins: message, action, endpoint, then the hint to configure the block. An
 * action of "" is a choice of none and has to be tested before the `||` chain, which would treat
 * it as missing. An action that the catalogue doesn't know is shown by its raw value.
 */
function summaryOf({ message, action, endpointKey }: NonNullable<FlowNode["data"]>): string {
  if (message) return message;
  if (action === "") return "Nenhuma";
  const known = actionCatalog.find(({ value }) => value === action);
  return known?.label || action || endpointKey || "Configure este bloco";
}

interface BlockProps {
  node: FlowNode;
  selected: boolean;
  onOpen: (id: string) => void;
  onGrab: (id: string, event: PointerEvent<HTMLElement>) => void;
}

/**
 * Only the head starts a drag and only the body opens the block, so moving a block doesn't open it
 * as well.
 */
const Block = memo(function Block({ node, selected, onOpen, onGrab }: BlockProps) {
  const { id, type, label, data = {} } = node;
  const { x, y } = placeOf(node);
  const look = blockLook(type);
  return (
    <div className={styles.block} data-selected={selected} style={{ transform: `translate(${x}px, ${y}px)` }}>
      {/* Beside the pointer, the block's editor moves it. */}
      <div
        className={styles.head}
        title="Arraste para mover o bloco"
        style={{ background: `color-mix(in srgb, ${look.color} 72%, black)` }}
        onPointerDown={(event) => onGrab(id, event)}
      >
        <span>{look.label}</span>
        <DragIcon fontSize="small" />
      </div>
      <button type="button" className={styles.body} onClick={() => onOpen(id)}>
        <strong>{label || id}</strong>
        <span>{summaryOf(data)}</span>
      </button>
    </div>
  );
});

/** The flow as a map: blocks to be dragged and opened, and the links between them. */
export function FlowMapCanvas() {
  const { openBlock, addBlock } = useBuilder();
  // The pointer handlers need the store itself, to read the flow as it is during a drag and not as
  // it was when they were created.
  const store = useFlowStore();
  const nodes = useFlow(({ flow }) => flow.nodes) ?? [];
  const edges = useFlow(({ flow }) => flow.edges) ?? [];
  const selected = useFlow(selectedBlock);
  const box = useRef<HTMLDivElement>(null);
  // A block at x 2000 makes the area 2500 wide. Without blocks far out it stays at 2200 × 1000.
  const area = areaOf(nodes);

  // The box is measured at each call, so the point stays right when the map is scrolled during a
  // drag. `box.current` is set by then, because only handlers of blocks inside the box call this.
  const pointIn = ({ clientX, clientY }: { clientX: number; clientY: number }): Point => {
    const { left, top } = box.current!.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };
  const grab = (id: string, event: PointerEvent<HTMLElement>) => {
    // Other mouse buttons neither select nor drag.
    if (event.button !== 0) return;
    const { select, patchBlock } = store.edits;
    select(id);
    const node = nodeOf(store.getState().flow.nodes, id);
    if (!node) return;
    const head = event.currentTarget;
    // With the pointer captured, moves reach the head even when the pointer gets ahead of the
    // block.
    head.setPointerCapture(event.pointerId);
    // The block stays under the pointer where it was taken.
    const at = pointIn(event);
    const from = placeOf(node);
    // A block at (100, 80) taken at (130, 90) is held at (30, 10), so a pointer at (200, 150) puts
    // it at (170, 140).
    const held = { x: at.x - from.x, y: at.y - from.y };
    const move = (next: globalThis.PointerEvent) => {
      const point = pointIn(next);
      // Worked out for each move, since the area grows with the block: at x 1900 it is 2400 wide
      // and lets the block go on to 2150.
      const limits = areaOf(store.getState().flow.nodes ?? []);
      patchBlock(id, { position: limitPlace({ x: point.x - held.x, y: point.y - held.y }, limits) });
    };
    // Capture ends on release and also when the browser cancels the pointer, so this one event
    // covers both. A `move` left behind would go on placing the block by an old hold at the next
    // drag.
    const release = () => {
      head.removeEventListener("pointermove", move);
      head.removeEventListener("lostpointercapture", release);
    };
    head.addEventListener("pointermove", move);
    head.addEventListener("lostpointercapture", release);
  };

  // `openBlock()` without an id is for the selected block, hence the disabled buttons. The arrow's
  // reference point (9, 3) is its tip, so it touches the target's edge exactly where the curve
  // ends.
  return (
    <section className={styles.canvas} aria-label="Mapa visual do atendimento">
      <header>
        <div>
          <h2>Mapa visual do atendimento</h2>
          <small>Arraste os blocos e conecte o caminho que o cliente deve seguir.</small>
        </div>
        <Button size="small" onClick={() => addBlock("message")}>
          + Mensagem
        </Button>
        <Button size="small" onClick={() => addBlock("question")}>
          + Pergunta
        </Button>
        <Button size="small" variant="outlined" disabled={!selected} onClick={() => openBlock()}>
          Editar bloco
        </Button>
        <Button
          size="small"
          variant="outlined"
          disabled={!selected}
          onClick={() => openBlock(undefined, "path")}
        >
          Conectar
        </Button>
      </header>
      <div className={styles.scroll}>
        <div ref={box} className={styles.area} style={area}>
          <svg width={area.width} height={area.height} aria-hidden>
            <defs>
              <marker
                id="flow-arrow"
                markerWidth="9"
                markerHeight="6"
                refX="9"
                refY="3"
                orient="auto"
                markerUnits="userSpaceOnUse"
              >
                <path d="M 0 0 L 9 3 L 0 6 z" />
              </marker>
            </defs>
            {edges.map((edge) => (
              <Link key={edge.id} edge={edge} />
            ))}
          </svg>
          {nodes.map((node) => (
            <Block
              key={node.id}
              node={node}
              selected={node.id === selected?.id}
              onOpen={openBlock}
              onGrab={grab}
            />
          ))}
        </div>
      </div>
      <p className={styles.tip}>
        <strong>Dica rápida</strong> O fluxo ideal começa com saudação, pergunta o dado necessário, consulta
        uma ação real e só transfere para humano quando o bot não conseguir resolver.
      </p>
    </section>
  );
}
