/*
 * Checks how a flow is read as a tree, and how edits to a menu keep steps, links and numbers in
 * agreement. Several cases share one flow and lay changes over a spread copy, so an operation that
 * altered its input would upset the cases after it. The operations return new nodes and edges,
 * which one case spreads over the flow to run the next operation on the result.
 */
import { expect, test } from "vitest";
import type { AutomationFlow, FlowNode, MenuOption } from "../flows/flow";
import { buildMenuTree, type MenuTreeItem, resolveOptionTarget } from "./menuTree";
import {
  type ActionPick,
  addMenuOption,
  changeOptionAction,
  installTrustUnlockOption,
  moveMenuOption,
  removeLooseStep,
  removeMenuOption,
} from "./treeOperations";

const step = (id: string, more: Partial<FlowNode> = {}): FlowNode => ({
  id,
  type: "message",
  label: id,
  ...more,
});
const menuOf = (id: string, options: MenuOption[]) => step(id, { type: "question", data: { options } });
const edge = (source: string, target: string, label = "") => ({
  id: `${source}-${target}`,
  source,
  target,
  label,
});
/**
 * Each target also serves as the label, and digits count from 1. An empty target gives an option
 * with neither a label nor a step.
 */
const to = (...targets: string[]): MenuOption[] =>
  targets.map((targetNodeId, place) => ({ digit: String(place + 1), label: targetNodeId, targetNodeId }));

/** The tree as lines, children indented, problems behind an exclamation mark. */
const draw = (items: MenuTreeItem[], depth = 0): string[] =>
  items.flatMap(({ via, label, issues, children }) => [
    `${"  ".repeat(depth)}${via ? `${via}: ` : ""}${label}${issues.length > 0 ? " !" : ""}`,
    ...draw(children, depth + 1),
  ]);

/**
 * Holds the awkward shapes together: two options leading to pay with a single link between them, a
 * submenu leading back to its menu, an option without a step, and lost, which has no links at all.
 */
const flow: AutomationFlow = {
  name: "Fluxo",
  nodes: [
    step("start", { type: "start" }),
    step("hello"),
    menuOf("menu", to("pay", "pay", "sub", "")),
    step("pay", { type: "action" }),
    menuOf("sub", to("menu")),
    step("lost"),
  ],
  edges: [
    edge("start", "hello"),
    edge("hello", "menu"),
    edge("menu", "pay", "Opção 1"),
    edge("menu", "sub", "Opção 3"),
    edge("sub", "menu", "Opção 1"),
  ],
};

test("steps stand side by side, menus open, and a step that was shown is a link", () => {
  const tree = buildMenuTree(flow);
  expect(draw(tree.roots)).toEqual([
    "start",
    "hello",
    "menu",
    "  1 · pay",
    "  2 · pay",
    "  3 · sub",
    "    1 · menu",
    "  4 · Sem nome !",
  ]);
  // Places count from 0, so this is the row drawn as “2 · pay”. The first option has shown the
  // step already.
  expect(tree.index.get("opt:menu:1")).toMatchObject({ subtitle: "Vai para “pay”", linkTo: "pay" });
  expect(draw(tree.orphans)).toEqual(["lost !"]);
  // One for the fourth option, which leads nowhere, and one for lost.
  expect(tree.issues).toBe(2);
});

test("a connection step shows its outcomes, and a menu for the second look-up is no lost step", () => {
  const diagnosis = {
    outcomeMenus: { OFFLINE: "off" },
    recheckMenus: { ONLINE: "again" },
    onlineRestart: false,
  };
  // The start step itself carries the look-up, so the outcomes are children of the first root. No
  // link leads to off or again; only the settings name them.
  const tree = buildMenuTree({
    name: "",
    nodes: [
      step("start", { type: "start", data: { action: "consultar_status" } }),
      menuOf("off", []),
      menuOf("again", []),
    ],
    settings: { connectionTroubleshooting: diagnosis, menuContexts: { waiting: "gone" } },
  });
  // In the order of connectionOutcomes. ONLINE follows onlineRestart, OFFLINE its menu, and the
  // last two have no setting and show the ordinary text.
  const outcomes = tree.roots[0]?.children ?? [];
  expect(outcomes.map(({ subtitle }) => subtitle)).toEqual([
    "Informa que está online",
    "Abre o menu “off”",
    "Oferece reinício e suporte",
    "Informa a suspensão e oferece suporte",
  ]);
  // No exclamation mark, though it stands among the orphans. The menu off is absent because the
  // OFFLINE outcome has drawn it.
  expect(draw(tree.orphans)).toEqual(["again"]);
  expect(tree.special[1]).toMatchObject({ issues: ["O menu escolhido não existe mais."] });
});

test("an older menu's options are found by the wizard's names, the links' labels, and then their order", () => {
  // None of these options has the key targetNodeId, which is what sends the search to the links.
  const menu = menuOf("m", [{ digit: "1" }, { digit: "2" }, { digit: "3" }]);
  const nodes = [menu, step("node_opt_1"), step("b"), step("c"), step("node_fallback")];
  const edges = [
    edge("m", "node_fallback", "Se inválido"),
    edge("m", "node_opt_1"),
    edge("m", "c", "x"),
    edge("m", "b", "OPCAO 2"),
  ];
  const found = [0, 1, 2].map(
    (place) => resolveOptionTarget({ name: "", nodes, edges }, menu, { digit: String(place + 1) }, place)?.id,
  );
  // Place 0 finds node_opt_1 by name, place 1 finds b by the label “OPCAO 2”. Place 2 has neither,
  // so it takes the third link once node_fallback is left out: node_opt_1, c, b.
  expect(found).toEqual(["node_opt_1", "b", "b"]);
  expect(
    resolveOptionTarget({ name: "", nodes, edges }, menu, { digit: "2", targetNodeId: "" }, 1),
  ).toBeUndefined();
});

/**
 * The blanks around a and the empty phrase are there to be cleaned away: the step made from this
 * pick must hold only "a".
 */
const pick: ActionPick = {
  kind: "action",
  action: "falar_humano",
  label: "Pessoa",
  queueId: 4,
  aliases: [" a ", ""],
};
const digits = (nodes: FlowNode[], id: string) =>
  nodes.find((node) => node.id === id)?.data?.options?.map(({ digit, label }) => `${digit} ${label}`);

test("options move with their numbers and their links' labels", () => {
  // Only the menu is replaced. Its links keep the labels “Opção 1” and “Opção 3”, so the second no
  // longer fits its option's place until the move writes it anew.
  const three = {
    ...flow,
    nodes: flow.nodes!.map((node) => (node.id === "menu" ? menuOf("menu", to("pay", "sub")) : node)),
  };
  const { nodes, edges } = moveMenuOption(three, "menu", 0, 1);
  // Digits belong to places: sub takes 1 and pay takes 2, and the labels of their links follow,
  // while the links stay in their order.
  expect(digits(nodes, "menu")).toEqual(["1 sub", "2 pay"]);
  expect(edges.filter(({ source }) => source === "menu").map(({ label }) => label)).toEqual([
    "Opção 2",
    "Opção 1",
  ]);
  // The first option can't go higher. toBe asks for the very same array, so nothing may be copied
  // when nothing moves.
  expect(moveMenuOption(three, "menu", 0, -1).nodes).toBe(three.nodes);
});

test("a removed option takes along what only it led to", () => {
  const { nodes, edges } = removeMenuOption(flow, "menu", 2);
  expect(nodes.map(({ id }) => id)).toEqual(["start", "hello", "menu", "pay", "lost"]);
  // The option without a step had digit 4 and closes the gap as 3; its label is empty, hence the
  // trailing blank.
  expect(digits(nodes, "menu")).toEqual(["1 pay", "2 pay", "3 "]);
  // Of five links, the one into sub and the one out of it are gone.
  expect(edges).toHaveLength(3);
  // Another option leads there still.
  expect(removeMenuOption(flow, "menu", 0).nodes.map(({ id }) => id)).toContain("pay");
  expect(removeLooseStep(flow, "lost").nodes).toHaveLength(5);
});

test("an option's step is changed where it stands, unless somebody else needs it", () => {
  // Only this option leads to sub, so the step keeps its id and gets a new type, label and data.
  const changed = changeOptionAction(flow, "menu", 2, { ...pick, requiresIdentification: true });
  expect(changed.nodes.find(({ id }) => id === "sub")).toMatchObject({
    type: "human",
    label: "Pessoa",
    data: { action: "falar_humano", queueId: 4, aliases: ["a"] },
  });
  expect(changed.settings).toEqual({ sessionIdentityEnabled: true });

  const shared = changeOptionAction(flow, "menu", 0, pick);
  // The second option leads to pay too, so pay stays and a seventh step joins the six.
  expect(shared.nodes).toHaveLength(7);
  // The link to pay passes to the option that still uses it, and the new link at the end takes the
  // first option's number.
  expect(shared.edges.find(({ target }) => target === "pay")?.label).toBe("Opção 2");
  expect(shared.edges.at(-1)?.label).toBe("Opção 1");

  // One option leads to sub, but the settings name it as a menu as well. That counts as a need, so
  // it must remain a question.
  const named = { ...flow, settings: { menuContexts: { waiting: "sub" } } };
  expect(changeOptionAction(named, "menu", 2, pick).nodes.find(({ id }) => id === "sub")?.type).toBe(
    "question",
  );
});

test("a full menu takes no further option, not even the release", () => {
  // Spreading the string gives ten letters and so ten options, exactly limits.options.
  const full = { ...flow, nodes: [menuOf("menu", to(..."abcdefghij"))] };
  expect(() => addMenuOption(full, "menu", pick)).toThrow("no máximo 10 opções");
  // Here a full menu is answered with null, where addMenuOption throws.
  expect(installTrustUnlockOption(full, "menu")).toBeNull();
  const added = addMenuOption(flow, "sub", { kind: "submenu", label: "Mais", message: "" });
  expect(digits(added.nodes, "sub")).toEqual(["1 menu", "2 Mais"]);
  // The pick's empty message is replaced by a standard question, and the submenu starts with an
  // empty list, which still makes it a menu.
  expect(added.nodes.at(-1)).toMatchObject({
    type: "question",
    data: { message: "Escolha uma opção:", options: [] },
  });
});

test("the release becomes the second option, once", () => {
  const first = installTrustUnlockOption(flow, "menu")!;
  // Inserted at place 1, the release pushes the rest up by one: sub goes from 3 to 4, and the
  // label of its link with it.
  expect(digits(first.nodes, "menu")).toEqual(["1 pay", "2 Pedir desbloqueio", "3 pay", "4 sub", "5 "]);
  expect(first.edges.find(({ target }) => target === "sub")?.label).toBe("Opção 4");
  // Run on its own result, the operation adds neither a step nor a link.
  const again = installTrustUnlockOption({ ...flow, ...first }, "menu")!;
  expect(again.nodes).toHaveLength(first.nodes.length);
  expect(again.edges).toHaveLength(first.edges.length);
  const { edges } = installTrustUnlockOption({ ...flow, ...again }, "sub")!;
  // Installing it in a second menu adds one link, whose id must differ from all those present; a
  // repeated id would leave the set one short.
  expect(new Set(edges.map(({ id }) => id)).size).toBe(again.edges.length + 1);
});
