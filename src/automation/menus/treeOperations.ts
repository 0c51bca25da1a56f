/*
 * Edits the menus of an automation flow, where an option names its next step both by its own
 * target id and by an edge of the graph. The operations build new nodes and edges instead of
 * changing the flow they are given, and most answer with a patch for the caller to apply. Those
 * that add, move, retarget or remove an option first pin the targets, because an option's place
 * may decide where it leads and that place is about to change. Moving, removing and installing the
 * unlock option then renumber digits and edge labels together, and removal ends by pruning steps
 * that lost their last reference.
 */
import {
  type AutomationFlow,
  type BlockData,
  edgesOf,
  type FlowEdge,
  type FlowNode,
  type FlowSettings,
  type MenuOption,
  menusOf,
  nodesOf,
} from "../flows/flow";
import { ownDiagnosis, ownTrustUnlock } from "../flows/panels/ispRules";
import { isMenuNode, limits, newGraphId, optionEdgeLabel, resolveOptionTarget } from "./menuTree";

/** What somebody chose that an option does. */
export type ActionPick =
  | { kind: "submenu"; label: string; message: string }
  | {
      kind: "action";
      action: string;
      capabilityId?: string;
      requiresConfirmation?: boolean;
      requiresIdentification?: boolean;
      label: string;
      queueId?: number;
      aliases: string[];
    };

/**
 * Settings are present when an operation has to change them; without the key, the caller's
 * settings stay as they are.
 */
type GraphPatch = {
  nodes: FlowNode[];
  edges: FlowEdge[];
  settings?: FlowSettings;
};

export const submenuMessage = "Escolha uma opção:";
export const tooManyOptions = `Um menu aceita no máximo ${limits.options} opções.`;

/**
 * An id that no node has gives undefined, and optionsOf turns that into an empty list, so the two
 * can be chained without a check.
 */
const nodeOf = (flow: AutomationFlow, id: string | undefined) => nodesOf(flow).find((node) => node.id === id);
const optionsOf = (node: FlowNode | undefined): MenuOption[] => node?.data?.options ?? [];

/**
 * Copies the one menu and keeps its other data, such as message and media; the other nodes stay
 * the same objects. An unknown menu id changes no node.
 */
const withOptions = (flow: AutomationFlow, menuId: string, options: MenuOption[]): AutomationFlow => ({
  ...flow,
  nodes: nodesOf(flow).map((node) =>
    node.id === menuId ? { ...node, data: { ...node.data, options } } : node,
  ),
});

/** Lets every option of a menu say itself where it leads, so that nothing depends on the links' order any more. */
export function pinOptionTargets(flow: AutomationFlow, menuId: string): AutomationFlow {
  const menu = nodeOf(flow, menuId);
  // A step that is no menu has no options to pin, so the same flow object comes back.
  if (!isMenuNode(menu)) return flow;
  return withOptions(
    flow,
    menuId,
    optionsOf(menu).map((option, place) => ({
      ...option,
      targetNodeId: resolveOptionTarget(flow, menu, option, place)?.id ?? option.targetNodeId ?? "",
    })),
  );
}

/**
 * Matches a whole label such as "Opção 3" or "opcao 12", but not "Opção 3 - Boletos". A label that
 * says more than the number is thus left alone when options are renumbered.
 */
const numbered = /^op[cç][aã]o \d+$/i;

/** Numbers the options by their places, and the links with them. */
export function renumberMenuOptions(flow: AutomationFlow, menuId: string): AutomationFlow {
  // The digit follows from the place alone: the option at place 2 gets "3", whatever it had
  // before.
  const options = optionsOf(nodeOf(flow, menuId)).map((option, place) => ({
    ...option,
    digit: String(place + 1),
  }));
  // Keyed by target, so the options should be pinned first. When two options lead to the same
  // step, the later one gives the label: with places 0 and 2 both on one step, its edge is
  // labelled for digit 3.
  const labels = new Map(options.map(({ targetNodeId, digit }) => [targetNodeId, optionEdgeLabel(digit)]));
  return {
    ...withOptions(flow, menuId, options),
    edges: edgesOf(flow).map((edge) => {
      // An edge without a target is passed over, since options that lead nowhere share the empty
      // target as their key.
      const label = edge.source === menuId && edge.target ? labels.get(edge.target) : undefined;
      return label && numbered.test(edge.label ?? "") ? { ...edge, label } : edge;
    }),
  };
}

const chosenMenus = (flow: AutomationFlow): string[] => {
  // Besides edges and options, the settings can name menus too: by context, by outcome of a
  // diagnosis and by recheck. A step named there must count as in use even if no edge reaches it.
  const { outcomeMenus, recheckMenus } = ownDiagnosis(flow);
  const ids = [flow.settings?.menuContexts, outcomeMenus, recheckMenus].flatMap((menus) =>
    Object.values(menus ?? {}),
  );
  return ids.filter((id): id is string => Boolean(id));
};

/** Every step that something in the flow points to. */
export const referencedNodeIds = (flow: AutomationFlow): Set<string> =>
  new Set([
    ...edgesOf(flow).map(({ target }) => target),
    ...nodesOf(flow).flatMap((node) => optionsOf(node).flatMap(({ targetNodeId }) => targetNodeId || [])),
    ...chosenMenus(flow),
  ]);

/** Takes away steps that nothing leads to any more, and then those to which only they led. */
export function pruneUnreferencedSteps(flow: AutomationFlow, ids: string[]): AutomationFlow {
  // Shrinks with each step removed, so that later checks no longer see references held by steps
  // already gone.
  let left = flow;
  const queue = [...ids];
  // Say the first step leads to a second and that one to a third, which a menu also uses. Pruning
  // the first queues the second, which then has no reference left and goes too; the third is
  // queued, found in use and kept.
  for (let id = queue.shift(); id !== undefined; id = queue.shift()) {
    const gone = id;
    const node = nodeOf(left, gone);
    // An id may be queued twice; the second time its node is gone and it is skipped. The start is
    // kept although nothing needs to point to it.
    if (!node || node.type === "start" || referencedNodeIds(left).has(gone)) continue;
    // The followers must be read before the filter below, which takes away the edges that name
    // them.
    queue.push(
      ...edgesOf(left).flatMap(({ source, target }) => (source === gone ? target : [])),
      ...optionsOf(node).flatMap(({ targetNodeId }) => targetNodeId || []),
    );
    left = {
      ...left,
      nodes: nodesOf(left).filter((one) => one.id !== gone),
      edges: edgesOf(left).filter(({ source, target }) => source !== gone && target !== gone),
    };
  }
  return left;
}

const graphOf = (flow: AutomationFlow): GraphPatch => ({ nodes: nodesOf(flow), edges: edgesOf(flow) });

export function moveMenuOption(
  flow: AutomationFlow,
  menuId: string,
  place: number,
  delta: -1 | 1,
): GraphPatch {
  // Without pinning, an option resolved by its place would take over the other one's step when the
  // two swap.
  const pinned = pinOptionTargets(flow, menuId);
  // A copy, because the swap below writes into the array and the flow's own list must stay
  // untouched.
  const options = [...optionsOf(nodeOf(pinned, menuId))];
  const [moved, other] = [options[place], options[place + delta]];
  // Moving the first option up or the last one down finds no neighbour, and so does a place
  // outside the list. The graph then comes back as it was, unpinned.
  if (!moved || !other) return graphOf(flow);
  options[place] = other;
  options[place + delta] = moved;
  // The swapped options keep their steps but trade digits, so the numbered edge labels have to
  // follow.
  return graphOf(renumberMenuOptions(withOptions(pinned, menuId, options), menuId));
}

/** The step that does what was picked, in the place of another or of none. */
export function buildPickedNode(
  pick: ActionPick,
  base: Pick<FlowNode, "id" | "position" | "data">,
): FlowNode {
  // Id and position come from the base, so edges that point to a replaced step go on fitting.
  // Type, label and data are set anew.
  const { label } = pick;
  // A submenu starts without options, even where the base had some, and with the standard message
  // if none was typed.
  if (pick.kind === "submenu") {
    return {
      ...base,
      type: "question",
      label,
      data: { message: pick.message || submenuMessage, options: [] },
    };
  }
  // The need for identification is not written into the step; identitySettingsPatch turns it into
  // a setting of the whole flow.
  const { action, capabilityId, requiresConfirmation, queueId, aliases } = pick;
  // Of the former data only the media survives. Optional fields are left out when empty rather
  // than stored as false or zero, and aliases lose blanks: " pagar " and " " become just "pagar".
  const data: BlockData = {
    ...(base.data?.media && { media: base.data.media }),
    action,
    ...(capabilityId && { capabilityId }),
    ...(requiresConfirmation && { requiresConfirmation: true }),
    ...(queueId && { queueId }),
    aliases: aliases.map((phrase) => phrase.trim()).filter(Boolean),
  };
  return { ...base, type: action === "falar_humano" ? "human" : "action", label, data };
}

/** What the ERP is asked needs to know who asks. */
const identitySettingsPatch = (
  { settings }: AutomationFlow,
  pick: ActionPick,
): { settings?: FlowSettings } =>
  pick.kind === "action" && pick.requiresIdentification && settings?.sessionIdentityEnabled !== true
    ? { settings: { ...settings, sessionIdentityEnabled: true } }
    : {};

/**
 * Puts a new step to the right of its menu, lower for later places: a menu at 100, 50 gets the
 * step for place 2 at 420, 330. A missing position counts as 0, 0.
 */
const beside = (menu: FlowNode | undefined, place: number) => ({
  x: (menu?.position?.x ?? 0) + 320,
  y: (menu?.position?.y ?? 0) + 140 * place,
});

const newStepId = ({ kind }: ActionPick) => newGraphId(kind === "submenu" ? "menu" : "step");

export function addMenuOption(flow: AutomationFlow, menuId: string, pick: ActionPick): GraphPatch {
  const pinned = pinOptionTargets(flow, menuId);
  const menu = nodeOf(pinned, menuId);
  // Throws instead of giving an unchanged graph, so the caller has to catch this and show the
  // message; the same holds for a full menu below.
  if (menu?.type !== "question") throw new Error("Selecione um menu para adicionar a opção.");
  const options = optionsOf(menu);
  if (options.length >= limits.options) throw new Error(tooManyOptions);
  // Made first because the option, the edge and the new node must all carry the same id.
  const id = newStepId(pick);
  // The option goes to the end, so the others keep their digits and no renumbering is needed.
  const digit = String(options.length + 1);
  const { label } = pick;
  const next = withOptions(pinned, menuId, [...options, { digit, label, text: label, targetNodeId: id }]);
  const edge = { id: newGraphId("edge"), source: menuId, target: id, label: optionEdgeLabel(digit) };
  return {
    nodes: [...nodesOf(next), buildPickedNode(pick, { id, position: beside(menu, options.length) })],
    edges: [...edgesOf(next), edge],
    ...identitySettingsPatch(flow, pick),
  };
}

export function changeOptionAction(
  flow: AutomationFlow,
  menuId: string,
  place: number,
  pick: ActionPick,
): GraphPatch {
  const pinned = pinOptionTargets(flow, menuId);
  const menu = nodeOf(pinned, menuId);
  const options = optionsOf(menu);
  const option = options[place] ?? {};
  const current = nodeOf(pinned, option.targetNodeId);
  // The check for undefined matters when the option has no step yet: otherwise two missing ids
  // would count as the same step.
  const isHere = (id: string | undefined) => id !== undefined && id === current?.id;
  // Whoever else gets to this step, or names it in the settings, goes on finding it as it is.
  const others = optionsOf(menu).filter((one, at) => at !== place && isHere(one.targetNodeId));
  // Edges from this menu are not counted, as the option's own edge is one of them; a sibling
  // option on the same step is caught by the line before.
  const shared =
    others.length > 0 ||
    edgesOf(pinned).some(({ source, target }) => isHere(target) && source !== menuId) ||
    nodesOf(pinned).some(
      (node) => node.id !== menuId && optionsOf(node).some((one) => isHere(one.targetNodeId)),
    ) ||
    chosenMenus(pinned).some(isHere);
  // A step used by this option alone is rewritten in place and keeps its id. A shared step, or the
  // start, is left alone and the option gets a new one.
  const reused = current && current.type !== "start" && !shared;
  const id = reused ? current.id : newStepId(pick);
  const { label } = pick;
  const next = withOptions(
    pinned,
    menuId,
    options.map((one, at) => (at === place ? { ...one, label, text: label, targetNodeId: id } : one)),
  );
  const identity = identitySettingsPatch(flow, pick);
  if (reused) {
    // The whole current node is the base, so its position and media stay with the rewritten step.
    const nodes = nodesOf(next).map((node) => (node.id === id ? buildPickedNode(pick, current) : node));
    return { nodes, edges: edgesOf(next), ...identity };
  }
  const [still] = others;
  // The old step stays in the graph, but this menu's edge to it goes unless a sibling still leads
  // there. If options 1 and 2 shared the step and option 1 changes, a numbered edge is relabelled
  // for digit 2.
  const kept = edgesOf(next).flatMap((edge) => {
    if (edge.source !== menuId || !isHere(edge.target)) return edge;
    if (!still) return [];
    return numbered.test(edge.label ?? "") ? { ...edge, label: optionEdgeLabel(still.digit) } : edge;
  });
  const edgeLabel = optionEdgeLabel(option.digit || String(place + 1));
  return {
    nodes: [...nodesOf(next), buildPickedNode(pick, { id, position: beside(menu, place) })],
    edges: [...kept, { id: newGraphId("edge"), source: menuId, target: id, label: edgeLabel }],
    ...identity,
  };
}

export function removeMenuOption(flow: AutomationFlow, menuId: string, place: number): GraphPatch {
  const pinned = pinOptionTargets(flow, menuId);
  const options = optionsOf(nodeOf(pinned, menuId));
  // Read before the option is filtered out, since both the edge and the step to prune are found by
  // it.
  const target = options[place]?.targetNodeId;
  const left = options.filter((_option, at) => at !== place);
  const shared = left.some(({ targetNodeId }) => targetNodeId === target);
  const next = withOptions(pinned, menuId, left);
  // The edge stays if another option of the menu still uses it, or if the removed option led
  // nowhere.
  const edges = edgesOf(next).filter(
    (edge) => shared || !target || edge.source !== menuId || edge.target !== target,
  );
  const renumbered = renumberMenuOptions({ ...next, edges }, menuId);
  // Pruning has to come last: while the option or its edge was still there, the step would count
  // as referenced and stay.
  return graphOf(target ? pruneUnreferencedSteps(renumbered, [target]) : renumbered);
}

/**
 * A step that something still points to is kept, so a caller may ask without checking first.
 */
export const removeLooseStep = (flow: AutomationFlow, id: string): GraphPatch =>
  graphOf(pruneUnreferencedSteps(flow, [id]));

/**
 * Changes the nodes alone: digits are not renumbered, and a new target given here does not move
 * the edge.
 */
export const setOptionFields = (
  flow: AutomationFlow,
  menuId: string,
  place: number,
  fields: Partial<MenuOption>,
): Pick<GraphPatch, "nodes"> => ({
  nodes: nodesOf(
    withOptions(
      flow,
      menuId,
      optionsOf(nodeOf(flow, menuId)).map((option, at) => (at === place ? { ...option, ...fields } : option)),
    ),
  ),
});

/** The menu with which a flow begins: the chosen one, else the one after the start, else the first. */
export function initialMenuId(flow: AutomationFlow): string | undefined {
  const chosen = flow.settings?.menuContexts?.initial;
  if (chosen) return chosen;
  const menus = menusOf(flow.nodes);
  const start = nodesOf(flow).find(({ type }) => type === "start");
  // Follows the first edge that leaves the start; if it leads to something other than a menu, the
  // first menu is taken.
  const next = edgesOf(flow).find(({ source }) => source === start?.id)?.target;
  return (menus.find(({ id }) => id === next) ?? menus[0])?.id;
}

/** Whose picture a menu shows: the first menu opens with the start's, until it has one of its own. */
export function imageOwner(flow: AutomationFlow, menu: FlowNode): FlowNode {
  const start = nodesOf(flow).find(({ type }) => type === "start");
  const opens = menu.id === initialMenuId(flow) && !menu.data?.media?.length;
  return opens && start ? start : menu;
}

/** Adds the request for a temporary release to a menu, as its second option. */
export function installTrustUnlockOption(flow: AutomationFlow, menuId: string): GraphPatch | null {
  // A step with this action anywhere in the flow is used again, so a second installation adds no
  // second step.
  const known = nodesOf(flow).find(({ data }) => data?.action === "liberacao_confianca");
  const id = known?.id ?? `unlock_${Date.now()}`;
  const pinned = pinOptionTargets(flow, menuId);
  const options = [...optionsOf(nodeOf(pinned, menuId))];
  if (!options.some(({ targetNodeId }) => targetNodeId === id)) {
    // Null tells the caller that the menu is full and nothing was changed. A menu that already has
    // the option never gets here.
    if (options.length >= limits.options) return null;
    const label = "Pedir desbloqueio";
    // Goes in at place 1, or first in an empty menu. It has no digit yet; the renumbering below
    // makes it "2" and moves a former second option to "3".
    options.splice(1, 0, { label, text: label, targetNodeId: id });
  }
  const next = renumberMenuOptions(withOptions(pinned, menuId, options), menuId);
  const step: FlowNode = {
    id,
    type: "action",
    label: "Solicitar desbloqueio",
    position: { x: 400, y: 400 },
    data: {
      action: "liberacao_confianca",
      capabilityId: "finance.trust_unlock",
      aliases: ["auto desbloqueio", "desbloquear", "solicitar desbloqueio"],
      requiresConfirmation: true,
    },
  };
  // Keeps a repeated installation from drawing the same edge twice.
  const linked = edgesOf(next).some(({ source, target }) => source === menuId && target === id);
  // Another menu may lead there already.
  const isTaken = edgesOf(next).some((one) => one.id === `edge_${id}`);
  const edgeId = isTaken ? newGraphId("edge") : `edge_${id}`;
  // This label is not a numbered one, so later renumbering leaves it as it is.
  const edge = { id: edgeId, source: menuId, target: id, label: "Desbloqueio" };
  const trust = ownTrustUnlock(flow);
  // A known step stays as it was set up. The settings are switched on in any case, but a number of
  // days already chosen wins over the default of 3.
  return {
    nodes: known ? nodesOf(next) : [...nodesOf(next), step],
    edges: linked ? edgesOf(next) : [...edgesOf(next), edge],
    settings: {
      ...flow.settings,
      sessionIdentityEnabled: true,
      trustUnlock: { ...trust, enabled: true, expectedDays: trust.expectedDays ?? 3 },
    },
  };
}
