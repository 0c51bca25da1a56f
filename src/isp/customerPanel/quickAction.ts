/*
 * Works out which actions a customer's panel offers, with label, tooltip and disabled state, and
 * runs none of them. One table of rules is built from the Situation, and four builders each pick
 * and order their own keys from it. Whether the provider's system may be touched now is decided
 * apart from that table, so an action can be listed and still be greyed out. Nothing is kept
 * between calls: the same Situation gives the same lists.
 */
import type { CustomerFacts } from "./customerFacts";
import type { IspTicketContext } from "./ispContext";

/**
 * A key ties a button to the code that runs it. "segunda-via" and the two notices have rules like
 * the others but aren't in the grid's order, so only the other builders offer them.
 */
export type ActionKey =
  | "call"
  | "contratos"
  | "hubsoft"
  | "pix"
  | "boleto"
  | "fatura"
  | "segunda-via"
  | "refresh"
  | "restart"
  | "unlock"
  | "nota"
  | "ticket"
  | "aviso-bloqueio"
  | "aviso-liberacao";

export interface QuickAction {
  key: ActionKey;
  label: string;
  tooltip: string;
  /**
   * Greys out an action that stays listed; one whose rule doesn't allow it is left out of the list
   * instead.
   */
  disabled: boolean;
}

export interface Situation {
  context: IspTicketContext;
  facts: CustomerFacts;
  /** The agent's softphone can call this customer. */
  callable: boolean;
  /** The conversation isn't the agent's yet. */
  unassumed: boolean;
  /** The presentation in which nothing may be run before. */
  compact: boolean;
  /**
   * Changes only the sequence of the grid, not which keys can appear in it.
   */
  horizontal: boolean;
  loading: boolean;
  /** The provider's system doesn't answer. */
  down: boolean;
}

const systemDown = "ERP indisponível. Atualize o painel antes de executar.";
const notAssumed = "Assuma o atendimento antes de executar esta ação.";

/** Why nothing that touches the provider's system may be run now; empty while it may. */
export function whyBlocked({ loading, down, compact, unassumed }: Situation): string {
  // The first reason that holds wins: with down and loading both true, the text is the one about
  // the outage.
  if (down) return systemDown;
  // An unassumed conversation blocks only in the compact presentation; elsewhere this test falls
  // through to loading.
  if (compact && unassumed) return notAssumed;
  return loading ? "Consultando cadastro…" : "";
}

const isBlocked = (situation: Situation) => whyBlocked(situation) !== "";

interface Rule {
  label: string;
  allowed: boolean;
  tooltip: string;
}

/**
 * Builds the entry of each key on each call, whichever keys the caller wants. The Record type
 * makes the compiler demand a rule for a new ActionKey. Some tooltips read the invoice or the
 * service while allowed reads the capabilities, so the two don't depend on each other.
 */
function rules({ context, facts }: Situation): Record<ActionKey, Rule> {
  // Without capabilities these four are undefined and the checks on them below give false: missing
  // information withdraws an action rather than offering it.
  const { billing, network, support, trustUnlock } = context.customerCapabilities ?? {};
  const invoice = context.financial?.latestOpenInvoice;
  return {
    call: { label: "Ligar", allowed: true, tooltip: "Ligar" },
    contratos: {
      label: "Ver contratos",
      allowed: Boolean(context.contract),
      tooltip: "Mostra os dados de contrato no perfil",
    },
    hubsoft: {
      label: "Abrir no HubSoft",
      allowed: Boolean(facts.erpLink),
      tooltip: "Abre o cadastro do cliente no HubSoft",
    },
    pix: {
      label: "Enviar PIX",
      allowed: Boolean(billing?.canSendPix),
      tooltip: invoice?.hasPix ? "Envia o PIX copia e cola no WhatsApp" : "PIX não disponível na fatura",
    },
    boleto: {
      label: "Enviar boleto",
      allowed: Boolean(billing?.canSendBoleto),
      tooltip: invoice?.hasPdf || invoice?.hasLink ? "Envia PDF/link da fatura" : "Boleto não disponível",
    },
    fatura: {
      label: "Enviar fatura",
      allowed: Boolean(billing?.canSendInvoice),
      tooltip: facts.confirmed
        ? "Consulta o ERP novamente e envia fatura, Pix, QR Code e linha digitável quando disponíveis"
        : "Confirma o cliente vinculado no ERP antes de consultar a fatura",
    },
    "segunda-via": {
      label: "Enviar 2ª via",
      allowed: Boolean(billing?.canSendInvoice),
      tooltip: facts.confirmed
        ? "Consulta o ERP novamente e envia a segunda via disponível"
        : "Confirma o cliente vinculado no ERP antes de consultar a segunda via",
    },
    refresh: {
      label: "Atualizar diagnóstico",
      allowed: Boolean(network?.canDiagnose),
      tooltip: "Atualiza cliente, financeiro e status técnico",
    },
    restart: {
      label: "Reiniciar conexão",
      allowed: Boolean(network?.canRestart),
      tooltip: context.service?.canRestart
        ? "Solicita reinício pela integração"
        : "Endpoint de reinício não configurado",
    },
    unlock: {
      label: "Desbloqueio",
      allowed: Boolean(trustUnlock?.canRequest),
      tooltip: "Solicitar liberação temporária ao ERP, com confirmação",
    },
    nota: {
      label: "Enviar nota fiscal",
      allowed: Boolean(billing?.canSendFiscalNote) && facts.confirmed,
      tooltip: "Consulta a nota fiscal na integração e envia o documento disponível",
    },
    ticket: {
      label: "Abrir chamado",
      allowed: Boolean(support?.canCreateTicket),
      tooltip: "Abre chamado técnico na integração configurada",
    },
    "aviso-bloqueio": {
      label: "Aviso de bloqueio",
      allowed: true,
      tooltip: "Envia orientação de bloqueio financeiro no WhatsApp",
    },
    "aviso-liberacao": {
      label: "Aviso de liberação",
      allowed: true,
      tooltip: "Envia orientação de liberação no WhatsApp",
    },
  };
}

/**
 * Positions count here: panelActions takes everything from index 6, "refresh", as the tail of the
 * horizontal grid. A key inserted before it moves that cut.
 */
const order: ActionKey[] = [
  "call",
  "contratos",
  "hubsoft",
  "pix",
  "boleto",
  "fatura",
  "refresh",
  "restart",
  "unlock",
  "nota",
  "ticket",
];
/**
 * Has to hold the same six keys as the start of order, in any sequence. One left out here would
 * vanish from the horizontal grid, and one that is also in the tail would appear twice.
 */
const firstWhenHorizontal: ActionKey[] = ["pix", "boleto", "fatura", "call", "contratos", "hubsoft"];

/** What can be run for this customer, the way the grid of the panel shows it. */
export function panelActions(situation: Situation): QuickAction[] {
  const { context, facts, callable, unassumed, down, horizontal } = situation;
  const all = rules(situation);
  // Needed for everything but the call: a customer without a contract gets a grid with "call" at
  // most.
  const known = facts.linked && Boolean(context.contract);
  const keys = horizontal ? [...firstWhenHorizontal, ...order.slice(6)] : order;
  // An outage speaks before a missing link, and that before an unassumed conversation; the rule's
  // own text comes last.
  const tooltip = (key: ActionKey) => {
    if (down) return systemDown;
    if (!facts.linked) return "Vincule um contrato na seção Cliente para liberar esta ação.";
    const free = key === "contratos" || key === "call";
    return unassumed && !free ? notAssumed : all[key].tooltip;
  };
  // Only callable decides about the call. For a compact, unassumed conversation with a linked
  // contract and canSendPix, "pix" passes the filter, is disabled, and has the notAssumed text as
  // its tooltip.
  return keys
    .filter((key) => (key === "call" ? callable : known && all[key].allowed))
    .map((key) => ({
      key,
      label: all[key].label,
      tooltip: tooltip(key),
      disabled: isBlocked(situation) && key !== "contratos" && key !== "call",
    }));
}

/** The actions that stand with the customer's data. */
export function customerActions(situation: Situation): QuickAction[] {
  const all = rules(situation);
  // The HubSoft entry only opens a link, so a block doesn't disable it; without a link it is
  // filtered out. The notices pass the filter unconditionally but are disabled here while blocked,
  // unlike in noticeShortcuts.
  return (["hubsoft", "aviso-bloqueio", "aviso-liberacao"] as const)
    .filter((key) => all[key].allowed)
    .map((key) => ({
      key,
      label: all[key].label,
      tooltip: all[key].tooltip,
      disabled: isBlocked(situation) && key !== "hubsoft",
    }));
}

/** What is sent to a customer who is to pay, as the sheet on a phone offers it. */
export function financialShortcuts(situation: Situation): QuickAction[] {
  const all = rules(situation);
  // Linking isn't tested here as it is in the grid: each key stands or falls by its own rule.
  // "fatura" and "segunda-via" share canSendInvoice, so they appear together or not at all.
  return (["fatura", "segunda-via", "pix", "contratos", "hubsoft"] as const)
    .filter((key) => all[key].allowed)
    .map((key) => ({
      key,
      label: key === "hubsoft" ? "Abrir HubSoft" : all[key].label,
      tooltip: all[key].tooltip,
      disabled: isBlocked(situation) && key !== "contratos" && key !== "hubsoft",
    }));
}

/** Texts that go into the conversation, whatever the provider's system does. */
export function noticeShortcuts(situation: Situation): QuickAction[] {
  const all = rules(situation);
  return (["aviso-bloqueio", "aviso-liberacao"] as const).map((key) => ({
    key,
    label: all[key].label,
    tooltip: all[key].tooltip,
    disabled: false,
  }));
}
