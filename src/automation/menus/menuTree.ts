/*
 * Turns a flow's steps and links into the rows of a tree. buildMenuTree goes from the start step,
 * then from the menus chosen for special situations, then from what is left, and one visited set
 * shared by these passes gives a step its full place once; a later meeting only points there. walk
 * lays plain sequences side by side, branch hangs options, outcomes and other links below a row,
 * and they call each other. The order of the passes matters, since what the first two didn't reach
 * counts as unconnected.
 */
import { normalizeSearchText } from "../../core/format/searchText";
import {
  type AutomationFlow,
  type FlowEdge,
  type FlowNode,
  isConditional,
  type MenuContext,
  type MenuOption,
} from "../flows/flow";
import { ownDiagnosis, ownTrustUnlock } from "../flows/panels/ispRules";

type OutcomeStatus = "ONLINE" | "OFFLINE" | "UNKNOWN" | "SUSPENDED";
type ItemKind = "node" | "option" | "outcome" | "link" | "context" | "fallback";

/** One row of the tree: a step, what a menu offers, or a situation of its own. */
export interface MenuTreeItem {
  /**
   * Finds the row in index. Keys such as node:pay or opt:menu:0 come from ids and places and so
   * survive a rebuild; a link's key also holds the index size and can change when rows are added
   * before it.
   */
  key: string;
  kind: ItemKind;
  label: string;
  subtitle?: string;
  /** How one gets here, where it isn't plain. */
  via?: string;
  children: MenuTreeItem[];
  issues: string[];
  /** The step that it shows, or to which it leads. */
  nodeId?: string | null;
  nodeType?: string | null;
  action?: string | null;
  /** Options: their menu and their place in it. */
  menuId?: string;
  optionIndex?: number;
  /** The step stands elsewhere in the tree already. */
  linkTo?: string;
  status?: OutcomeStatus;
  context?: MenuContext;
}

export interface MenuTree {
  roots: MenuTreeItem[];
  special: MenuTreeItem[];
  /** Steps that nothing leads to. */
  orphans: MenuTreeItem[];
  /**
   * Rows of all depths by key, in the order they were made.
   */
  index: Map<string, MenuTreeItem>;
  /**
   * The sum of the warnings in all rows.
   */
  issues: number;
}

export const treeContextLabels: { key: MenuContext; label: string }[] = [
  { key: "initial", label: "Menu inicial" },
  { key: "waiting", label: "Enquanto aguarda atendente" },
  { key: "outside", label: "Fora do horário" },
  { key: "closed", label: "Cliente volta após encerrar" },
];

/** Steps that look up the customer's connection, and go on by what they find. */
export const connectionActions = ["problema_internet", "consultar_status"];

export const connectionOutcomes: { status: OutcomeStatus; label: string }[] = [
  { status: "ONLINE", label: "Se a conexão estiver online" },
  { status: "OFFLINE", label: "Se a conexão estiver offline" },
  { status: "UNKNOWN", label: "Se o ERP não responder" },
  { status: "SUSPENDED", label: "Se o serviço estiver suspenso" },
];

/**
 * options is a count, the others are lengths in characters. aliases applies to the whole joined
 * text, line breaks included.
 */
export const limits = { options: 10, button: 20, message: 1500, aliases: 1000, name: 80 };

/** A step in a few words. */
export function stepShortLabel({ label, data, type }: FlowNode): string {
  // Empty texts are passed over as well as missing ones. Of “Olá!\nEscolha” only “Olá!” remains.
  const text = label || data?.message || type || "Etapa";
  return (String(text).split("\n")[0] ?? "").slice(0, 60);
}

/**
 * An empty options list still makes a menu; a question without any list doesn't, and is followed
 * by its links like other steps.
 */
export const isMenuNode = (node: FlowNode | undefined): node is FlowNode =>
  node?.type === "question" && Array.isArray(node.data?.options);

export const newGraphId = (prefix: string): string =>
  `${prefix}_${Date.now().toString(36)}${Math.random().toString(36).slice(2, 6)}`;

/**
 * The counterpart of the “opcao 2” form that resolveOptionTarget looks for in a normalized label;
 * changing the wording here would part the two.
 */
export const optionEdgeLabel = (digit: string | undefined): string => `Opção ${digit}`;

export const optionText = ({ label, text }: MenuOption): string => label || text || "Sem nome";

/** The step to which an option leads. Older menus don't say it themselves: there the links tell. */
export function resolveOptionTarget(
  { nodes = [], edges = [] }: AutomationFlow,
  menu: FlowNode,
  option: MenuOption,
  place: number,
): FlowNode | undefined {
  const node = (id: string | undefined) => nodes.find((one) => one.id === id);
  // Having the key decides, whatever it holds. An option that names no step, or one that is gone,
  // gives undefined, and the links are not consulted.
  if ("targetNodeId" in option) return node(option.targetNodeId);
  const leaving = edges.filter(({ source }) => source === menu.id);
  // Places count from 0 and these names from 1, so place 0 looks for node_opt_1. Both the link and
  // the step must exist for the name to count.
  const byWizard = `node_opt_${place + 1}`;
  if (leaving.some(({ target }) => target === byWizard) && node(byWizard)) return node(byWizard);
  const labelled = leaving.find(({ label }) => normalizeSearchText(label ?? "") === `opcao ${option.digit}`);
  // The link to node_fallback is left out before counting, or it would shift the options after it.
  // Links labelled for other options do count, so two options can arrive at the same step.
  const byPlace = leaving.filter(({ target }) => target !== "node_fallback")[place];
  // A labelled link wins even if its step is missing; the result is then undefined and not the
  // link at that place.
  return node((labelled ?? byPlace)?.target);
}

/** What happens after the look-up, and the menu that opens then, if one was chosen. */
function outcomeOf(flow: AutomationFlow, status: OutcomeStatus): { subtitle: string; menu?: FlowNode } {
  const { remoteReboot, outcomeMenus, onlineRestart, offlineAction, unknownAction } = ownDiagnosis(flow);
  const reboot = { offer: "Oferece reiniciar", automatic: "Reinicia" }[remoteReboot?.mode ?? ""];
  // An active reboot mode wins over a chosen outcome menu, which is then not returned and so not
  // drawn below this outcome. Suspension is exempt and goes on to its menu.
  if (status !== "SUSPENDED" && reboot) {
    return { subtitle: `${reboot} a ONU pelo ERP e pergunta se normalizou` };
  }
  const menu = flow.nodes?.find(({ id }) => id === outcomeMenus?.[status]);
  if (menu) return { subtitle: `Abre o menu “${stepShortLabel(menu)}”`, menu };
  // Settings that are absent fall to the ordinary text: onlineRestart must be exactly false, and
  // the two actions exactly "support", to change it.
  const toSupport = "Encaminha ao suporte";
  return {
    subtitle: {
      ONLINE: onlineRestart === false ? "Informa que está online" : "Orienta reiniciar o roteador",
      OFFLINE: offlineAction === "support" ? toSupport : "Orienta tirar da tomada e religar",
      UNKNOWN: unknownAction === "support" ? toSupport : "Oferece reinício e suporte",
      SUSPENDED:
        ownTrustUnlock(flow).onNoConnection === "offer"
          ? "Oferece o pedido de desbloqueio"
          : "Informa a suspensão e oferece suporte",
    }[status],
  };
}

const entryLabel = (edge: FlowEdge) => edge.label || (isConditional(edge) ? "Condição" : "Depois");

/** Reads a flow as a tree of steps, menus and options. It changes nothing. */
export function buildMenuTree(flow: AutomationFlow): MenuTree {
  const { nodes = [], edges = [], settings = {} } = flow;
  const byId = new Map(nodes.map((node) => [node.id, node]));
  const leaving = new Map<string, FlowEdge[]>();
  // Links keep the flow's order within each source, and the rows made from them follow it.
  for (const edge of edges) leaving.set(edge.source, [...(leaving.get(edge.source) ?? []), edge]);
  const visited = new Set<string>();
  const index = new Map<string, MenuTreeItem>();
  let issues = 0;

  // The index holds the same object that goes into the tree, so a subtitle, linkTo, child or
  // warning added later is seen through both.
  const make = (item: Omit<MenuTreeItem, "children" | "issues">): MenuTreeItem => {
    const made = { ...item, children: [], issues: [] };
    index.set(item.key, made);
    return made;
  };
  const warn = (item: MenuTreeItem, issue: string) => {
    item.issues.push(issue);
    issues++;
  };
  const stepOf = (node: FlowNode | undefined) => ({
    nodeId: node?.id ?? null,
    nodeType: node?.type ?? null,
    action: node?.data?.action || null,
  });
  // The index size keeps keys apart when one parent links to the same step twice.
  const link = (node: FlowNode, parent: string) =>
    make({
      key: `link:${parent}:${node.id}:${index.size}`,
      kind: "link",
      label: `Vai para “${stepShortLabel(node)}”`,
      subtitle: "Etapa que já aparece na árvore",
      nodeId: node.id,
    });

  /** Steps that follow each other plainly stand side by side; only where the way parts do they get children. */
  const walk = (first: FlowNode, list: MenuTreeItem[], parent: string, via?: string) => {
    let node: FlowNode | undefined = first;
    let above = parent;
    let entry = via;
    while (node) {
      // Ends loops: a way back to a step already shown becomes a link in the same list.
      if (visited.has(node.id)) {
        list.push(link(node, above));
        return;
      }
      // Marked before going deeper, so that a submenu leading back to this step finds it taken.
      visited.add(node.id);
      const options = isMenuNode(node) ? (node.data?.options ?? []) : undefined;
      const item: MenuTreeItem = make({
        key: `node:${node.id}`,
        kind: "node",
        label: stepShortLabel(node),
        ...stepOf(node),
        ...(entry && { via: entry }),
        ...(options && { subtitle: `${options.length} opções` }),
      });
      list.push(item);
      const out: FlowEdge[] = leaving.get(node.id) ?? [];
      const [only] = out;
      // An empty options list is truthy, so a menu without options still counts as parting. No
      // link at all also ends up in branch, which then adds nothing for it.
      const parts = options || connectionActions.includes(node.data?.action ?? "") || out.length !== 1;
      // A single link that has a label or a condition goes to branch too, because only there does
      // it get a via text.
      if (parts || !only || isConditional(only) || only.label) {
        branch(node, item);
        return;
      }
      node = byId.get(only.target);
      if (!node) warn(item, "A próxima etapa não existe mais.");
      // The way in belongs to the first step alone; those that follow plainly show none.
      above = item.key;
      entry = undefined;
    }
  };

  const branch = (node: FlowNode, item: MenuTreeItem) => {
    const out = leaving.get(node.id) ?? [];
    const used = new Set<FlowEdge>();
    for (const [place, option] of (isMenuNode(node) ? (node.data?.options ?? []) : []).entries()) {
      const target = resolveOptionTarget(flow, node, option, place);
      // Matched by step and not by label: each link from this menu to the option's step is taken
      // as shown. Otherwise that step would come up again below the options.
      for (const edge of out) if (edge.target === target?.id) used.add(edge);
      const own = make({
        key: `opt:${node.id}:${place}`,
        kind: "option",
        label: `${option.digit || place + 1} · ${optionText(option)}`,
        menuId: node.id,
        optionIndex: place,
        ...stepOf(target),
      });
      item.children.push(own);
      if (!target) {
        warn(own, "Escolha o que esta opção faz.");
        continue;
      }
      if (target.type === "start") warn(own, "A opção aponta para o início.");
      // No separate link row is made here; the option row itself carries the pointer and gets no
      // children.
      if (visited.has(target.id)) {
        own.subtitle = `Vai para “${stepShortLabel(target)}”`;
        own.linkTo = target.id;
        continue;
      }
      visited.add(target.id);
      if (isMenuNode(target)) own.subtitle = `Submenu · ${target.data?.options?.length ?? 0} opções`;
      // The option's row stands for its step, which gets no node row. What follows the step hangs
      // directly below: option “3 · sub” has sub's own options as children.
      branch(target, own);
    }
    if (connectionActions.includes(node.data?.action ?? "")) {
      for (const { status, label } of connectionOutcomes) {
        const { subtitle, menu } = outcomeOf(flow, status);
        const key = `out:${node.id}:${status}`;
        const own = make({ key, kind: "outcome", label, subtitle, nodeId: node.id, status });
        item.children.push(own);
        if (menu) walk(menu, own.children, key);
      }
    }
    // Links that no option accounts for, such as the way out for invalid answers. One whose step
    // is missing leaves a warning on the row it starts from.
    for (const edge of out.filter((one) => !used.has(one))) {
      const target = byId.get(edge.target);
      if (target) walk(target, item.children, item.key, entryLabel(edge));
      else warn(item, `Uma ligação aponta para uma etapa que não existe (${edge.label || "sem nome"}).`);
    }
  };

  const roots: MenuTreeItem[] = [];
  // Without a step of type start the first node begins the tree; without nodes there are no roots.
  const start = nodes.find(({ type }) => type === "start") ?? nodes[0];
  if (start) walk(start, roots, "root");

  const special = treeContextLabels.map(({ key: context, label }) => {
    const chosen = settings.menuContexts?.[context];
    const menu = byId.get(chosen ?? "");
    const standard = context === "initial" ? "Segue o início do fluxo" : "Usa o menu inicial";
    const key = `ctx:${context}`;
    const item = make({
      key,
      kind: "context",
      label,
      context,
      subtitle: menu ? `Menu “${stepShortLabel(menu)}”` : standard,
    });
    if (chosen && !menu) warn(item, "O menu escolhido não existe mais.");
    // A menu already in the tree is named in the subtitle only and not drawn twice.
    if (menu && !visited.has(menu.id)) walk(menu, item.children, key);
    return item;
  });
  special.push(
    make({
      key: "fallback",
      kind: "fallback",
      label: "Quando não entende ou demora",
      subtitle: settings.flowFallback ? "Regra própria deste fluxo" : "Padrão da empresa",
    }),
  );

  // Customers do get to a menu that opens after a second look-up, though no step leads there.
  const rechecked = new Set(Object.values(ownDiagnosis(flow).recheckMenus ?? {}));
  const orphans: MenuTreeItem[] = [];
  const loose = nodes.filter(({ id, type }) => !visited.has(id) && type !== "start");
  for (const node of loose) {
    // The list was made before these walks, so an earlier loose step may have led here in the
    // meantime.
    if (visited.has(node.id)) continue;
    const from = orphans.length;
    walk(node, orphans, "orphans");
    if (rechecked.has(node.id)) continue;
    // A walk can add several rows side by side: for loose steps a → b both are warned about, but
    // children below them are not.
    for (const item of orphans.slice(from)) warn(item, "Etapa sem ligação: o cliente nunca chega aqui.");
  }
  return { roots, special, orphans, index, issues };
}
