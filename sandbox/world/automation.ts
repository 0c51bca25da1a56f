/*
 * Holds the automation flows of each company, reports what a flow lacks and previews what it would
 * answer. `automationOf` starts a company with two flows, whose blocks come from `menu` and which
 * `addFlow` puts into the list. `checkFlow` and `simulate` only read the flow that they are given.
 * A flow is a graph: edges name their blocks by id, and a menu's options lead on either by a
 * target of their own or by the label of an edge.
 */
import type { AutomationFlow, FlowNode } from "../../src/automation/flows/flow";
import type { FlowSimulationResult, SimulationRequest } from "../../src/automation/simulation/flowSimulation";
import { type Company, companyState } from "./company";
import { nextId } from "./ids";
import { plain } from "./plain";

export interface HeldFlow extends AutomationFlow {
  id: number;
}

interface Automation {
  /**
   * Newest first, since `addFlow` puts each flow at the front.
   */
  flows: HeldFlow[];
  /** The record that each key has made. */
  made: Map<string, HeldFlow>;
}

/**
 * Builds a start block that leads to a menu, whose three options lead to an invoice, a connection
 * check and a person. The ids are the same in every flow, so they are unique only within one.
 */
const menu = (queues: Company["queues"]): Pick<AutomationFlow, "nodes" | "edges"> => {
  // The first queue whose name starts with "Suporte"; without one the block for a person names no
  // queue.
  const support = queues.find(({ name }) => name.startsWith("Suporte"))?.id ?? null;
  // Labels and targets are paired by place, so both lists must keep the same order: the second
  // label gets digit "2" and leads to "support".
  const options = ["Segunda via", "Minha internet parou", "Falar com uma pessoa"].map((label, place) => ({
    digit: String(place + 1),
    label,
    aliases: [],
    targetNodeId: ["invoice", "support", "human"][place] ?? "",
  }));
  const nodes: FlowNode[] = [
    { id: "start", type: "start", label: "Início", position: { x: 60, y: 200 }, data: {} },
    {
      id: "menu",
      type: "question",
      label: "Menu principal",
      position: { x: 340, y: 200 },
      data: { message: "Olá! Como posso ajudar?", options },
    },
    {
      id: "invoice",
      type: "action",
      label: "Enviar boleto/Pix",
      position: { x: 680, y: 60 },
      data: {
        action: "pedir_fatura",
        endpointKey: "finance.open_invoices",
        capabilityId: "finance.open_invoices",
        requiresConfirmation: false,
        message: "Localizei sua fatura. Segue o boleto e o Pix para pagamento:",
      },
    },
    {
      id: "support",
      type: "action",
      label: "Consultar conexão",
      position: { x: 680, y: 220 },
      data: {
        action: "consultar_status",
        endpointKey: "connection.status",
        capabilityId: "connection.status",
        requiresConfirmation: false,
        message: "Vou verificar a sua conexão.",
      },
    },
    {
      id: "human",
      type: "human",
      label: "Falar com uma pessoa",
      position: { x: 680, y: 380 },
      data: { message: "Vou chamar alguém da equipe.", action: "falar_humano", queueId: support },
    },
  ];
  // The label repeats the option's digit, as in "Opção 2". `simulate` looks for exactly this text
  // when an option has no target of its own, so the two must change together.
  const edges = [
    { id: "e-start-menu", source: "start", target: "menu", label: "" },
    ...options.map(({ digit, targetNodeId }) => ({
      id: `e-menu-${targetNodeId}`,
      source: "menu",
      target: targetNodeId,
      label: `Opção ${digit}`,
    })),
  ];
  return { nodes, edges };
};

/**
 * `addFlow` gives every flow this same object and no copy, so a change made inside it through one
 * flow would show in all of them.
 */
const defaults = {
  trustUnlock: {
    expectedDays: 3,
    onNoConnection: "inform",
    messages: {
      confirm: "Posso liberar seu acesso por alguns dias. Confirma?",
      success: "Pronto, seu acesso foi liberado.",
      denied: "O provedor não autorizou a liberação agora.",
      notSuspended: "Seu acesso não está suspenso.",
      already: "Já existe uma liberação em andamento.",
      unknown: "Não consegui confirmar a liberação.",
      unavailable: "A liberação não está disponível no momento.",
      cancelled: "Tudo bem, nada foi alterado.",
    },
  },
  connectionTroubleshooting: {
    onlineRestart: true,
    offlineAction: "restart",
    unknownAction: "support",
    remoteReboot: { mode: "offer", waitSeconds: 120, maxPerTicket: 1, minIntervalMinutes: 30 },
    messages: {
      checking: "Estou verificando a sua conexão.",
      rechecking: "Vou conferir de novo.",
      online: "Sua conexão está ativa.",
      offline: "Seu equipamento está sem conexão.",
      guidance: "Desligue o roteador da tomada por 30 segundos e ligue de novo.",
      confirmation: "Você já reiniciou o equipamento?",
      unknown: "Não consegui confirmar o estado da conexão.",
      stillOffline: "Ainda está sem conexão.",
      support: "Vou chamar o suporte.",
      resolved: "Que bom que voltou!",
      more: "Posso ajudar em algo mais?",
      suspended: "O acesso está suspenso por pendência financeira.",
      identity: "Informe o CPF do titular.",
      rebootOffer: "Posso reiniciar o equipamento à distância?",
      rebooting: "Reiniciando o equipamento.",
      rebootRecheck: "Vou conferir depois do reinício.",
    },
    buttons: {
      connection_manual_restart: "Vou reiniciar",
      connection_restart_done: "Já reiniciei",
      connection_support: "Falar com suporte",
      connection_more: "Mais opções",
      connection_no_browsing: "Não navega",
      connection_no_wifi: "Sem Wi-Fi",
      connection_slow: "Está lenta",
      connection_resolved: "Resolveu",
      connection_unresolved: "Não resolveu",
      session_invoices: "Ver faturas",
      connection_remote_reboot: "Reiniciar à distância",
      connection_remote_reboot_no: "Agora não",
    },
  },
};

/**
 * The caller gets the held object itself, so what it changes afterwards also changes the flow in
 * the list.
 */
export function addFlow(automation: Automation, record: Partial<AutomationFlow>): HeldFlow {
  const now = new Date().toISOString();
  // Only the name can be replaced by the record. Id, status, editor defaults and times come after
  // it, so a copied or published record still starts as a new draft.
  const flow = {
    name: "",
    ...record,
    id: nextId("automationFlow"),
    status: "draft",
    editorDefaults: defaults,
    createdAt: now,
    updatedAt: now,
  };
  automation.flows.unshift(flow);
  return flow;
}

export const automationOf = companyState<Automation>((company) => {
  const automation: Automation = { flows: [], made: new Map() };
  const settings = { segment: "isp", mode: "hybrid", sessionTtlMinutes: 10 };
  const shared = { triggerMode: "intent", settings, ...menu(company.queues) };
  // One leaves it to the digits of its links where the options lead, as older ones do.
  const older = (shared.nodes ?? []).map((node) =>
    node.data?.options
      ? {
          ...node,
          data: {
            ...node.data,
            options: node.data.options.map(({ targetNodeId: _target, ...option }) => option),
          },
        }
      : node,
  );
  // Added first so that it ends up second, behind the main flow.
  addFlow(automation, {
    ...shared,
    nodes: older,
    name: "Plantão de fim de semana",
    description: "Rascunho para os sábados",
    whatsappIds: [],
    whatsappId: null,
  });
  // A company without connections gets a main flow tied to none: an empty list and null.
  const first = company.connections[0]?.id;
  const main = addFlow(automation, {
    ...shared,
    name: "Atendimento principal",
    description: "Responde a quem escreve para o provedor",
    whatsappIds: first ? [first] : [],
    whatsappId: first ?? null,
  });
  // Has to come after `addFlow`, which makes a draft of whatever it is given.
  main.status = "published";
  return automation;
});

/** What must be there before a flow may answer anybody. */
export function checkFlow({ nodes = [], edges = [], settings = {} }: AutomationFlow) {
  // Errors alone make a flow invalid; a question without a message is just a warning.
  const errors: string[] = [];
  if (!nodes.some(({ type }) => type === "start")) errors.push("O fluxo precisa de um bloco de início.");
  // A single block has nothing to be connected to, so it passes without edges.
  if (nodes.length > 1 && edges.length === 0) errors.push("Nenhum bloco está conectado.");
  const empty = nodes.filter(({ type, data }) => type === "question" && !data?.message);
  const warnings = empty.map(({ label, id }) => `A pergunta "${label || id}" não diz nada ao cliente.`);
  const summary = {
    nodes: nodes.length,
    edges: edges.length,
    hasFallback: Boolean(settings.botFallbackEnabled),
  };
  return { valid: errors.length === 0, errors, warnings, summary };
}

/** What the flow would answer to a message, without doing anything. */
export function simulate(flow: AutomationFlow, sent: SimulationRequest): FlowSimulationResult {
  const { nodes = [], edges = [], settings = {} } = flow;
  const node = (id: string | undefined) => nodes.find((one) => one.id === id);
  const start = nodes.find(({ type }) => type === "start");
  // Follows the first edge that leaves the step. Without a step, an edge or the block it names,
  // the result is undefined.
  const after = (step: FlowNode | undefined) => node(edges.find(({ source }) => source === step?.id)?.target);
  // A start block that leads nowhere stands for itself; without a start there is no first block.
  // The loop below takes at most as many steps as there are blocks, so actions that lead in a
  // circle can't hold it forever.
  let first = after(start) ?? start;
  // Steps before the menu, such as asking who writes, answer nothing by themselves.
  for (let steps = nodes.length; steps > 0 && first?.type === "action"; steps--)
    first = after(first) ?? first;
  const context = sent.menuContext && settings.menuContexts?.[sent.menuContext];
  // The block that the message answers: the menu named by the request, else the one its context
  // stands for, else the first. An id that no block has falls through to the next choice.
  const at = node(sent.menuId) ?? node(context || undefined) ?? first;
  const options = at?.data?.options ?? [];
  // The words of the options go through the same `plain` and `trim` below; both sides must be
  // treated alike or they would stop matching.
  const text = plain(sent.message ?? "").trim();
  // Describes the step that answers, while `at` remains the block where the message arrived. If
  // the step has no options, `menuId` stays with `at`: after "2" in the main menu the answer comes
  // from "support", but the next message is still read against "menu". `visited` names a block
  // once when both are the same.
  const tell = (step: FlowNode | undefined, matched: boolean): FlowSimulationResult => ({
    responsePreview: step?.data?.message ?? "",
    buttons: (step?.data?.options ?? []).map(({ digit = "", label = "" }) => ({ id: digit, title: label })),
    nextAction: step
      ? {
          type: step.type,
          id: step.id,
          label: step.label ?? step.id,
          data: { queueId: step.data?.queueId ?? null },
        }
      : null,
    menuId: step?.data?.options?.length ? step.id : (at?.id ?? null),
    queueId: step?.data?.queueId ?? null,
    normalizedText: text,
    inputMessage: sent.message ?? "",
    matched,
    previewMode: options.length > 0 ? "menu" : "block",
    requiresIdentification: Boolean(step?.data?.capabilityId),
    ...(sent.diagnosticStatus &&
      step?.data?.capabilityId === "connection.status" && {
        diagnosticNote: `Resultado simulado da conexão: ${sent.diagnosticStatus}.`,
      }),
    visited: [at, ...(step === at ? [] : [step])].flatMap((one) =>
      one ? [{ label: one.label ?? one.id }] : [],
    ),
  });
  // An empty message chooses nothing, so the current block is shown as it stands.
  if (!text) return tell(at, true);
  // The whole message must equal the digit, the label or an alias: "2" and "Minha internet parou"
  // choose the same option, a sentence containing them doesn't.
  const option = options.find(({ digit, label = "", aliases = [] }) =>
    [digit ?? "", label, ...aliases].some((word) => plain(word).trim() === text),
  );
  // The same block answers again, marked as unmatched.
  if (!option) return { ...tell(at, false), fallbackAttempts: 1 };
  // Serves options without a target, as in the seeded draft: digit "2" finds the edge from "menu"
  // labelled "Opção 2" and so reaches "support". If neither way leads to a block, the preview is
  // empty and has no next action, yet still counts as matched.
  const link = edges.find(({ source, label }) => source === at?.id && label === `Opção ${option.digit}`);
  return tell(node(option.targetNodeId) ?? node(link?.target), true);
}
