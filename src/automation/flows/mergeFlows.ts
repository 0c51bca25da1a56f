import { onTop } from "../../core/data/onTop";
import { pinOptionTargets, renumberMenuOptions } from "../menus/treeOperations";
import { type AutomationFlow, type MenuOption, menusOf, nodesOf } from "./flow";

/** Options have no ids: they are known by where they lead. */
const idOf = ({ id, targetNodeId }: Record<string, unknown>) => id ?? targetNodeId;
const pinned = (flow: AutomationFlow) =>
  menusOf(flow.nodes).reduce((held, { id }) => pinOptionTargets(held, id), flow);

const optionsIn = (flow: AutomationFlow, menuId: string): MenuOption[] | undefined =>
  nodesOf(flow).find(({ id }) => id === menuId)?.data?.options;

/** What was edited of a flow since it `began`, on top of what colleagues have made of it by now. */
export function mergeFlows(
  began: AutomationFlow,
  edited: AutomationFlow,
  now: AutomationFlow,
): AutomationFlow {
  const isMine = edited.nodes === began.nodes || JSON.stringify(now.nodes) === JSON.stringify(began.nodes);
  if (isMine) return onTop(began, edited, now);
  const [mine, theirs] = [pinned(edited), pinned(now)];
  const merged = onTop(pinned(began), mine, theirs, idOf);
  // Where both have changed a menu, two options may have got the same digit.
  return menusOf(merged.nodes)
    .filter(({ id, data }) => ![mine, theirs].some((flow) => optionsIn(flow, id) === data?.options))
    .reduce((flow, { id }) => renumberMenuOptions(flow, id), merged);
}
