/*
 * Checks what becomes of a flow that two people edit at once, whether customers would notice a
 * change, and how the store takes in a flow that is read again beside unsaved work. The flows come
 * from `flowWith`: one menu whose three options lead to the blocks a, b and c. Changes are made
 * with the same tree operations that the tests import from the menus, and each result is spread
 * over the flow it started from.
 */
import { expect, test } from "vitest";
import {
  addMenuOption,
  moveMenuOption,
  pinOptionTargets,
  removeMenuOption,
  setOptionFields,
} from "../menus/treeOperations";
import { type AutomationFlow, edgesOf, type MenuOption, nodesOf } from "./flow";
import { createFlowStore, isChanged } from "./flowStore";
import { mergeFlows, servesSame } from "./mergeFlows";
import { defaultRuntimeGuards, guardsToSettings } from "./runtimeGuards";

const steps = ["a", "b", "c"];
/**
 * The menu has to stay the first node, because the tests read it at place 0. Each link is labelled
 * with the digit of its option, which ties the two together.
 */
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
/**
 * These options name no target, so where they lead has to be found through the links.
 */
const named = steps.map((label, place) => ({ digit: String(place + 1), label }));
const pick = (label: string) => ({ kind: "submenu" as const, label, message: "" });

/**
 * Places count from 0: `removes` takes out b, and `moves` puts a behind b.
 */
const edits = {
  adds: (flow: AutomationFlow) => addMenuOption(flow, "menu", pick("new")),
  renames: (flow: AutomationFlow) => setOptionFields(flow, "menu", 0, { label: "A" }),
  removes: (flow: AutomationFlow) => removeMenuOption(flow, "menu", 1),
  moves: (flow: AutomationFlow) => moveMenuOption(flow, "menu", 0, 1),
};
type Edit = keyof typeof edits;

// Where both add, each new option is the fourth in its own version, and the merge has to give one
// of them the digit 5.
test.each<[Edit, Edit, string]>([
  ["adds", "adds", "1 a, 2 b, 3 c, 4 new, 5 new"],
  ["renames", "adds", "1 A, 2 b, 3 c, 4 new"],
  ["renames", "removes", "1 A, 2 c"],
  ["removes", "adds", "1 a, 2 c, 3 new"],
  ["moves", "renames", "1 b, 2 A, 3 c"],
  ["renames", "moves", "1 b, 2 A, 3 c"],
  ["adds", "moves", "1 b, 2 a, 3 c, 4 new"],
])("one %s an option of a menu while a colleague %s another", (mine, theirs, expected) => {
  // Older menus don't say themselves where their options lead.
  for (const options of [named, named.map((option) => ({ ...option, targetNodeId: option.label }))]) {
    const began = flowWith(options);
    // Both start from the same flow and know nothing of each other, as in two open editors.
    const [edited, now] = [mine, theirs].map((edit) => ({ ...began, ...edits[edit](began) }));
    const merged = mergeFlows(began, edited!, now!);
    const menu = nodesOf(merged)[0]?.data?.options ?? [];
    expect(menu.map(({ digit, label }) => `${digit} ${label}`).join(", ")).toBe(expected);
    // Right texts aren't enough: each option must lead to a block that exists, over a link whose
    // label has the option's final digit.
    for (const { digit, targetNodeId } of menu) {
      expect(nodesOf(merged).some(({ id }) => id === targetNodeId)).toBe(true);
      expect(edgesOf(merged).find(({ target }) => target === targetNodeId)?.label).toBe(`Opção ${digit}`);
    }
  }
});

const labelsOf = (flow: AutomationFlow) =>
  (nodesOf(flow)[0]?.data?.options ?? []).map(({ label }) => label).join(", ");

test("an option that was removed stays away, also where others lead to the same step or to none", () => {
  const option = (label: string, targetNodeId: string) => ({ label, targetNodeId });
  // Two options share step a and two lead nowhere, so the target alone can't tell them apart and
  // their texts have to.
  const began = flowWith([option("a", "a"), option("also a", "a"), option("x", ""), option("y", "")]);
  const without = (place: number) => ({ ...began, ...removeMenuOption(began, "menu", place) });
  const renamed = { ...began, ...setOptionFields(began, "menu", 0, { label: "A" }) };
  // The colleague removed "also a". The renamed option must not bring it back, although both lead
  // to step a.
  expect(labelsOf(mergeFlows(began, renamed, without(1)))).toBe("A, x, y");
  expect(labelsOf(mergeFlows(began, without(3), without(1)))).toBe("a, x");
});

const began = flowWith(named);
/**
 * Replaces whole fields of the menu, so a patch with `data` has to repeat the options or they are
 * gone.
 */
const changeFirst = (patch: object) => ({
  ...began,
  nodes: nodesOf(began).map((node, place) => (place === 0 ? { ...node, ...patch } : node)),
});

// True means that customers get the same from both flows. Titles, places and the written-out
// defaults of the guards make no difference to them, while texts, rules and connections do.
test.each<[string, AutomationFlow, boolean]>([
  ["a name and a note", { ...began, name: "Outro", description: "Para revisar" }, true],
  [
    "a block's title and its place on the map",
    changeFirst({ label: "Menu", position: { x: 9, y: 9 } }),
    true,
  ],
  ["what every save writes", { ...began, settings: guardsToSettings(defaultRuntimeGuards) }, true],
  ["where its options lead, now in so many words", pinOptionTargets(began, "menu"), true],
  ["a message", changeFirst({ data: { options: named, message: "Oi" } }), false],
  ["an option's text", { ...began, ...setOptionFields(began, "menu", 0, { label: "A" }) }, false],
  ["a rule", { ...began, settings: { mode: "ai" } }, false],
  ["where it answers", { ...began, whatsappIds: [3] }, false],
])("whether customers notice %s", (_what, changed, same) => {
  expect(servesSame(began, changed, defaultRuntimeGuards)).toBe(same);
});

test("beside unsaved work a flow is read again without a colleague's half-finished text, but with one's own", () => {
  const store = createFlowStore();
  const { openFlow, patchSettings, readAgain } = store.edits;
  openFlow({ ...began, id: 7 });
  const theirs = { ...changeFirst({ data: { options: named, message: "Pela met" } }), id: 7 };
  // This unsaved edit is what keeps the colleague's message out when the flow is read again.
  patchSettings({ mode: "buttons" });
  readAgain(theirs);
  expect(nodesOf(store.getState().flow)[0]?.data?.message).toBeUndefined();

  // A save without an answer has worked, and what it brought was taken back since.
  const { flow: edited } = store.getState();
  // `unheard` holds the flow of a save that got no answer. Reading that same flow back shows that
  // the save arrived, so nothing is left to save.
  store.setState({ unheard: edited });
  readAgain(edited);
  expect(isChanged(store.getState())).toBe(false);
  store.edits.openFlow({ ...began, id: 7, settings: { mode: "ai" } });
  patchSettings({ mode: "buttons" });
  const sent = store.getState().flow;
  store.setState({ unheard: sent });
  patchSettings({ mode: "ai" });
  // The back end fills in what was left out.
  readAgain({ ...sent, settings: { ...sent.settings, segment: "general" } });
  // The flow began with "ai", sent "buttons" and went back to "ai". What was read has "buttons",
  // so the later choice must stay and still needs saving.
  expect(store.getState().flow.settings).toMatchObject({ mode: "ai" });
  expect(isChanged(store.getState())).toBe(true);
});
