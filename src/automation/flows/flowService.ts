import { createIdempotencyKeys } from "../../core/data/idempotencyKey";
import { isSame } from "../../core/data/isSame";
import { identified } from "../../core/data/records";
import { api, body, repeatable, shownBody, traceless } from "../../core/http/api";
import { isNotFound } from "../../core/http/failure";
import { mayBeDone } from "../../core/http/lostAnswer";
import type { FlowTemplate } from "../templates/flowTemplate";
import type { ErpCapabilityContract } from "./actionCatalog";
import { type AutomationFlow, isPublished, unknownStatus, wholeFlow } from "./flow";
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

export const readAutomationConfig = (signal?: AbortSignal): Promise<AutomationConfig> =>
  api.get<AutomationConfig>("/isp-automation/config", { signal }).then(body);

export const saveAutomationConfig = (patch: object) => api.put("/isp-automation/config", patch);

/** A flow that the back end has. */
export type HeldFlow = AutomationFlow & { id: number };

export const listFlows = async (signal?: AbortSignal): Promise<HeldFlow[]> => {
  const list = await api.get<HeldFlow[] | null>(flows, { signal }).then(body);
  return identified(list).map(wholeFlow);
};

export interface Connection {
  id: number;
  name: string;
  status?: string | null;
  isActive?: boolean;
}

export const readCapabilities = async (signal: AbortSignal): Promise<ErpCapabilityContract> => {
  const contract = await api.get<ErpCapabilityContract>("/v1/erp/capabilities", { signal }).then(shownBody);
  return { ...contract, capabilities: contract?.capabilities ?? [] };
};

/** What the flow builder can't do without. */
interface BuilderBasics {
  flows: HeldFlow[];
  templates: FlowTemplate[];
  config: AutomationConfig;
  connections: Connection[];
}

export interface BuilderData extends BuilderBasics {
  queues: { id: number; name: string }[];
  /** Nobody knows which queues there are, as they could not be read. */
  queuesUnread: boolean;
  contract: ErpCapabilityContract;
}

export async function readBuilderData(signal: AbortSignal): Promise<BuilderBasics> {
  const [list, templates, config, connections] = await Promise.all([
    listFlows(signal),
    api.get<FlowTemplate[] | null>(`${flows}/templates`, { signal }).then(shownBody),
    readAutomationConfig(signal),
    api.get<Connection[] | null>("/whatsapp", { signal }).then(body),
  ]);
  return { flows: list, templates: templates ?? [], config: config ?? {}, connections: connections ?? [] };
}

export const readFlow = (id: number, signal?: AbortSignal) =>
  api.get<AutomationFlow>(`${flows}/${id}`, { signal }).then(({ data }) => wholeFlow(data));

type CreateFlow = (record: object) => Promise<AutomationFlow>;

/**
 * Creates one flow, however often it is tried. After a lost answer the record may be there already: what was changed
 * since is then saved to it.
 */
export function createFlowOnce(): CreateFlow {
  const keys = createIdempotencyKeys();
  let unheard: object | undefined;
  return async (record) => {
    const first = unheard ?? record;
    const sending = api.post<AutomationFlow>(flows, first, { headers: keys.headersFor(first) }).then(body);
    const made = await sending.catch((failure) => {
      unheard = mayBeDone(failure) ? first : undefined;
      throw failure;
    });
    const flow = made.id && !isSame(first, record) ? await updateFlow(made.id, { ...made, ...record }) : made;
    unheard = undefined;
    keys.done();
    return flow;
  };
}

export const updateFlow = (id: number, flow: object) =>
  api.put<AutomationFlow>(`${flows}/${id}`, flow).then(body);

/** The flow, or nothing when the back end says that it has none. */
export const findFlow = (id: number) =>
  readFlow(id).catch((failure) => {
    if (!isNotFound(failure)) throw failure;
    return undefined;
  });

/** When its answer is lost, it has worked if the flow is gone. */
export async function deleteFlow(id: number): Promise<void> {
  try {
    await api.delete(`${flows}/${id}`);
  } catch (failure) {
    const isThere = !mayBeDone(failure) || (await findFlow(id).catch(() => true));
    if (isThere) throw failure;
  }
}

export const validateFlow = (id: number) =>
  api.post<FlowValidation>(`${flows}/${id}/validate`, undefined, traceless).then(shownBody);

/** When its answer is lost, the flow itself tells whether it has worked. */
export async function publishFlow(id: number): Promise<void> {
  try {
    await api.post(`${flows}/${id}/publish`, undefined, repeatable);
  } catch (failure) {
    const flow = mayBeDone(failure) ? await readFlow(id).catch(() => undefined) : undefined;
    if (!flow || !isPublished(flow)) throw failure;
  }
}

/** Nobody takes a colleague's flow off the air without having seen it. */
export const publishedElsewhere = "Outra pessoa publicou um fluxo. Confira antes de publicar.";

/** A flow that could not be published, or nobody knows: whoever takes a live one for a draft may delete it. */
export const afterFailedPublishing = <Flow extends AutomationFlow>(flow: Flow, failure: unknown): Flow =>
  mayBeDone(failure) ? { ...flow, status: unknownStatus } : flow;
