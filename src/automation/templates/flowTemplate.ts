import { contractUnread, type ErpCapabilityContract } from "../flows/actionCatalog";
import type { AutomationFlow, FlowNode } from "../flows/flow";

/** A team of the company's that a template needs, to be found among its queues. */
export interface QueueRole {
  key: string;
  label: string;
}

/** A flow that the back end can make for a company. */
export interface FlowTemplate {
  key: string;
  name: string;
  description?: string;
  category?: string;
  nodes?: FlowNode[];
  settings?: {
    /** Made for one ERP, and asks for the company's queues first. */
    providerTemplate?: boolean;
    erpProvider?: string;
    requiredCapabilities?: string[];
    queueRoles?: QueueRole[];
    /** A whole attendance for one channel. */
    readyProfile?: { key: string; version?: string | number } | null;
    requiresAi?: boolean;
    requiresButtons?: boolean;
    mode?: string;
  };
}

export type ReadyProfileKey = "complete" | "basic" | "financial";

export const readyProfiles: { key: ReadyProfileKey; name: string; description: string; mark?: string }[] = [
  {
    key: "complete",
    name: "Provedor completo",
    description: "2ª via / PIX, ajuda com a conexão e atendimento humano.",
    mark: "Recomendado para provedores",
  },
  {
    key: "basic",
    name: "Atendimento básico",
    description: "Encaminha para financeiro, suporte e atendimento geral. Não exige ERP.",
  },
  {
    key: "financial",
    name: "Financeiro",
    description: "Consulta faturas e PIX no ERP, com opção de falar com a equipe.",
  },
];

export const templateOfProfile = (
  templates: FlowTemplate[],
  profile: ReadyProfileKey,
  { provider }: ErpCapabilityContract,
): FlowTemplate | undefined =>
  templates.find(
    ({ settings }) =>
      settings?.readyProfile?.key === profile &&
      (profile === "basic" || (Boolean(provider) && settings.erpProvider === provider)),
  );

export const erpName = (provider: string | null | undefined): string | undefined =>
  ({ hubsoft: "HubSoft", sgp: "SGP" })[provider ?? ""];

/** Why this company can't use a template; empty when it can. */
export function templateGateReason({ settings = {} }: FlowTemplate, contract: ErpCapabilityContract): string {
  const { providerTemplate, erpProvider, requiredCapabilities = [] } = settings;
  if (!providerTemplate) return "";
  if (contract.unread) return contractUnread;
  if (!contract.configured || contract.provider !== erpProvider) {
    return `Configure o ERP ${erpProvider === "hubsoft" ? "HubSoft" : "SGP"} nesta empresa para usar este modelo.`;
  }
  const can = (id: string) => contract.capabilities.some((one) => one.id === id && one.selectable);
  return requiredCapabilities.every(can)
    ? ""
    : "Configure a identificação de clientes e a consulta de faturas na integração ERP.";
}

/** The flows that give way when another becomes active on this channel, and whether one also serves others. */
export function replacedFlows(flows: AutomationFlow[], channelId: number | null) {
  const replaced = flows.filter(
    ({ status, whatsappIds, whatsappId }) =>
      channelId !== null &&
      status === "published" &&
      (whatsappIds ?? [whatsappId]).some((id) => Number(id) === channelId),
  );
  return { replaced, shared: replaced.some(({ whatsappIds }) => (whatsappIds ?? []).length > 1) };
}

export const templateErpFilters = [
  { key: "all", label: "Todos os modelos" },
  { key: "sgp", label: "SGP" },
  { key: "hubsoft", label: "HubSoft" },
  { key: "generic", label: "Outros modelos" },
] as const;
export type TemplateErpFilter = (typeof templateErpFilters)[number]["key"];

export const anySegment = "Todos";
export const segmentOf = ({ category }: FlowTemplate): string => category || "Geral";

/** Ready profiles have a dialog of their own. */
const inGallery = ({ settings }: FlowTemplate) => !settings?.readyProfile;

export const templateSegments = (templates: FlowTemplate[]): string[] => [
  anySegment,
  ...new Set(templates.filter(inGallery).map(segmentOf)),
];

export const shownTemplates = (
  templates: FlowTemplate[],
  segment: string,
  erp: TemplateErpFilter,
): FlowTemplate[] =>
  templates.filter((template) => {
    const provider = template.settings?.erpProvider;
    const fits = erp === "all" || (erp === "generic" ? !provider : provider === erp);
    return inGallery(template) && fits && (segment === anySegment || segmentOf(template) === segment);
  });
