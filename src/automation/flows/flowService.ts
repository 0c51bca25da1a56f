import { identified } from "../../core/data/records";
import { api, body, repeatable } from "../../core/http/api";
import type { FlowTemplate } from "../templates/flowTemplate";
import type { ErpCapabilityContract } from "./actionCatalog";
import type { AutomationFlow } from "./flow";
import type { FlowFallback } from "./panels/flowFallback";

export interface FlowValidation {
  valid: boolean;
  errors?: string[];
  warnings?: string[];
  summary?: { nodes?: number; edges?: number; hasFallback?: boolean };
}

export interface AiIntegration {
  active: boolean;
  status?: string;
  message?: string;
}

/** What the company's automation does whatever the flow, and what its AI may use. */
export interface AutomationConfig {
  config?: Record<string, unknown> | null;
  audio?: Record<string, unknown> | null;
  pixBilling?: object | null;
  flowFallback?: FlowFallback | null;
  fallbackCalendars?: { id: number | string; name: string }[] | null;
  aiIntegration?: AiIntegration | null;
  aiUsage?: Partial<
    Record<"aiUsed" | "aiBlocked" | "aiErrors" | "characters" | "estimatedCostUsd", number>
  > | null;
  aiModels?: {
    allowlist?: { purpose?: string; label: string }[];
    defaults?: Partial<Record<"default" | "smart" | "transcription" | "tts", string>>;
    usage?: { model: string; channel: string; total: number; estimatedCostUsd: number }[];
  } | null;
}

const flows = "/automation-flows";
const none =
  <T>(value: T) =>
  () =>
    value;

export const readAutomationConfig = (signal?: AbortSignal): Promise<AutomationConfig> =>
  api.get<AutomationConfig>("/isp-automation/config", { ...(signal && { signal }) }).then(body);

export const saveAutomationConfig = (patch: object) => api.put("/isp-automation/config", patch);

/** A flow that the back end has. */
export type HeldFlow = AutomationFlow & { id: number };

export const listFlows = async (signal?: AbortSignal): Promise<HeldFlow[]> => {
  const list = await api.get<HeldFlow[] | null>(flows, { ...(signal && { signal }) }).then(body);
  return identified(list ?? []);
};

export interface Connection {
  id: number;
  name: string;
  status?: string | null;
  isActive?: boolean;
}

export const readCapabilities = async (signal: AbortSignal): Promise<ErpCapabilityContract> => {
  const contract = await api.get<ErpCapabilityContract>("/v1/erp/capabilities", { signal }).then(body);
  return { ...contract, capabilities: contract?.capabilities ?? [] };
};

export interface BuilderData {
  flows: HeldFlow[];
  templates: FlowTemplate[];
  config: AutomationConfig;
  connections: Connection[];
  queues: { id: number; name: string }[];
  contract: ErpCapabilityContract;
}

/** Everything that the flow builder shows beside the flow. Without queues or an ERP people go on all the same. */
export async function readBuilderData(signal: AbortSignal): Promise<BuilderData> {
  const read = <T>(path: string) => api.get<T>(path, { signal }).then(body);
  const [list, templates, config, connections, queues, contract] = await Promise.all([
    listFlows(signal),
    read<FlowTemplate[] | null>(`${flows}/templates`),
    readAutomationConfig(signal),
    read<Connection[] | null>("/whatsapp"),
    read<{ id: number; name: string }[]>("/queue").catch(none([])),
    readCapabilities(signal).catch(none<ErpCapabilityContract>({ capabilities: [] })),
  ]);
  return {
    flows: list,
    templates: templates ?? [],
    config: config ?? {},
    connections: connections ?? [],
    queues: queues ?? [],
    contract,
  };
}

export const readFlow = (id: number) => api.get<AutomationFlow>(`${flows}/${id}`).then(body);

type Headers = Record<string, string>;

export const createFlow = (flow: object, headers: Headers) =>
  api.post<AutomationFlow>(flows, flow, { headers }).then(body);

export const updateFlow = (id: number, flow: object) =>
  api.put<AutomationFlow>(`${flows}/${id}`, flow).then(body);

export const deleteFlow = (id: number) => api.delete(`${flows}/${id}`);

export const validateFlow = (id: number) =>
  api.post<FlowValidation>(`${flows}/${id}/validate`, undefined, repeatable).then(body);

export const publishFlow = (id: number) => api.post(`${flows}/${id}/publish`, undefined, repeatable);
