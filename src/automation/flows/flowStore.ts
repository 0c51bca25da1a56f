import { createContext, useContext, useEffect, useState } from "react";
import { createStore, type StoreApi, useStore } from "zustand";
import { keepPageWhile } from "../../core/browser/reloadGuard";
import { baselineOf } from "../../core/data/onTop";
import { sessionStore } from "../../core/session/sessionStore";
import {
  type AutomationFlow,
  type BlockData,
  blockLook,
  edgesOf,
  type FlowNode,
  type FlowSettings,
  mayBeLive,
  newBlockData,
  newFlowDocument,
  nodesOf,
  wholeFlow,
} from "./flow";
import { createFlowOnce } from "./flowService";
import { mergeFlows, servesSame } from "./mergeFlows";
import { guardsToSettings, normalizeRuntimeGuards, type RuntimeGuards } from "./runtimeGuards";

/*
 * The flow that is being edited, one for the whole page.
 *
 * A panel reads what it shows with `useFlow((state) => …)`, and so is drawn again only when that changes. It changes
 * the flow through `useFlowEdits()`: `patchFlow` for the flow's own fields, `patchSettings` for settings, `patchBlock`
 * and `patchBlockData` for a block. Each applies to what is there at that moment, so nothing that somebody else changed
 * meanwhile is lost. Nothing reaches the back end before the draft is saved.
 *
 * `useFlowStore().getState()` belongs into handlers: the compiler keeps what was read while drawing.
 */
export interface FlowState {
  flow: AutomationFlow;
  /** The flow as the back end had it last, or as a new one began. */
  base: AutomationFlow;
  /** Something was chosen already; what loads later doesn't take its place. */
  chosen: boolean;
  /** Counts the flows that were opened: what was begun with one has no place in the next. */
  opened: number;
  selectedId: string | undefined;
  company: RuntimeGuards;
  /** The flows of which its author knows that they answer customers: a list that is read again by itself tells nobody. */
  live: AutomationFlow["id"][];
  /** Makes the record of what is edited now. */
  create: ReturnType<typeof createFlowOnce>;
  /** What the latest save has sent, until its answer is there. */
  unheard?: AutomationFlow | undefined;
  /** Its author went to another page, and came back to unsaved work. */
  returned: boolean;
}

/** What is done with the flow. It stays the same object as long as the page is open. */
interface FlowEdits {
  setCompany: (guards: RuntimeGuards) => void;
  /** Its author has seen these flows, or made them what they are. */
  know: (flows: AutomationFlow[]) => void;
  /** Edits another flow; what wasn't saved of the former one is gone. */
  openFlow: (flow: AutomationFlow) => void;
  startNew: () => void;
  /** What was saved: it comes in wherever nothing was changed since `since`. */
  adopt: (record: AutomationFlow, since?: AutomationFlow) => void;
  /** The record as it is by now. What would mix into unsaved work waits for the save, which says so. */
  readAgain: (record: AutomationFlow) => void;

  select: (id: string | undefined) => void;
  /** A change that depends on the flow is a function of it. */
  patchFlow: (patch: Partial<AutomationFlow> | ((flow: AutomationFlow) => Partial<AutomationFlow>)) => void;
  patchSettings: (patch: FlowSettings) => void;
  patchBlock: (id: string, patch: Partial<FlowNode>) => void;
  patchBlockData: (id: string, patch: BlockData) => void;
  /** Adds a block after the selected one, and selects it. */
  addBlock: (type: string, preset?: { label?: string; data?: BlockData }) => string;
  removeBlock: (id: string) => void;
  addEdge: (source: string, target: string) => void;
  removeEdge: (id: string) => void;
}

type FlowStore = StoreApi<FlowState> & { edits: FlowEdits };

export const isChanged = ({ flow, base }: Pick<FlowState, "flow" | "base">): boolean =>
  [...new Set([...Object.keys(flow), ...Object.keys(base)])].some((key) => flow[key] !== base[key]);

/** What the edits of now began with: also what a save without an answer has left in the record is one's own. */
export const begunWith = ({ base, unheard }: FlowState, now: AutomationFlow): AutomationFlow =>
  unheard ? baselineOf(base, unheard, now) : base;

export function createFlowStore(): FlowStore {
  const first = newFlowDocument();
  const store = createStore<FlowState>()(() => ({
    flow: first,
    base: first,
    chosen: false,
    opened: 0,
    selectedId: "start",
    company: normalizeRuntimeGuards(null),
    live: [],
    create: createFlowOnce(),
    returned: false,
  }));
  const { setState: set, getState: get } = store;
  const change = (next: (flow: AutomationFlow) => AutomationFlow) =>
    set((state) => ({ flow: next(state.flow) }));
  const changeBlock = (id: string, next: (node: FlowNode) => FlowNode) =>
    change((flow) => ({
      ...flow,
      nodes: nodesOf(flow).map((node) => (node.id === id ? next(node) : node)),
    }));
  const edit = (record: AutomationFlow) => {
    const flow = wholeFlow(record);
    set(({ opened }) => ({
      flow,
      base: flow,
      chosen: true,
      opened: opened + 1,
      selectedId: nodesOf(flow)[0]?.id,
      create: createFlowOnce(),
      unheard: undefined,
      returned: false,
    }));
  };

  const edits: FlowEdits = {
    setCompany: (company) => set({ company }),
    know: (flows) => set(({ live }) => ({ live: [...live, ...flows.filter(mayBeLive).map(({ id }) => id)] })),
    openFlow: edit,
    startNew: () => edit(newFlowDocument(guardsToSettings(get().company))),
    adopt: (record, since) =>
      set((state) => {
        const whole = wholeFlow(record);
        const flow = mergeFlows(since ?? state.base, state.flow, whole);
        const returned = state.returned && isChanged({ flow, base: whole });
        return { flow, base: whole, chosen: true, returned };
      }),
    readAgain: (record) => {
      const state = get();
      const began = begunWith(state, record);
      const now = { ...state.base, ...record };
      const isSeen = servesSame(state.flow, mergeFlows(began, state.flow, now), state.company);
      if (isSeen || !isChanged(state)) edits.adopt(now, began);
    },

    select: (selectedId) => set({ selectedId }),
    patchFlow: (patch) =>
      change((flow) => ({ ...flow, ...(typeof patch === "function" ? patch(flow) : patch) })),
    patchSettings: (patch) => change((flow) => ({ ...flow, settings: { ...flow.settings, ...patch } })),
    patchBlock: (id, patch) => changeBlock(id, (node) => ({ ...node, ...patch })),
    patchBlockData: (id, patch) => changeBlock(id, (node) => ({ ...node, data: { ...node.data, ...patch } })),

    addBlock: (type, preset = {}) => {
      const { flow, selectedId } = get();
      const nodes = nodesOf(flow);
      let moment = Date.now();
      while (nodes.some(({ id }) => id === `node_${moment}`)) moment++;
      const id = `node_${moment}`;
      const node: FlowNode = {
        id,
        type,
        label: preset.label ?? (blockLook(type).label || "Novo Bloco"),
        position: { x: 120 + 250 * (nodes.length % 4), y: 140 + 150 * Math.floor(nodes.length / 4) },
        data: { ...newBlockData(type, flow.settings), ...preset.data },
      };
      const isThere = nodes.some((one) => one.id === selectedId);
      const link = isThere &&
        selectedId && { id: `e-${selectedId}-${id}`, source: selectedId, target: id, label: "" };
      change((now) => ({
        ...now,
        nodes: [...nodesOf(now), node],
        edges: link ? [...edgesOf(now), link] : edgesOf(now),
      }));
      set({ selectedId: id });
      return id;
    },
    removeBlock: (id) => {
      const [begin] = nodesOf(get().flow);
      change((flow) => ({
        ...flow,
        nodes: nodesOf(flow).filter((node) => node.id !== id),
        edges: edgesOf(flow).filter(({ source, target }) => source !== id && target !== id),
      }));
      set({ selectedId: begin?.id === id ? undefined : begin?.id });
    },
    addEdge: (source, target) =>
      change((flow) => {
        const edges = edgesOf(flow);
        const known = edges.some((edge) => edge.source === source && edge.target === target);
        if (!target || source === target || known) return flow;
        return { ...flow, edges: [...edges, { id: `e-${source}-${target}`, source, target, label: "" }] };
      }),
    removeEdge: (id) =>
      change((flow) => ({ ...flow, edges: edgesOf(flow).filter((edge) => edge.id !== id) })),
  };
  return { ...store, edits };
}

/** The flow of whoever went to another screen; a save may still be under way there. */
let left: { store: FlowStore; author: number | undefined } | undefined;
const leftWork = () =>
  left && left.author === sessionStore.getState().user.id && isChanged(left.store.getState())
    ? left.store
    : undefined;
keepPageWhile(() => leftWork() !== undefined);

/** The store of the flow builder. Whoever comes back finds the flow as they left it, with what they hadn't saved. */
export function useBuilderStore(): FlowStore {
  const [store] = useState(() => leftWork() ?? createFlowStore());
  useEffect(() => {
    left = undefined;
    const author = sessionStore.getState().user.id;
    return () => {
      store.setState({ returned: isChanged(store.getState()) });
      left = { store, author };
    };
  }, [store]);
  return store;
}

export const FlowStoreContext = createContext<FlowStore | null>(null);

export function useFlowStore(): FlowStore {
  const store = useContext(FlowStoreContext);
  if (!store) throw new Error("Only the flow builder has a flow to edit.");
  return store;
}

export const useFlowEdits = (): FlowEdits => useFlowStore().edits;

export const useFlow = <T>(select: (state: FlowState) => T): T => useStore(useFlowStore(), select);

/** The selected block, while the flow has it. */
export const selectedBlock = ({ flow, selectedId }: FlowState): FlowNode | undefined =>
  nodesOf(flow).find(({ id }) => id === selectedId);
