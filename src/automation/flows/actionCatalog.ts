/*
 * Holds the fixed list of actions a block can carry and works out what a given company can do with
 * them. actionOptionsFor joins the catalogue with the capabilities reported for the ERP and gives
 * options with an availability and a reason. findActions searches and ranks those options, and a
 * chosen one is turned into a block through actionData, actionBlockType and actionMessages.
 * Everything here is computed from the arguments and the constants; no state is kept.
 */
import { normalizeSearchText } from "../../core/format/searchText";
/**
 * The value is the key by which options are found again and messages looked up, so it must be
 * unique in the catalogue, and changing it would cut off blocks that already hold the old one.
 */
export interface ActionCatalogEntry {
  /** What a block holds as its action. */
  value: string;
  label: string;
  category: string;
  /** What the company's ERP has to offer for it. */
  capabilityId?: string;
  /** False for what nothing carries out yet. */
  executable?: boolean;
  /**
   * Shown as the requirement of an action. For entries that can't be executed it is also the
   * reason given for their being unavailable.
   */
  needs?: string;
  description: string;
  keywords: string[];
}

/**
 * Spread into an entry to switch it off for every company, whatever its ERP offers.
 */
const notYet = { executable: false, needs: "Executor ainda não implementado" };
/**
 * Splits on a comma followed by a space, so a phrase such as "segunda via" stays one keyword,
 * while "a,b" would not be divided.
 */
const words = (text: string) => text.split(", ");

/**
 * The order here is the order of the options and, through the first appearance of each category,
 * of actionCategories. Several entries may rest on one capability: "problema_internet" and
 * "consultar_status" both need "connection.status" and become available together. An entry with
 * neither a capabilityId nor notYet is available to every company.
 */
export const actionCatalog: ActionCatalogEntry[] = [
  {
    value: "identificar_cliente",
    label: "ERP - Identificar cliente/contrato",
    category: "ISP",
    capabilityId: "customer.lookup",
    needs: "ERP autenticado",
    description:
      "Localiza o assinante pelo WhatsApp, telefone, CPF/CNPJ, login ou contrato antes de qualquer diagnostico.",
    keywords: words("identificar, cliente, contrato, whatsapp, cpf, login, assinante"),
  },
  {
    value: "pre_diagnostico_isp",
    label: "NOC - Pre-diagnostico ISP",
    category: "ISP",
    ...notYet,
    description:
      "Consulta financeiro, bloqueio, PPPoE, ONU/ONT, sinal, massiva, chamados e liberacao antes de responder.",
    keywords: words("noc, precheck, diagnostico, pppoe, onu, sinal, massiva, bloqueio"),
  },
  {
    value: "pedir_fatura",
    label: "Enviar boleto/Pix",
    category: "Financeiro",
    capabilityId: "finance.open_invoices",
    needs: "ERP financeiro autenticado",
    description:
      "Consulta o ERP, seleciona a fatura principal e envia boleto, Pix, QR Code e link curto quando disponivel.",
    keywords: words("boleto, fatura, pix, mensalidade, segunda via, debito"),
  },
  {
    value: "problema_internet",
    label: "Sem acesso / suporte tecnico",
    category: "Suporte",
    capabilityId: "connection.status",
    needs: "Identificacao obrigatoria + API tecnica",
    description:
      "Aciona suporte somente depois de identificar assinante e contrato, consultando API antes de orientar testes.",
    keywords: words("internet caiu, sem conexao, sem acesso, wifi, los, roteador, suporte"),
  },
  {
    value: "internet_lenta",
    label: "Internet lenta",
    category: "Suporte",
    ...notYet,
    description:
      "Valida se o cliente esta online, plano, consumo, PPPoE e sinal antes de orientar teste de velocidade.",
    keywords: words("internet lenta, lentidao, travando, oscilando, velocidade, ping"),
  },
  {
    value: "consultar_status",
    label: "Consultar conexao",
    category: "Suporte",
    capabilityId: "connection.status",
    needs: "API tecnica autenticada",
    description:
      "Consulta cadastro, bloqueio, PPPoE, ultima autenticacao e sinal de ONU quando o ERP retornar esses dados.",
    keywords: words("status, pppoe, onu, sinal, bloqueado, cadastro, conexao"),
  },
  {
    value: "reiniciar_conexao",
    label: "Reiniciar conexao",
    category: "Suporte",
    capabilityId: "connection.restart",
    needs: "Endpoint de reinicio autenticado",
    description: "Pede confirmacao do cliente e tenta executar reinicio/reconexao pela API.",
    keywords: words("reiniciar, resetar, reconectar, derrubar, conexao"),
  },
  {
    value: "abrir_chamado",
    label: "Abrir chamado",
    category: "Suporte",
    capabilityId: "support.ticket.create",
    needs: "Endpoint de chamado autenticado",
    description: "Registra um chamado tecnico no ERP com historico e protocolo quando o problema continuar.",
    keywords: words("chamado, protocolo, tecnico, visita, os"),
  },
  {
    value: "liberacao_confianca",
    label: "Liberacao de confianca",
    category: "Financeiro",
    capabilityId: "finance.trust_unlock",
    needs: "Endpoint de liberacao autenticado",
    description: "Executa liberacao temporaria somente quando a politica/API permitir e registra auditoria.",
    keywords: words("desbloqueio, confianca, liberar, bloqueado, reduzido"),
  },
  {
    value: "promessa_pagamento",
    label: "Promessa de pagamento",
    category: "Financeiro",
    ...notYet,
    description: "Registra ou encaminha promessa de pagamento, mantendo o cliente no fluxo financeiro.",
    keywords: words("promessa, pagar depois, acordo, desbloquear, vencida"),
  },
  {
    value: "enviar_nota_fiscal",
    label: "Enviar nota fiscal",
    category: "Financeiro",
    ...notYet,
    description: "Busca nota fiscal no ERP e envia link/PDF quando disponivel.",
    keywords: words("nota fiscal, nf, danfe, nfse, comprovante"),
  },
  {
    value: "enviar_pdf_fatura",
    label: "Enviar PDF da fatura",
    category: "Financeiro",
    ...notYet,
    description: "Envia PDF da fatura ou link curto quando a API disponibilizar o documento.",
    keywords: words("pdf, fatura pdf, boleto pdf, arquivo"),
  },
  {
    value: "enviar_qr_pix",
    label: "Enviar QR Pix",
    category: "Financeiro",
    ...notYet,
    description: "Envia QR Code Pix e botao/copiar codigo Pix usando a chave retornada no boleto.",
    keywords: words("qr pix, codigo pix, copiar pix, qrcode"),
  },
  {
    value: "evento_massivo",
    label: "Informar evento massivo",
    category: "Suporte",
    ...notYet,
    description: "Informa manutencao/incidente regional e evita abrir chamado duplicado.",
    keywords: words("massiva, rompimento, manutencao, regiao, incidente"),
  },
  {
    value: "consultar_produto",
    label: "Consultar produto",
    category: "Comercio",
    needs: "Catalogo ou atendimento humano",
    description: "Direciona para vendas e fica preparado para consulta de catalogo/estoque.",
    keywords: words("produto, catalogo, preco, estoque, cardapio"),
  },
  {
    value: "fazer_pedido",
    label: "Fazer pedido",
    category: "Comercio",
    needs: "Setor de pedidos",
    description: "Direciona o cliente para fechamento de pedido ou integracao futura com vendas.",
    keywords: words("pedido, comprar, carrinho, fechar compra"),
  },
  {
    value: "acompanhar_pedido",
    label: "Acompanhar pedido",
    category: "Comercio",
    needs: "Setor de entrega ou API de pedido",
    description: "Direciona para status de pedido, entrega, rastreio ou pos-venda.",
    keywords: words("pedido, entrega, rastreio, status do pedido"),
  },
  {
    value: "agendar_horario",
    label: "Agendar horario",
    category: "Atendimento",
    needs: "Agenda ou setor",
    description: "Encaminha para agenda ou setor responsavel por horarios e reservas.",
    keywords: words("agenda, agendar, marcar, horario, reserva"),
  },
  {
    value: "solicitar_orcamento",
    label: "Solicitar orcamento",
    category: "Atendimento",
    needs: "Setor comercial",
    description: "Encaminha para orcamento/proposta com o contexto que o cliente informou.",
    keywords: words("orcamento, cotacao, proposta, quanto fica, valor"),
  },
  {
    value: "falar_humano",
    label: "Transferir para humano",
    category: "Atendimento",
    needs: "Fila ou atendente disponivel",
    description: "Pausa o bot e entrega para a equipe/setor mais adequado.",
    keywords: words("humano, atendente, pessoa, operador, equipe"),
  },
];

/**
 * Matched to catalogue entries by id. Of the other fields, this module reads selectable, reason
 * and requiresConfirmation.
 */
export interface ErpCapability {
  id: string;
  label?: string;
  description?: string;
  /** Why the company can't use it. */
  reason?: string | null;
  /**
   * Must be exactly true for the action to be available; a missing value counts as no.
   */
  selectable?: boolean;
  menuLabel?: string;
  action?: string;
  aliases?: string[];
  requiresIdentification?: boolean;
  requiresConfirmation?: boolean;
}

/** What the company's ERP can do, in the back end's words. */
export interface ErpCapabilityContract {
  provider?: string | null;
  configured?: boolean;
  authentication?: string;
  version?: string | number;
  capabilities: ErpCapability[];
  /** It could not be read: nobody knows what the ERP can do. */
  unread?: boolean;
}

export const contractUnread = "Não foi possível consultar as capacidades do ERP.";

/**
 * A catalogue entry as it stands for one company. actionData copies its value, capability and need
 * for confirmation into a block, and uses the value as endpointKey where there is no capability:
 * "falar_humano" is its own key, while "pedir_fatura" gets "finance.open_invoices".
 */
export interface ActionOption extends ActionCatalogEntry {
  /**
   * Decides alone whether the action can be used. The presence of a reason says nothing, since an
   * available ERP action carries one too.
   */
  available: boolean;
  unavailableReason?: string;
  requiresConfirmation: boolean;
}

/** The actions, each with whether this company can use it. */
export const actionOptionsFor = ({ capabilities, unread }: ErpCapabilityContract): ActionOption[] =>
  actionCatalog.map((entry) => {
    // The base for actions that don't depend on a reported capability, which therefore need no
    // confirmation.
    const free = { ...entry, requiresConfirmation: false };
    // Comes before the capability is looked up, so a matching capability can't make such an entry
    // available.
    if (entry.executable === false) return { ...free, available: false, unavailableReason: entry.needs };
    if (!entry.capabilityId) return { ...free, available: true };
    // Undefined when the ERP doesn't report the capability; the action is then unavailable and
    // gets the general reason.
    const capability = capabilities.find(({ id }) => id === entry.capabilityId);
    // With an unread contract the failed reading is given as the reason, as a missing capability
    // then says nothing about the ERP. Otherwise the capability's own reason comes first, and an
    // empty or null one gives way to the general text. For example, { selectable: false, reason:
    // null } yields an unavailable action with "Capacidade não validada no ERP desta empresa."
    return {
      ...entry,
      available: capability?.selectable === true,
      unavailableReason: unread
        ? contractUnread
        : capability?.reason || "Capacidade não validada no ERP desta empresa.",
      requiresConfirmation: Boolean(capability?.requiresConfirmation),
    };
  });

/**
 * Gives "Todas", "ISP", "Financeiro", "Suporte", "Comercio" and "Atendimento". The first is no
 * category of an entry: findActions compares with that very word to let all through, so both must
 * change together.
 */
export const actionCategories = ["Todas", ...new Set(actionCatalog.map(({ category }) => category))];

/** How well an action answers what was typed; zero when it doesn't. */
export function actionSearchScore(entry: ActionCatalogEntry, text: string): number {
  const wanted = normalizeSearchText(text);
  // An empty search scores every entry alike, so none is filtered out and the order falls to the
  // labels.
  if (!wanted) return 1;
  const { label, category, description, needs = "", value, keywords } = entry;
  const whole = normalizeSearchText([label, category, description, needs, value, ...keywords].join(" "));
  // A keyword counts in both directions: when the typed text contains it, and when it contains the
  // typed text. This lets a whole sentence find an action as well as the beginning of a word.
  const near = keywords
    .map(normalizeSearchText)
    .filter((word) => wanted.includes(word) || word.includes(wanted));
  // Typing "pix" gives "pedir_fatura" 5 for the text and 3 for one keyword, so 8, while
  // "enviar_qr_pix" has three such keywords and gets 14. "quero pagar boleto" is nowhere found
  // whole, but its "boleto" still gives "pedir_fatura" 3.
  return (whole.includes(wanted) ? 5 : 0) + 3 * near.length;
}

/** The actions of a category that answer a search, the best first. */
export function findActions(options: ActionOption[], category: string, text: string): ActionOption[] {
  // Equal scores are ordered by label under Portuguese rules. The sort works on the array made by
  // the steps before it, so the caller's options keep their order.
  return options
    .filter((option) => category === "Todas" || option.category === category)
    .map((option) => ({ option, score: actionSearchScore(option, text) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score || a.option.label.localeCompare(b.option.label, "pt-BR"))
    .map(({ option }) => option);
}

/** What a block holds for an action. */
export const actionData = ({ value, capabilityId, requiresConfirmation }: ActionOption) => ({
  action: value,
  endpointKey: capabilityId ?? value,
  capabilityId: capabilityId as string,
  requiresConfirmation,
});

/**
 * The transfer to a person is the one action with a block type of its own.
 */
export const actionBlockType = (value: string): "human" | "action" =>
  value === "falar_humano" ? "human" : "action";

/**
 * Opening texts for blocks newly created from an action. Most actions have none, and the undefined
 * in the type makes callers check.
 */
export const actionMessages: Record<string, string | undefined> = {
  pedir_fatura: "Localizei sua fatura. Segue o boleto e o Pix para pagamento:",
  problema_internet: "Vou iniciar a verificacao do seu sinal e do status da sua conexao.",
  falar_humano: "Vou transferir seu atendimento para a nossa equipe agora mesmo.",
};

/**
 * Covers a missing reason as well as an empty one, so a warning always has a text.
 */
export const whyUnavailable = ({ unavailableReason }: ActionOption): string =>
  unavailableReason || "Esta ação ainda não possui executor real.";
