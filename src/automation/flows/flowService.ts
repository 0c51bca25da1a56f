import { identified } from "../../core/data/records";
import { api, body } from "../../core/http/api";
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

export const listFlows = async (signal?: AbortSignal): Promise<AutomationFlow[]> => {
  const list = await api.get<AutomationFlow[]>(flows, { ...(signal && { signal }) }).then(body);
  return identified((list ?? []) as (AutomationFlow & { id: number })[]);
};

export interface Connection {
  id: number;
  name: string;
  status?: string | null;
  isActive?: boolean;
}

export interface BuilderData {
  flows: AutomationFlow[];
  config: AutomationConfig;
  connections: Connection[];
  queues: { id: number; name: string }[];
  contract: ErpCapabilityContract;
}

/** Everything that the flow builder shows beside the flow. Without queues or an ERP people go on all the same. */
export async function readBuilderData(signal: AbortSignal): Promise<BuilderData> {
  const read = <T>(path: string) => api.get<T>(path, { signal }).then(body);
  const [list, config, connections, queues, contract] = await Promise.all([
    listFlows(signal),
    readAutomationConfig(signal),
    read<Connection[] | null>("/whatsapp"),
    read<{ id: number; name: string }[]>("/queue").catch(none([])),
    read<ErpCapabilityContract>("/v1/erp/capabilities").catch(none({ capabilities: [] })),
  ]);
  return {
    flows: list,
    config: config ?? {},
    connections: connections ?? [],
    queues: queues ?? [],
    contract: { ...contract, capabilities: contract?.capabilities ?? [] },
  };
}

type Headers = Record<string, string>;

export const createFlow = (flow: object, headers: Headers) =>
  api.post<AutomationFlow>(flows, flow, { headers }).then(body);

export const updateFlow = (id: number, flow: object) =>
  api.put<AutomationFlow>(`${flows}/${id}`, flow).then(body);

export const deleteFlow = (id: number) => api.delete(`${flows}/${id}`);

export const validateFlow = (id: number) => api.post<FlowValidation>(`${flows}/${id}/validate`).then(body);

export const publishFlow = (id: number) => api.post(`${flows}/${id}/publish`);
