/*
 * Turns what was entered in the guided start into an automation flow, and tells beforehand what is
 * still missing. `wizardIssues` and `buildWizardFlow` use the same set of selectable capabilities,
 * so they judge identification alike. The builder doesn't run the check itself: it works from
 * whatever draft it gets, so a caller that wants a complete flow has to look at the issues first.
 * Control in the flow runs from the start, through identification where it applies, to the
 * welcome, and from there to an option or the fallback.
 */
import type { ErpCapabilityContract } from "../flows/actionCatalog";
import type { AutomationFlow, FlowEdge, FlowNode } from "../flows/flow";
import { isErpMenu, type WizardMenuOption, type WizardMenuTemplate } from "./wizardMenu";

/** What people enter in the guided start. */
export interface WizardDraft {
  templateKey: WizardMenuTemplate["key"];
  name: string;
  description: string;
  welcome: string;
  options: WizardMenuOption[];
  invalidMessage: string;
  attempts: number;
  fallbackQueueId: number | "";
  /** In the order in which they were chosen. */
  connectionIds: number[];
  activate: boolean;
}

/** What the company's ERP says, and how the question for it stands. */
interface WizardContract {
  contract: ErpCapabilityContract | undefined;
  loading: boolean;
  failed: boolean;
}

const identification = "customer.lookup";
/**
 * An empty choice becomes 0 and fails, as do fractions, negative numbers and NaN.
 */
const isQueue = (id: number | "") => Number.isInteger(Number(id)) && Number(id) > 0;
/**
 * Without a contract the set is empty, so no action counts as available.
 */
const selectableIds = (contract: ErpCapabilityContract | undefined) =>
  new Set(contract?.capabilities.filter(({ selectable }) => selectable).map(({ id }) => id));

/** What is still missing before the flow can be made, each said once. */
export function wizardIssues(draft: WizardDraft, { contract, loading, failed }: WizardContract): string[] {
  const { options } = draft;
  const actions = options.filter(({ type }) => type === "action");
  const known = selectableIds(contract);
  // Each pair says whether something is missing and with which words to tell it; their order is
  // the order of the result. ERP trouble matters only to menus with actions, but a missing version
  // is reported for any menu once loading is over.
  const found: [boolean, string][] = [
    [!draft.name.trim(), "Informe o nome do fluxo."],
    [!draft.welcome.trim(), "Informe a mensagem inicial."],
    [options.length === 0, "Adicione pelo menos uma opção."],
    [!loading && !contract?.version, "Não foi possível confirmar a versão do contrato do assistente."],
    [options.some(({ label }) => !label.trim()), "Todas as opções precisam de texto."],
    [
      options.some(({ queueId }) => !isQueue(queueId)),
      "Selecione uma fila real para cada opção e para o fallback.",
    ],
    [!isQueue(draft.fallbackQueueId), "Selecione a fila de transbordo humano."],
    [actions.length > 0 && loading, "Aguarde a consulta das capacidades do ERP."],
    [actions.length > 0 && failed, "Revise a integração ERP antes de publicar ações automáticas."],
    ...actions.map(({ capabilityId = "", label }): [boolean, string] => [
      !known.has(capabilityId),
      `A ação "${label}" não está disponível no ERP atual.`,
    ]),
    [
      actions.some(({ requiresIdentification }) => requiresIdentification) && !known.has(identification),
      "O ERP não disponibiliza identificação de cliente/contrato para as ações selecionadas.",
    ],
  ];
  // Two actions with the same label give the same text; the set keeps the first and leaves the
  // order as it was.
  return [...new Set(found.filter(([missing]) => missing).map(([, text]) => text))];
}

/**
 * An unchosen queue leaves the key out, so a block doesn't carry an empty text as its queue id.
 */
const queueOf = (queueId: number | "") => (queueId === "" ? {} : { queueId });

function optionNode(option: WizardMenuOption, id: string, y: number): FlowNode {
  const { label, type, action, capabilityId, aliases, queueId } = option;
  const place = { id, label, position: { x: 680, y } };
  // The option's own action is not used for people: "Comercial / Vendas" has an empty one and
  // still gets `falar_humano`.
  if (type === "human") {
    const message = `Transferindo para a fila de atendimento ${label}...`;
    return { ...place, type: "human", data: { action: "falar_humano", ...queueOf(queueId), message } };
  }
  // Spreading an empty or undefined capability id adds nothing, so both keys are absent then
  // rather than empty.
  const data = {
    action,
    ...(capabilityId && { endpointKey: capabilityId, capabilityId }),
    aliases,
    requiresConfirmation: Boolean(option.requiresConfirmation),
    ...queueOf(queueId),
    message:
      "Consultando o ERP configurado. Se a operação não puder ser concluída, o atendimento será encaminhado à equipe responsável.",
  };
  return { ...place, type: "action", data };
}

/** The flow that the guided start makes: a welcome with its menu, a block for each option, and one for the lost. */
export function buildWizardFlow(
  draft: WizardDraft,
  contract: ErpCapabilityContract | undefined,
): AutomationFlow {
  const { options, attempts, invalidMessage, connectionIds } = draft;
  // Both are needed: an option with a capability id that asks for identification, and a contract
  // in which the lookup can be selected. If the contract lacks it, the menu follows the start
  // directly, and `wizardIssues` is what reports the gap.
  const identifies =
    options.some(({ capabilityId, requiresIdentification }) => capabilityId && requiresIdentification) &&
    selectableIds(contract).has(identification);
  const entry = identifies ? "node_identify_customer" : "start";
  // Centres the column of options and fallback on the welcome's height of 220, with 140 between
  // rows: two options stand at 80 and 220, the fallback at 360. From three options on the top
  // stays at 40 and the column grows downwards.
  const top = Math.max(40, 220 - 70 * options.length);
  const nodes: FlowNode[] = [
    { id: "start", type: "start", label: "Início do Atendimento", position: { x: 60, y: 220 }, data: {} },
  ];
  const edges: FlowEdge[] = [];
  if (identifies) {
    nodes.push({
      id: entry,
      type: "action",
      label: "Identificar cliente e contrato",
      position: { x: 300, y: 80 },
      data: {
        action: "identificar_cliente",
        capabilityId: identification,
        message: "Para continuar com segurança, vou identificar o titular e o contrato no sistema.",
      },
    });
    edges.push({ id: "e-start-identify", source: "start", target: entry, label: "Identificação" });
  }
  nodes.push(
    {
      id: "node_welcome",
      type: "question",
      label: "Mensagem & Menu",
      position: { x: identifies ? 540 : 340, y: 220 },
      data: {
        message: draft.welcome,
        options: options.map(({ digit, label, action, aliases }) => ({ digit, label, action, aliases })),
      },
    },
    ...options.map((option, place) => optionNode(option, `node_opt_${place + 1}`, top + 140 * place)),
    {
      id: "node_fallback",
      type: "human",
      label: "Fallback (Opção Inválida)",
      position: { x: 680, y: top + 140 * options.length },
      data: {
        message: invalidMessage,
        maxAttempts: attempts,
        action: "falar_humano",
        ...queueOf(draft.fallbackQueueId),
      },
    },
  );
  // Targets are built from the place counted from one, exactly like the node ids above; the digit
  // appears in the label alone. Change one side and the edges point to blocks that don't exist.
  edges.push(
    { id: "e-start-welcome", source: entry, target: "node_welcome", label: "Gatilho" },
    ...options.map(({ digit }, place) => ({
      id: `e-welcome-opt-${place + 1}`,
      source: "node_welcome",
      target: `node_opt_${place + 1}`,
      label: `Opção ${digit}`,
    })),
    { id: "e-welcome-fallback", source: "node_welcome", target: "node_fallback", label: "Se inválido" },
  );
  // With connections 9 and 4 chosen, `whatsappId` is 9 and `whatsappIds` holds both; with none
  // chosen the first is null. Options without a capability id vanish from `erpCapabilities`,
  // because flatMap flattens the empty array. The attempts and the message for invalid answers
  // stand both in these settings and in the fallback block, so they have to change together.
  return {
    name: draft.name.trim(),
    description: draft.description || "Criado com o Assistente de Fluxos Tarvix",
    status: "draft",
    triggerMode: "intent",
    nodes,
    edges,
    whatsappId: connectionIds[0] ?? null,
    whatsappIds: connectionIds,
    settings: {
      builder: "erp-capability-wizard",
      builderContractVersion: contract?.version ?? null,
      erpProvider: contract?.provider || null,
      erpCapabilities: options.flatMap(({ capabilityId }) => capabilityId || []),
      segment: isErpMenu(draft.templateKey) ? "isp" : "general",
      mode: "hybrid",
      sessionTtlMinutes: 10,
      closeOnThanks: true,
      closeMessage: "Atendimento finalizado com sucesso!",
      botFallbackEnabled: true,
      botFallbackAttempts: attempts,
      botFallbackMessage: invalidMessage,
    },
  };
}
