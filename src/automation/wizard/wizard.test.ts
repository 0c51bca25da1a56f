/*
 * Exercises the guided start from the guess of a queue to the finished flow, with the real
 * templates and a small contract. The fixtures build on each other: `menuOf` feeds a template, the
 * queues and a contract to `buildWizardMenuOptions`, and `draft` takes its options from that
 * result. A change to the queues or the contract therefore shifts the digits, queue ids and issues
 * expected further down.
 */
import { expect, test } from "vitest";
import { buildWizardFlow, type WizardDraft, wizardIssues } from "./wizardFlow";
import { buildWizardMenuOptions, guessQueueId, wizardMenuTemplates } from "./wizardMenu";

/**
 * The ids come out as 5, 6 and 7. Support is also the first queue, so an expected 5 can mean a
 * match by name or the fallback to the first.
 */
const queues = ["Suporte Técnico", "Financeiro", "Comercial"].map((name, place) => ({ id: place + 5, name }));
const capability = (id: string, menuLabel: string, action: string, more = {}) => ({
  id,
  menuLabel,
  action,
  selectable: true,
  ...more,
});
/**
 * Two entries are there to be left out of menus: `customer.lookup` has no label, yet still counts
 * as available for identification, and the ticket has a label but can't be selected.
 */
const contract = {
  provider: "hubsoft",
  version: "3",
  capabilities: [
    { id: "customer.lookup", selectable: true },
    capability("finance.open_invoices", "Segunda via", "pedir_fatura", { requiresIdentification: true }),
    capability("connection.restart", "Reiniciar", "reiniciar_conexao", { requiresConfirmation: true }),
    capability("support.ticket.create", "Chamado", "abrir_chamado", { selectable: false }),
  ],
};
const menuOf = (key: string, ...given: [typeof contract | undefined]) =>
  buildWizardMenuOptions(wizardMenuTemplates.find((one) => one.key === key)!, queues, ...given);

// "suporte" is part of a queue name, and "FINANCEIRO" matches in spite of its capitals. "geral" is
// in no name but fits any team, so it gets the first queue; "estoque" is neither and stays empty.
test.each([
  ["suporte", 5],
  ["FINANCEIRO", 6],
  ["geral", 5],
  ["estoque", ""],
])("the team for %s", (role, id) => expect(guessQueueId(queues, role)).toBe(id));

test("a menu begins with what the ERP can do, and always leads to people", () => {
  const shown = (key: string, given: typeof contract | undefined) =>
    menuOf(key, given).map(({ digit, label, queueId }) => `${digit} ${label} ${queueId}`);
  expect(shown("isp_menu", contract)).toEqual([
    "1 Segunda via 6",
    "2 Reiniciar 5",
    "3 Falar com Atendente 5",
  ]);
  expect(shown("isp_menu", undefined)).toEqual(["1 Falar com Atendente 5"]);
  // The restart drops out because this template takes `finance.open_invoices` alone from the ERP,
  // so the two fixed options move up to 2 and 3.
  expect(shown("pix_fast", contract)).toEqual([
    "1 Segunda via 6",
    "2 Enviar comprovante para o Financeiro 6",
    "3 Falar com o Financeiro 6",
  ]);
  expect(shown("company_menu", contract).at(-1)).toBe("4 Outros Assuntos 5");
});

const draft = (more: Partial<WizardDraft> = {}): WizardDraft => ({
  templateKey: "isp_menu",
  name: " Fluxo ",
  description: "",
  welcome: "Olá",
  options: menuOf("isp_menu", contract),
  invalidMessage: "Não entendi",
  attempts: 2,
  fallbackQueueId: 5,
  connectionIds: [],
  activate: true,
  ...more,
});

test("what is missing is said before a flow is made", () => {
  const ready = { contract, loading: false, failed: false };
  expect(wizardIssues(draft(), ready)).toEqual([]);
  expect(wizardIssues(draft({ name: " ", welcome: "", fallbackQueueId: "" }), ready)).toEqual([
    "Informe o nome do fluxo.",
    "Informe a mensagem inicial.",
    "Selecione a fila de transbordo humano.",
  ]);
  const options = draft().options.map((option) => ({ ...option, queueId: "" as const }));
  // Three options without a queue give one message, while the two actions are named one by one
  // since their labels differ. The fallback queue is still 5, so nothing is said of it.
  expect(wizardIssues(draft({ options }), { contract: undefined, loading: false, failed: true })).toEqual([
    "Não foi possível confirmar a versão do contrato do assistente.",
    "Selecione uma fila real para cada opção e para o fallback.",
    "Revise a integração ERP antes de publicar ações automáticas.",
    'A ação "Segunda via" não está disponível no ERP atual.',
    'A ação "Reiniciar" não está disponível no ERP atual.',
    "O ERP não disponibiliza identificação de cliente/contrato para as ações selecionadas.",
  ]);
  const people = draft({ options: menuOf("company_menu", contract) });
  // A menu of people doesn't wait for the ERP, and a missing version is not reported while the
  // question is still open.
  expect(wizardIssues(people, { contract: undefined, loading: true, failed: false })).toEqual([]);
});

test("customers are identified before a menu that needs to know them", () => {
  const { nodes = [], edges = [], ...flow } = buildWizardFlow(draft({ connectionIds: [9, 4] }), contract);
  // Three options would put the first at 220 - 210 = 10, which is raised to 40. The rows follow
  // 140 apart, so the fallback lands at 40 + 420 = 460.
  expect(nodes.map(({ id, position }) => [id, position?.x, position?.y])).toEqual([
    ["start", 60, 220],
    ["node_identify_customer", 300, 80],
    ["node_welcome", 540, 220],
    ["node_opt_1", 680, 40],
    ["node_opt_2", 680, 180],
    ["node_opt_3", 680, 320],
    ["node_fallback", 680, 460],
  ]);
  expect(edges.map(({ source, target, label }) => `${source} ${target} ${label}`).slice(0, 3)).toEqual([
    "start node_identify_customer Identificação",
    "node_identify_customer node_welcome Gatilho",
    "node_welcome node_opt_1 Opção 1",
  ]);
  expect(nodes[4]?.data).toMatchObject({ capabilityId: "connection.restart", requiresConfirmation: true });
  expect(flow).toMatchObject({
    name: "Fluxo",
    description: "Criado com o Assistente de Fluxos Tarvix",
    whatsappId: 9,
    settings: { segment: "isp", erpCapabilities: ["finance.open_invoices", "connection.restart"] },
  });
});

test("a menu of people alone begins at the start", () => {
  // One that was an action of the ERP before leaves nothing of it behind.
  const options = menuOf("custom_zero", contract).map((option) => ({ ...option, capabilityId: "" }));
  const { nodes = [], edges = [], settings } = buildWizardFlow(draft({ options }), undefined);
  expect(nodes.map(({ id, position }) => `${id} ${position?.y}`)).toEqual([
    "start 220",
    "node_welcome 220",
    "node_opt_1 150",
    "node_fallback 290",
  ]);
  expect(edges[0]).toMatchObject({ source: "start", target: "node_welcome" });
  // The empty capability id is dropped from the list instead of being stored as an empty text.
  expect(settings).toMatchObject({ builderContractVersion: null, erpProvider: null, erpCapabilities: [] });
});
