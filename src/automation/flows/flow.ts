import { asList } from "../../core/data/records";
import type { FlowImageEntry } from "./panels/blockMedia";
import type { FlowFallback } from "./panels/flowFallback";

export type BlockType =
  "start" | "message" | "question" | "condition" | "action" | "api" | "ai" | "human" | "timer" | "end";

export interface MenuOption {
  digit?: string;
  label?: string;
  text?: string;
  action?: string;
  aliases?: string[];
  /** The block to which it leads. */
  targetNodeId?: string;
}

/** What a block holds, by its type. What this client doesn't know stays as it was read. */
export interface BlockData {
  [key: string]: unknown;
  message?: string;
  media?: FlowImageEntry[];
  flowFallback?: FlowFallback | null;
  options?: MenuOption[];
  action?: string;
  endpointKey?: string;
  capabilityId?: string;
  requiresConfirmation?: boolean;
  aliases?: string[];
  queueId?: number | null;
  timeoutMinutes?: number;
  closeTicket?: boolean;
  closeMessage?: string;
}

export interface FlowNode {
  id: string;
  type: BlockType | (string & {});
  label?: string;
  /** The upper left corner on the map. */
  position?: { x: number; y: number };
  data?: BlockData;
}

export interface FlowEdge {
  id: string;
  source: string;
  target: string;
  label?: string;
  /** Written by the back end only; this client carries it along. */
  condition?: object | null;
}

export type MenuContext = "initial" | "waiting" | "outside" | "closed";

export interface FlowSettings {
  [key: string]: unknown;
  segment?: string;
  mode?: string;
  sessionTtlMinutes?: number;
  closeMessage?: string;
  flowFallback?: FlowFallback | null;
  menuContexts?: Partial<Record<MenuContext, string | null>>;
  satisfactionMode?: string;
  readyProfile?: { key?: string; version?: string | number } | null;
}

/** What the back end does before, or in place of, an agent. */
export interface AutomationFlow {
  [key: string]: unknown;
  id?: number;
  name: string;
  description?: string;
  status?: string;
  nodes?: FlowNode[];
  edges?: FlowEdge[];
  /** The connections on which it answers; none means all of them. */
  whatsappIds?: number[];
  /** The first of them. */
  whatsappId?: number | null;
  settings?: FlowSettings;
  /** Texts and values that the back end proposes where the flow has none. */
  editorDefaults?: { trustUnlock?: object; connectionTroubleshooting?: object } | null;
}

interface BlockLook {
  value: BlockType;
  label: string;
  color: string;
  help: string;
}

export const blockTypes: BlockLook[] = [
  {
    value: "start",
    label: "Inicio",
    color: "#159be8",
    help: "Ponto de entrada do atendimento. Todo fluxo precisa começar aqui.",
  },
  {
    value: "message",
    label: "Mensagem",
    color: "#0ea5e9",
    help: "Envie uma mensagem simples para orientar o cliente.",
  },
  {
    value: "question",
    label: "Pergunta",
    color: "#7c3aed",
    help: "Peça um dado do cliente, como CPF/CNPJ, contrato, login ou opção do menu.",
  },
  {
    value: "condition",
    label: "Condicao",
    color: "#f59e0b",
    help: "Separe caminhos: se respondeu boleto vai para financeiro; se pediu suporte vai para técnico.",
  },
  {
    value: "action",
    label: "Acao",
    color: "#16a34a",
    help: "Execute uma ação real: consultar ERP, enviar boleto, abrir chamado ou transferir.",
  },
  {
    value: "api",
    label: "API/ERP",
    color: "#0f766e",
    help: "Chame um endpoint externo já configurado para buscar dados reais.",
  },
  {
    value: "ai",
    label: "IA",
    color: "#9333ea",
    help: "Use IA quando a empresa tiver provedor ativo e limite disponível.",
  },
  {
    value: "human",
    label: "Humano",
    color: "#dc2626",
    help: "Transfira para uma fila humana com histórico preservado.",
  },
  {
    value: "timer",
    label: "Inatividade",
    color: "#475569",
    help: "Trate inatividade, pergunta novamente ou transfira/encerre com segurança.",
  },
  { value: "end", label: "Fim", color: "#64748b", help: "Finalize o fluxo com mensagem clara." },
];

/** How a block of this type looks, also of one that we don't know. */
export const blockLook = (type: string): { label: string; color: string; help: string } =>
  blockTypes.find(({ value }) => value === type) ?? {
    label: type,
    color: "#159be8",
    help: "Configure o bloco com uma mensagem clara, uma ação real e o próximo caminho do atendimento.",
  };

export const flowSegments = [
  {
    value: "general",
    label: "Geral",
    description: "Atendimento universal: vendas, financeiro, suporte e agenda.",
  },
  {
    value: "isp",
    label: "ISP / Provedor",
    description: "Foco total em internet: boleto, Hubsoft, PPPoE, ONU, planos e NOC.",
  },
  {
    value: "commerce",
    label: "Comercio",
    description: "Produtos, pedidos, entregas, pagamentos e pos-venda.",
  },
  { value: "delivery", label: "Delivery", description: "Cardapio, pedido, entrega e pagamento." },
  {
    value: "services",
    label: "Servicos",
    description: "Orcamentos, agendamentos e atendimento tecnico/comercial.",
  },
  {
    value: "clinic",
    label: "Clinica",
    description: "Consultas, exames, retornos e financeiro com cuidado LGPD.",
  },
  {
    value: "public_health",
    label: "Secretaria de Saude",
    description: "Consultas, exames, regulacao, farmacia, TFD e ouvidoria.",
  },
  {
    value: "laboratory",
    label: "Laboratorio",
    description: "Exames, preparo, resultados, coleta e convenios.",
  },
];

export const defaultCloseMessage =
  "Atendimento finalizado. Se precisar de mais alguma coisa, e so chamar por aqui.";

export const newFlowDocument = (settings: FlowSettings = {}): AutomationFlow => ({
  name: "Novo fluxo de atendimento",
  description: "Fluxo personalizado para ISP, comercio, servicos ou atendimento geral",
  status: "draft",
  triggerMode: "intent",
  whatsappId: null,
  whatsappIds: [],
  nodes: [
    { id: "start", type: "start", label: "Inicio", position: { x: 80, y: 160 }, data: {} },
    {
      id: "welcome",
      type: "message",
      label: "Mensagem inicial",
      position: { x: 340, y: 160 },
      data: { message: "Ola! Como posso ajudar?" },
    },
  ],
  edges: [{ id: "e-start-welcome", source: "start", target: "welcome", label: "" }],
  settings: {
    segment: "general",
    mode: "hybrid",
    sessionTtlMinutes: 10,
    closeOnThanks: true,
    closeMessage: defaultCloseMessage,
    ...settings,
  },
});

/** What a block begins with. */
export function newBlockData(type: string, settings: FlowSettings = {}): BlockData {
  switch (type) {
    case "message":
      return { message: "Mensagem automatica" };
    case "question":
      return { message: "Qual opcao deseja?" };
    case "timer":
      return {
        timeoutMinutes: Number(settings.sessionTtlMinutes) || 10,
        closeTicket: true,
        closeMessage: settings.closeMessage || "Atendimento finalizado por inatividade.",
      };
    case "action":
      return { action: "" };
    default:
      return {};
  }
}

/** What only the back end gives a record; a new one is sent without it. */
const saveStrippedKeys = ["id", "status", "createdAt", "updatedAt", "idempotencyKey", "requestHash"];

export const newRecordOf = (flow: AutomationFlow): object =>
  Object.fromEntries(Object.entries(flow).filter(([key]) => !saveStrippedKeys.includes(key)));

export const isPublished = ({ status }: Pick<AutomationFlow, "status">): boolean => status === "published";
/** The status of a flow that may have been published: nobody knows it until it is read again. */
export const unknownStatus = "unknown";
export const mayBeLive = (flow: Pick<AutomationFlow, "status">): boolean =>
  isPublished(flow) || flow.status === unknownStatus;
export function statusLabel(flow: Pick<AutomationFlow, "status">): string {
  if (flow.status === unknownStatus) return "—";
  return isPublished(flow) ? "Publicado" : "Rascunho";
}

/** The connections on which a flow answers; none means all. */
export function connectionIds({ whatsappIds, whatsappId }: AutomationFlow): number[] {
  if (whatsappIds?.length) return whatsappIds.map(Number);
  return whatsappId ? [Number(whatsappId)] : [];
}

export function connectionNames(flow: AutomationFlow, connections: { id: number; name: string }[]): string {
  const names = connectionIds(flow).map(
    (id) => connections.find((connection) => connection.id === id)?.name ?? `#${id}`,
  );
  return names.join(", ") || "Todas as conexoes";
}

const lists = ["options", "aliases", "media"] as const;

/** What a block holds; a list that is none counts as missing. */
function wholeData(data: BlockData | null | undefined): BlockData {
  const broken = lists.filter((key) => data?.[key] && !Array.isArray(data[key]));
  return broken.length > 0
    ? { ...data, ...Object.fromEntries(broken.map((key) => [key, undefined])) }
    : (data ?? {});
}

/** An older flow has empty columns where it has no steps, links, settings or content. */
export const wholeFlow = <Flow extends AutomationFlow>(flow: Flow): Flow => ({
  ...flow,
  nodes: nodesOf(flow).map((node) => ({ ...node, data: wholeData(node.data) })),
  edges: edgesOf(flow),
  settings: flow.settings ?? {},
});

/** A link on which the back end has set a condition. */
export const isConditional = ({ condition }: FlowEdge): boolean =>
  Boolean(condition) && Object.keys(condition ?? {}).length > 0;

export const nodesOf = ({ nodes }: AutomationFlow): FlowNode[] => asList(nodes);
export const edgesOf = ({ edges }: AutomationFlow): FlowEdge[] => asList(edges);

/** The questions with options, which customers see as menus. */
export const menusOf = (nodes: FlowNode[] | undefined): FlowNode[] =>
  (nodes ?? []).filter(({ type, data }) => type === "question" && Boolean(data?.options?.length));

/** Steps to choose from, by what they are called or say. */
export const stepChoices = (nodes: FlowNode[]) =>
  nodes.map(({ id, label, data }) => ({ value: id, label: label || data?.message || id }));
