import { expect, test } from "vitest";
import { addMenuOption, moveMenuOption, removeMenuOption, setOptionFields } from "../menus/treeOperations";
import { type AutomationFlow, edgesOf, type MenuOption, nodesOf } from "./flow";
import { mergeFlows } from "./mergeFlows";

const steps = ["a", "b", "c"];
const flowWith = (options: MenuOption[]): AutomationFlow => ({
  name: "Recepção",
  nodes: [
    { id: "menu", type: "question", data: { options } },
    ...steps.map((id) => ({ id, type: "human", data: {} })),
  ],
  edges: steps.map((target, place) => ({
    id: target,
    source: "menu",
    target,
    label: `Opção ${place + 1}`,
  })),
});
const named = steps.map((label, place) => ({ digit: String(place + 1), label }));
const pick = (label: string) => ({ kind: "submenu" as const, label, message: "" });

const edits = {
  adds: (flow: AutomationFlow) => addMenuOption(flow, "menu", pick("new")),
  renames: (flow: AutomationFlow) => setOptionFields(flow, "menu", 0, { label: "A" }),
  removes: (flow: AutomationFlow) => removeMenuOption(flow, "menu", 1),
  moves: (flow: AutomationFlow) => moveMenuOption(flow, "menu", 0, 1),
};
type Edit = keyof typeof edits;

test.each<[Edit, Edit, string]>([
  ["adds", "adds", "1 a, 2 b, 3 c, 4 new, 5 new"],
  ["renames", "adds", "1 A, 2 b, 3 c, 4 new"],
  ["renames", "removes", "1 A, 2 c"],
  ["removes", "adds", "1 a, 2 c, 3 new"],
  ["moves", "renames", "1 b, 2 A, 3 c"],
])("one %s an option of a menu while a colleague %s another", (mine, theirs, expected) => {
  // Older menus don't say themselves where their options lead.
  for (const options of [named, named.map((option) => ({ ...option, targetNodeId: option.label }))]) {
    const began = flowWith(options);
    const [edited, now] = [mine, theirs].map((edit) => ({ ...began, ...edits[edit](began) }));
    const merged = mergeFlows(began, edited!, now!);
    const menu = nodesOf(merged)[0]?.data?.options ?? [];
    expect(menu.map(({ digit, label }) => `${digit} ${label}`).join(", ")).toBe(expected);
    for (const { digit, targetNodeId } of menu) {
      expect(nodesOf(merged).some(({ id }) => id === targetNodeId)).toBe(true);
      expect(edgesOf(merged).find(({ target }) => target === targetNodeId)?.label).toBe(`Opção ${digit}`);
    }
  }
});
