import { isSame } from "../../core/data/isSame";
import { onTop } from "../../core/data/onTop";
import { pinOptionTargets, renumberMenuOptions } from "../menus/treeOperations";
import { type AutomationFlow, connectionIds, type MenuOption, menusOf, nodesOf } from "./flow";
import { guardsOf, guardsToSettings, type RuntimeGuards } from "./runtimeGuards";

const pinned = (flow: AutomationFlow) =>
  menusOf(flow.nodes).reduce((held, { id }) => pinOptionTargets(held, id), flow);

const optionsIn = (flow: AutomationFlow, menuId: string): MenuOption[] | undefined =>
  nodesOf(flow).find(({ id }) => id === menuId)?.data?.options;

/** Options have no ids: they are known by where they lead, and by their texts where several lead to one step. */
function idIn(flows: AutomationFlow[]) {
  const shared = new Set([""]);
  for (const { data } of flows.flatMap(({ nodes }) => menusOf(nodes))) {
    const targets = (data?.options ?? []).map(({ targetNodeId = "" }) => targetNodeId);
    for (const [place, target] of targets.entries()) if (targets.indexOf(target) < place) shared.add(target);
  }
  return ({ id, targetNodeId: target, label }: Record<string, unknown>) =>
    id ?? (typeof target === "string" && shared.has(target) ? `${target} ${label}` : target);
}

/** What was edited of a flow since it `began`, on top of what colleagues have made of it by now. */
export function mergeFlows(
  began: AutomationFlow,
  edited: AutomationFlow,
  now: AutomationFlow,
): AutomationFlow {
  const isMine = edited.nodes === began.nodes || JSON.stringify(now.nodes) === JSON.stringify(began.nodes);
  if (isMine) return onTop(began, edited, now);
  const [former, mine, theirs] = [pinned(began), pinned(edited), pinned(now)];
  const merged = onTop(former, mine, theirs, idIn([former, mine, theirs]));
  // Where both have changed a menu, two options may have got the same digit.
  return menusOf(merged.nodes)
    .filter(({ id, data }) => ![mine, theirs].some((flow) => optionsIn(flow, id) === data?.options))
    .reduce((flow, { id }) => renumberMenuOptions(flow, id), merged);
}

/** What customers get of a flow: no names, and no places on the map. */
function served(flow: AutomationFlow, company: RuntimeGuards) {
  const { nodes, edges, settings, triggerMode } = pinned(flow);
  return {
    steps: nodes?.map(({ id, type, data }) => ({ id, type, data })),
    ways: edges?.map(({ id: _id, ...way }) => way),
    settings: { ...settings, ...guardsToSettings(guardsOf(settings, company)) },
    connections: connectionIds(flow),
    triggerMode,
  };
}

/** Whether customers get the same of both flows, in a company with these guards. */
export const servesSame = (one: AutomationFlow, other: AutomationFlow, company: RuntimeGuards): boolean =>
  isSame(served(one, company), served(other, company));
