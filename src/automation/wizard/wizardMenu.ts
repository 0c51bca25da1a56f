/*
 * Holds the templates of the guided start and builds from one of them the first menu for a
 * company. ERP capabilities come first where the template takes them, then the template's fixed
 * options for people; digits are given last so that they run through both. Templates don't know
 * queue ids: they carry a role word, which `guessQueueId` looks for in the company's own queue
 * names.
 */
import { normalizeSearchText } from "../../core/format/searchText";
import type { ErpCapability, ErpCapabilityContract } from "../flows/actionCatalog";

interface Queue {
  id: number;
  name: string;
}

/** One line of the menu that the guided start makes. */
export interface WizardMenuOption {
  /**
   * The position in the menu as text. `numbered` overwrites it, so lines that were moved or
   * removed need another pass.
   */
  digit: string;
  label: string;
  type: "human" | "action";
  action: string;
  /**
   * Set by `erpOption`; the options for people have none. It has to match a selectable capability
   * of the contract, or `wizardIssues` reports the action.
   */
  capabilityId?: string;
  aliases: string[];
  /**
   * One option with this and a capability id is enough to put identification before the whole
   * menu, if the ERP offers it.
   */
  requiresIdentification?: boolean;
  requiresConfirmation?: boolean;
  /** An empty text while none is chosen. */
  queueId: number | "";
}

export interface WizardMenuTemplate {
  key: "isp_menu" | "company_menu" | "pix_fast" | "after_hours" | "custom_zero";
  title: string;
  description: string;
  color: string;
  badge?: string;
  initialName: string;
  initialWelcome: string;
  /** What is offered whatever the ERP can do: the text, and the word by which its queue is found. */
  initialOptions: { label: string; action: string; queueRole: string }[];
}

const human = (label: string, queueRole: string, action = "") => ({ label, action, queueRole });

/**
 * A `queueRole` has to be part of a queue's name or one of the general words in `guessQueueId`;
 * otherwise the option starts without a queue, which `wizardIssues` reports until one is chosen.
 */
export const wizardMenuTemplates: WizardMenuTemplate[] = [
  {
    key: "isp_menu",
    title: "Provedor de Internet (ISP)",
    description: "2ª Via de boleto, chave PIX, diagnóstico de sinal e suporte técnico.",
    color: "#0a72b4",
    badge: "Mais Usado",
    initialName: "Autoatendimento ISP / Provedor",
    initialWelcome:
      "Olá {{nome}}! Seja bem-vindo à nossa central de atendimento. Escolha uma das opções abaixo:",
    initialOptions: [human("Falar com Atendente", "atendimento", "falar_humano")],
  },
  {
    key: "company_menu",
    title: "Menu de Departamentos Geral",
    description: "Triagem padrão para Comercial, Suporte, Financeiro e Atendimento.",
    color: "#2563eb",
    initialName: "Menu Principal de Atendimento",
    initialWelcome:
      "Olá {{nome}}! Obrigado por entrar em contato. Digite o número correspondente ao setor desejado:",
    initialOptions: [
      human("Comercial / Vendas", "comercial"),
      human("Suporte Técnico", "suporte"),
      human("Financeiro / Cobrança", "financeiro"),
      human("Outros Assuntos", "geral", "falar_humano"),
    ],
  },
  {
    key: "pix_fast",
    title: "Cobrança Express & PIX",
    description: "Emissão instantânea de código Copia e Cola PIX e envio de comprovante.",
    color: "#059669",
    initialName: "Canal Rápido de Faturas e PIX",
    initialWelcome: "Olá! Localize sua fatura e efetue o pagamento instantâneo via PIX:",
    initialOptions: [
      human("Enviar comprovante para o Financeiro", "financeiro", "falar_humano"),
      human("Falar com o Financeiro", "financeiro", "falar_humano"),
    ],
  },
  {
    key: "after_hours",
    title: "Fora do Horário Comercial",
    description: "Informa expediente, grava recados e transfere plantão de emergência.",
    color: "#d97706",
    initialName: "Atendimento Noturno e Finais de Semana",
    initialWelcome:
      "Olá! Nosso horário de atendimento é de Segunda a Sexta das 08h às 18h. Escolha uma opção:",
    initialOptions: [
      human("Deixar Mensagem / Recado", "recados"),
      human("Plantão de Emergência (Queda de Link)", "suporte", "falar_humano"),
    ],
  },
  {
    key: "custom_zero",
    title: "Personalizado do Zero",
    description: "Monte suas mensagens e opções livres passo a passo com o assistente.",
    color: "#475569",
    initialName: "Fluxo Personalizado",
    initialWelcome: "Olá! Como podemos te ajudar hoje? Escolha uma opção:",
    initialOptions: [human("Falar com Atendente", "atendimento", "falar_humano")],
  },
];

/** Those whose menu begins with what the company's ERP can do. */
export const isErpMenu = (key: string): boolean => key === "isp_menu" || key === "pix_fast";

/** The word by which the team is found that goes on when the ERP can't. */
export function queueRoleForAction(action: string): string {
  if (["pedir_fatura", "liberacao_confianca"].includes(action)) return "financeiro";
  if (["problema_internet", "reiniciar_conexao", "abrir_chamado"].includes(action)) return "suporte";
  // Unknown and empty actions end here. "atendimento" fits any team, so such an option still gets
  // the first queue when no name contains the word.
  return "atendimento";
}

/** The queue that is called so. Words that fit any team lead to the first one; others to none. */
export function guessQueueId(queues: Queue[], role: string): number | "" {
  const word = normalizeSearchText(role);
  // Part of a name is enough and the first hit wins: for "comercial", a queue "Suporte Comercial"
  // listed before "Comercial" is taken.
  const named = queues.find(({ name }) => normalizeSearchText(name).includes(word));
  const anybody = ["atendimento", "geral", "recados"].includes(word);
  // A match by name goes before the first queue. With no queues at all, even the general words
  // give an empty text.
  return (named ?? (anybody ? queues[0] : undefined))?.id ?? "";
}

/** The capabilities that can stand in a menu. */
export const menuCapabilities = ({ capabilities }: ErpCapabilityContract) =>
  capabilities.filter(
    ({ selectable, menuLabel }) => selectable && menuLabel && typeof menuLabel === "string",
  );

/**
 * Digit and label are left to the caller, since the digit depends on the place in the finished
 * menu. What the capability leaves open becomes an empty or false value, and the queue is guessed
 * from the action.
 */
export const erpOption = (
  capability: ErpCapability,
  queues: Queue[],
): Omit<WizardMenuOption, "digit" | "label"> => ({
  type: "action",
  action: capability.action ?? "",
  capabilityId: capability.id,
  aliases: capability.aliases ?? [],
  requiresIdentification: capability.requiresIdentification ?? false,
  requiresConfirmation: capability.requiresConfirmation ?? false,
  queueId: guessQueueId(queues, queueRoleForAction(capability.action ?? "")),
});

/** Digits always count from one. */
export const numbered = (options: Omit<WizardMenuOption, "digit">[]): WizardMenuOption[] =>
  options.map((option, place) => ({ ...option, digit: String(place + 1) }));

/** The menu with which a template begins, in this company and with what its ERP can do. */
export function buildWizardMenuOptions(
  { key, initialOptions }: WizardMenuTemplate,
  queues: Queue[],
  contract: ErpCapabilityContract | undefined,
): WizardMenuOption[] {
  const usable = isErpMenu(key) && contract ? menuCapabilities(contract) : [];
  // Capabilities without an action fall out. `isp_menu` keeps the others in the contract's order,
  // while `pix_fast` keeps `finance.open_invoices` alone.
  const offered = usable
    .filter(({ id, action }) => action && (key === "isp_menu" || id === "finance.open_invoices"))
    .map((capability) => ({ ...erpOption(capability, queues), label: capability.menuLabel ?? "" }));
  const people = initialOptions.map(({ label, action, queueRole }) => ({
    label,
    type: "human" as const,
    action,
    aliases: [],
    queueId: guessQueueId(queues, queueRole),
  }));
  // Two ERP actions and one option for people get 1, 2 and 3; numbering the groups apart would
  // give out the digit 1 twice.
  return numbered([...offered, ...people]);
}
