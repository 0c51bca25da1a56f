/*
 * Offers a fixed list of ready-made menu flows and turns a chosen one into a flow of the company.
 * Template steps name queues by role; making a flow swaps each role for a queue id, applies the
 * caller's answers and draws edges from the menu's options. The templates are built once and
 * shared between companies, so the nodes are copied rather than changed. Both routes demand the
 * same permission, and a repeated idempotency key returns the flow made the first time.
 */
import type { FlowNode } from "../../src/automation/flows/flow";
import type { FlowTemplate } from "../../src/automation/templates/flowTemplate";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { permitted } from "../session";
import { addFlow, automationOf } from "../world/automation";

const finance = { key: "financeiro", label: "Equipe do financeiro" };
const support = { key: "suporte", label: "Equipe de suporte" };
const general = { key: "geral", label: "Equipe de atendimento geral" };

/**
 * One menu option together with the step it leads to; the label serves both. The place in the list
 * ties them: the third line gets digit "3", the target and node id "step3", and y = 40 + 150 * 2 =
 * 340. An action of "falar_humano" makes the step a "human" node, anything else an "action" node.
 */
type Line = [label: string, step: Partial<FlowNode["data"]> & { queueRole: string }];
const invoices: Line = ["2ª via / PIX", { action: "pedir_fatura", queueRole: "financeiro" }];
const connection: Line = ["Sem conexão", { action: "problema_internet", queueRole: "suporte" }];
const person = (label: string, queueRole: string): Line => [label, { action: "falar_humano", queueRole }];

/** A menu with a step behind each line. */
const menuNodes = (...lines: Line[]): FlowNode[] => [
  { id: "start", type: "start", label: "Início", position: { x: 60, y: 200 }, data: {} },
  {
    id: "menu",
    type: "question",
    label: "Menu principal",
    position: { x: 340, y: 200 },
    data: {
      message: "Olá! Como podemos ajudar? Escolha uma opção:",
      options: lines.map(([label], place) => ({
        digit: String(place + 1),
        label,
        targetNodeId: `step${place + 1}`,
      })),
    },
  },
  ...lines.map(([label, data], place) => ({
    id: `step${place + 1}`,
    type: data.action === "falar_humano" ? "human" : "action",
    label,
    position: { x: 680, y: 40 + 150 * place },
    data: { message: `${label}: um momento, por favor.`, ...data },
  })),
];

/**
 * The key takes the first word of the name, so "Autoatendimento" for "sgp" becomes
 * "sgp-autoatendimento". Two templates of one provider therefore need names with different first
 * words, or the lookup by key would find just the earlier one. The finance and support roles are
 * listed whichever lines are passed.
 */
const provider = (erpProvider: string, name: string, ...lines: Line[]): FlowTemplate => ({
  key: `${erpProvider}-${name.split(" ")[0]?.toLowerCase()}`,
  name: `${name} ${erpProvider === "sgp" ? "SGP" : "HubSoft"}`,
  description: "Identifica o cliente e consulta as faturas antes de chamar a equipe.",
  category: "Provedores",
  nodes: menuNodes(...lines),
  settings: {
    providerTemplate: true,
    erpProvider,
    requiredCapabilities: ["customer.lookup", "finance.open_invoices"],
    queueRoles: [finance, support],
    requiresAi: false,
    requiresButtons: false,
    mode: "keyword",
  },
});

/**
 * Keys have to be unique, because the lookup takes the first match. Description, category and most
 * settings may be left out; a missing description becomes empty text when the flow is made.
 */
const templates: FlowTemplate[] = [
  {
    key: "ready-complete-hubsoft",
    name: "Provedor completo",
    nodes: menuNodes(invoices, connection, person("Falar com atendente", "geral")),
    settings: {
      readyProfile: { key: "complete", version: 3 },
      providerTemplate: true,
      erpProvider: "hubsoft",
      requiredCapabilities: ["customer.lookup", "finance.open_invoices"],
      queueRoles: [finance, support, general],
    },
  },
  {
    key: "ready-basic",
    name: "Atendimento básico",
    nodes: menuNodes(
      person("Financeiro", "financeiro"),
      person("Suporte", "suporte"),
      person("Outros assuntos", "geral"),
    ),
    settings: { readyProfile: { key: "basic", version: 2 }, queueRoles: [finance, support, general] },
  },
  {
    key: "ready-financial-hubsoft",
    name: "Financeiro",
    nodes: menuNodes(invoices, person("Falar com o financeiro", "financeiro")),
    settings: {
      readyProfile: { key: "financial", version: 2 },
      providerTemplate: true,
      erpProvider: "hubsoft",
      requiredCapabilities: ["customer.lookup", "finance.open_invoices"],
      queueRoles: [finance],
    },
  },
  provider("hubsoft", "Autoatendimento", invoices, connection),
  provider("sgp", "Autoatendimento", invoices, connection),
  provider("hubsoft", "Cobrança", invoices, person("Negociar", "financeiro")),
  {
    key: "comercio",
    name: "Loja e pedidos",
    description: "Separa pedidos novos, entregas e trocas.",
    category: "Comércio",
    nodes: menuNodes(person("Fazer um pedido", "geral"), person("Minha entrega", "geral")),
    settings: { requiresAi: false },
  },
  {
    key: "agenda",
    name: "Agendamento de visitas",
    description: "Pergunta o dia e encaminha para quem agenda.",
    nodes: menuNodes(person("Agendar", "geral"), person("Remarcar", "geral")),
    settings: { requiresAi: true },
  },
];

/**
 * Every answer may be missing. The queueBindings keys are role names such as "financeiro", and
 * their values are queue ids.
 */
interface Answers {
  name?: string;
  queueBindings?: Record<string, number>;
  channelId?: number;
  calendarId?: string | number;
  greeting?: string;
}

/** Flows that the back end makes whole, for the company to go on with. */
const automationTemplates: Resource = (app) => {
  app.get("/automation-flows/templates", async (request) => {
    permitted(request, "company.manage_integrations");
    return templates;
  });

  app.post<{ Params: { key: string }; Body: Answers }>(
    "/automation-flows/templates/:key",
    async (request) => {
      const { company } = permitted(request, "company.manage_integrations");
      const template =
        templates.find(({ key }) => key === request.params.key) ?? refuse(404, "ERR_NOT_FOUND");
      const automation = automationOf(company);
      // The key alone decides, within the company: a repeat gets the first flow back even when it
      // names another template or brings other answers. Without the header nothing is remembered,
      // and each request makes a new flow.
      const header = String(request.headers["idempotency-key"] ?? "");
      const known = automation.made.get(header);
      if (known) return known;

      const {
        name = template.name,
        queueBindings = {},
        channelId,
        calendarId,
        greeting,
      } = request.body ?? {};
      const { readyProfile, erpProvider } = template.settings ?? {};
      const nodes = (template.nodes ?? []).map((node) => {
        // Takes queueRole out of the data, so the finished flow holds a queue id and no role.
        const { queueRole, ...data } = node.data ?? {};
        // The caller's binding wins, then the company's first queue, then null, which leaves
        // queueId out altogether. With bindings { financeiro: 7 }, an invoice step gets queue 7
        // and a support step the first queue. Nodes without a role, such as the start and the
        // menu, get no queue.
        const queueId = queueRole
          ? (queueBindings[String(queueRole)] ?? company.queues[0]?.id ?? null)
          : null;
        return {
          ...node,
          data: {
            ...data,
            ...(queueId && { queueId }),
            ...(node.id === "menu" && greeting && { message: greeting }),
          },
        };
      });
      // Read from the copied nodes, relying on the id "menu" that menuNodes gives.
      const links = nodes.find(({ id }) => id === "menu")?.data?.options ?? [];
      // Each option yields one edge, so digit "1" to "step1" becomes "e-menu-step1" with the label
      // "Opção 1". Edges and options state the same links and have to agree. The calendar is kept
      // only for templates with a ready profile, and the segment is "isp" only where a provider is
      // set.
      const flow = addFlow(automation, {
        name,
        description: template.description ?? "",
        triggerMode: "intent",
        nodes,
        edges: [
          { id: "e-start-menu", source: "start", target: "menu", label: "" },
          ...links.map(({ digit, targetNodeId = "" }) => ({
            id: `e-menu-${targetNodeId}`,
            source: "menu",
            target: targetNodeId,
            label: `Opção ${digit}`,
          })),
        ],
        whatsappIds: channelId ? [channelId] : [],
        whatsappId: channelId ?? null,
        settings: {
          segment: erpProvider ? "isp" : "general",
          mode: "hybrid",
          ...(readyProfile && { readyProfile, calendarId }),
        },
      });
      // Stored after addFlow, so an attempt that fails there is not remembered and can be repeated
      // with the same key.
      if (header) automation.made.set(header, flow);
      return flow;
    },
  );
};

export default automationTemplates;
