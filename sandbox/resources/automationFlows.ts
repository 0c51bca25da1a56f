/*
 * Serves a company's automation flows: listing, creating, editing, deleting, checking, publishing
 * and trying them out, plus a fixed catalogue of what the ERP can do. Every route checks the right
 * to manage integrations and works only on flows of the requester's own company. Flows are stored
 * as they were saved, and reading returns completed copies. A flow goes live only through
 * publishing, which requires it to pass the check and sends competing flows back to draft.
 */
import type { FastifyRequest } from "fastify";
import { type AutomationFlow, type BlockData, nodesOf } from "../../src/automation/flows/flow";
import type { SimulationRequest } from "../../src/automation/simulation/flowSimulation";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { permitted } from "../session";
import { addFlow, automationOf, checkFlow, type HeldFlow, simulate } from "../world/automation";

/**
 * An entry that can't be selected carries a reason to show in its place, as the one for opening
 * tickets does.
 */
const capabilities = [
  {
    id: "customer.lookup",
    label: "Identificar cliente",
    description: "Localiza o cadastro no ERP.",
    menuLabel: "Meu cadastro",
    action: "identificar_cliente",
    aliases: ["cadastro"],
    selectable: true,
    requiresIdentification: false,
    requiresConfirmation: false,
  },
  {
    id: "finance.open_invoices",
    label: "Enviar faturas",
    description: "Envia boleto e Pix das faturas em aberto.",
    menuLabel: "Segunda via e Pix",
    action: "pedir_fatura",
    aliases: ["boleto", "pix", "fatura"],
    selectable: true,
    requiresIdentification: true,
    requiresConfirmation: false,
  },
  {
    id: "finance.trust_unlock",
    label: "Liberação de confiança",
    description: "Libera o acesso por alguns dias.",
    menuLabel: "Desbloqueio de confiança",
    action: "liberacao_confianca",
    aliases: ["desbloqueio"],
    selectable: true,
    requiresIdentification: true,
    requiresConfirmation: true,
  },
  {
    id: "connection.status",
    label: "Consultar conexão",
    description: "Verifica se o cliente está conectado.",
    menuLabel: "Estou sem internet",
    action: "consultar_status",
    aliases: ["sem internet", "caiu"],
    selectable: true,
    requiresIdentification: true,
    requiresConfirmation: false,
  },
  {
    id: "connection.restart",
    label: "Reiniciar conexão",
    description: "Reinicia a conexão do cliente.",
    menuLabel: "Reiniciar conexão",
    action: "reiniciar_conexao",
    aliases: ["reiniciar"],
    selectable: true,
    requiresIdentification: true,
    requiresConfirmation: true,
  },
  {
    id: "support.ticket.create",
    label: "Abrir chamado",
    description: "Abre um chamado técnico no ERP.",
    reason: "O ERP desta empresa não recebe chamados.",
    menuLabel: "Abrir chamado",
    action: "abrir_chamado",
    aliases: ["chamado"],
    selectable: false,
    requiresIdentification: true,
    requiresConfirmation: false,
  },
];

/** A reading fills in what a save has left out, and leaves out what starts a flow. Empty blocks have an empty column. */
const filled = ({ triggerMode: _mode, ...flow }: HeldFlow): HeldFlow => ({
  ...flow,
  nodes: nodesOf(flow).map(({ data, ...node }) => ({
    ...node,
    data: (Object.keys(data ?? {}).length > 0 ? { aliases: [], queueId: null, ...data } : null) as BlockData,
  })),
});

/** The flows that answer customers before a person does. */
const automationFlows: Resource = (app) => {
  type ById = { Params: { id: string } };
  const manager = (request: FastifyRequest) => permitted(request, "company.manage_integrations").company;
  // Covers both the right and the lookup. The search is limited to the requester's company, so the
  // id of another company's flow isn't found.
  const flowOf = (request: FastifyRequest<ById>): HeldFlow =>
    findById(automationOf(manager(request)).flows, request.params.id);

  // The copies leave the stored flows untouched. A block with data gains an empty alias list and a
  // null queue where it has none, a block with empty data reads as null, and triggerMode is
  // removed.
  app.get("/automation-flows", async (request) => automationOf(manager(request)).flows.map(filled));
  app.get<ById>("/automation-flows/:id", async (request) => filled(flowOf(request)));
  app.post<{ Body: Partial<AutomationFlow> }>("/automation-flows", async (request) => {
    const automation = automationOf(manager(request));
    const key = String(request.headers["idempotency-key"] ?? "");
    // A repeated request with the same key gets the flow made the first time and its body is
    // ignored, so a retry doesn't create a duplicate. Without the header the key is empty and
    // isn't remembered, so each request makes a new flow.
    const flow = automation.made.get(key) ?? addFlow(automation, request.body);
    if (key) automation.made.set(key, flow);
    return filled(flow);
  });
  app.put<ById & { Body: Partial<AutomationFlow> }>("/automation-flows/:id", async (request) => {
    const flow = flowOf(request);
    // Read before the body is applied and written back after it, so a save can't change these
    // four. In particular, a status in the body doesn't publish a flow.
    const { id, status, createdAt, editorDefaults } = flow;
    const updatedAt = new Date().toISOString();
    return Object.assign(flow, request.body, { id, status, createdAt, editorDefaults, updatedAt });
  });
  app.delete<ById>("/automation-flows/:id", async (request) => {
    const { flows } = automationOf(manager(request));
    // The lookup inside the call runs before splice and refuses an unknown id, so indexOf doesn't
    // yield -1 and remove the wrong flow.
    flows.splice(flows.indexOf(flowOf(request)), 1);
    return {};
  });

  app.post<ById>("/automation-flows/:id/validate", async (request) => checkFlow(flowOf(request)));
  app.post<ById>("/automation-flows/:id/publish", async (request) => {
    const flow = flowOf(request);
    // Checked before any status changes, so a refused publish leaves the flow that is live now in
    // place.
    if (!checkFlow(flow).valid) refuse(400, "O fluxo tem ajustes obrigatórios.");
    const { flows } = automationOf(manager(request));
    // Compares the sorted lists as text, so 3,1 and 1,3 are the same set. A missing list and an
    // empty one both become an empty text and match each other. Sets that merely overlap, such as
    // 1 and 1,3, don't match.
    const same = (one: HeldFlow) =>
      String(one.whatsappIds?.toSorted() ?? "") === String(flow.whatsappIds?.toSorted() ?? "");
    // The flow matches itself and is set to draft here too, so its own status has to be set after
    // the loop.
    for (const other of flows.filter(same)) other.status = "draft";
    flow.status = "published";
    return {};
  });
  // Runs the flow as it is stored, whatever its status, so a draft can be tried before it is
  // published.
  app.post<ById & { Body: SimulationRequest }>("/automation-flows/:id/execute", async (request) =>
    simulate(flowOf(request), request.body),
  );

  app.get("/v1/erp/capabilities", async (request) => {
    // Called for the check alone; the answer is the same for every company.
    manager(request);
    return {
      provider: "hubsoft",
      configured: true,
      authentication: "verified",
      version: "3",
      capabilities,
    };
  });
};

export default automationFlows;
