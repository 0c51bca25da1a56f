import { identified } from "../../core/data/records";
import { api, body, longWork, repeatable } from "../../core/http/api";
import type { CrmActivity, CrmDeal, CrmPipeline, CrmStage } from "./crmDeal";
import type { FoundContact, FoundErpCustomer } from "./customerPick";

export interface CrmPipelinesAnswer {
  pipelines: CrmPipeline[];
  /** "all" for those who work with every deal of the company. */
  scope?: string | null;
  owners?: { id: number; name: string }[] | null;
  sources?: string[] | null;
}

export interface SourceFigures {
  source: string;
  total: number;
  open?: number | null;
  won: number;
  lost?: number | null;
  wonValue: number;
  /** In per cent, of the deals that have ended. */
  conversion?: number | null;
}

export interface CrmSummary {
  openCount?: number;
  openValue?: number;
  wonMonth?: number;
  wonMonthValue?: number;
  lostMonth?: number;
  stale?: number;
  overdue?: number;
  bySource?: SourceFigures[] | null;
}

export interface DashboardDeal {
  id: number;
  title?: string | null;
  contactName?: string | null;
  ownerName?: string | null;
  stageColor?: string | null;
  nextActionAt?: string | null;
  nextActionNote?: string | null;
}

export interface DashboardPipeline {
  id: number;
  name: string;
  openCount?: number;
  openValue?: number;
  stages?: (CrmStage & { count?: number })[];
}

export interface CrmDashboard {
  summary?: CrmSummary;
  overdue?: DashboardDeal[];
  today?: DashboardDeal[];
  recent?: (CrmActivity & { dealId: number; dealTitle?: string | null })[];
  pipelines?: DashboardPipeline[];
  steps?: { key: string; label: string; done: boolean }[];
}

export interface CrmDealDetail {
  deal: CrmDeal;
  activities?: CrmActivity[];
  contactHistory?: {
    tickets?: { id: number; queueName?: string | null; updatedAt?: string | null }[];
    calls?: { id: number; direction?: string | null; status?: string | null; startedAt?: string | null }[];
  };
}

export interface CrmLookupResult {
  openDeals?: { title: string }[];
  contacts?: FoundContact[];
  erp?: FoundErpCustomer[];
}

export interface CrmAutomationSettings {
  collection?: { enabled?: boolean } | null;
  serviceOrders?: { enabled?: boolean } | null;
  leads?: { campaign?: boolean; webchat?: boolean } | null;
}

/** What the list and the board are filtered by; an empty text asks nothing. */
export interface DealFilters {
  search: string;
  ownerId: string;
  source: string;
  status: string;
  nextAction: string;
}

const asked = (filters: Partial<DealFilters>) =>
  Object.fromEntries(Object.entries(filters).filter(([, value]) => value !== ""));

export async function readPipelines(signal: AbortSignal): Promise<CrmPipelinesAnswer> {
  const { pipelines, ...more } = await api.get<CrmPipelinesAnswer>("/crm/pipelines", { signal }).then(body);
  // One whose stages can't be read costs only itself.
  return { ...more, pipelines: pipelines?.filter(({ stages }) => !stages || Array.isArray(stages)) };
}

export const listDeals = (filters: Partial<DealFilters> & { pipelineId?: number }, signal: AbortSignal) =>
  api.get<CrmDeal[]>("/crm/deals", { params: asked(filters), signal }).then(({ data }) => identified(data));

export const readSummary = (pipelineId: number, signal: AbortSignal) =>
  api.get<CrmSummary>("/crm/summary", { params: { pipelineId }, signal }).then(body);

export const readDashboard = (signal: AbortSignal) =>
  api.get<CrmDashboard>("/crm/dashboard", { signal }).then(body);

export const readDeal = (id: number, signal: AbortSignal) =>
  api.get<CrmDealDetail>(`/crm/deals/${id}`, { signal }).then(body);

export const saveDeal = (payload: object, id?: number) =>
  id ? api.put(`/crm/deals/${id}`, payload) : api.post("/crm/deals", payload);

export const moveDeal = (id: number, stageId: number, lostReason: string | null) =>
  api.post(`/crm/deals/${id}/move`, { stageId, ...(lostReason !== null && { lostReason }) }, repeatable);

export const recordActivity = (
  dealId: number,
  activity: { type: string; description: string; dueAt: string },
) => api.post(`/crm/deals/${dealId}/activities`, activity);

export const tickTask = (dealId: number, activityId: number, done: boolean) =>
  api.put(`/crm/deals/${dealId}/activities/${activityId}`, { done });

export const makeContactList = (pipelineId: number, filters: DealFilters, name: string) =>
  api
    .post<{ id: number; withPhone?: number; valid?: number }>(
      "/crm/deals/to-list",
      { filters: { pipelineId, ...asked(filters) }, name },
      // WhatsApp is asked about every number.
      longWork,
    )
    .then(body);

export const lookUpCustomer = (term: string, signal: AbortSignal) =>
  api.get<CrmLookupResult>("/crm/lookup", { params: { term }, signal }).then(body);

export const savePipeline = (pipeline: { name: string; stages: object[] }, id?: number) =>
  id ? api.put(`/crm/pipelines/${id}`, pipeline) : api.post("/crm/pipelines", pipeline);

export const addSupportPipeline = () =>
  api.post<{ id: number }>("/crm/pipelines/template", { key: "support" }).then(body);

export const readAutomation = (signal: AbortSignal) =>
  api.get<CrmAutomationSettings>("/crm/automation", { signal }).then(body);

export const saveAutomation = (settings: CrmAutomationSettings) => api.put("/crm/automation", settings);
