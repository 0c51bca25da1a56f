/*
 * Holds the requests of the CRM and the shapes of their answers. Reads take an AbortSignal, so
 * that a caller can drop one that is no longer wanted, and several of them fill in missing lists
 * before the answer goes on, so that screens can loop over them without checking. Writes hand back
 * the promise of the request. No state is kept between calls.
 */
import { asList, identified } from "../../core/data/records";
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

/**
 * Wins and totals are counts, wonValue is a sum of money. A conversion of null means that there is
 * no rate to compare, and the tests expect bestSource to pass over such a source.
 */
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

/**
 * Each figure is optional because readDashboard puts an empty object in place of a missing
 * summary.
 */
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
  stages?: (CrmStage & { count?: number })[] | null;
}

/**
 * The answer after readDashboard has completed it; what comes over the wire is typed as Sparse.
 */
export interface CrmDashboard {
  summary: CrmSummary;
  overdue: DashboardDeal[];
  today: DashboardDeal[];
  recent: (CrmActivity & { dealId: number; dealTitle?: string | null })[];
  pipelines: DashboardPipeline[];
  steps: { key: string; label: string; done: boolean }[];
}

interface ContactHistory {
  tickets: { id: number; queueName?: string | null; updatedAt?: string | null }[];
  calls: { id: number; direction?: string | null; status?: string | null; startedAt?: string | null }[];
}

export interface CrmDealDetail {
  deal: CrmDeal;
  activities: CrmActivity[];
  contactHistory: ContactHistory;
}

/**
 * The contacts and ERP customers have the shapes that pickContact and pickErpCustomer take, so a
 * result can be handed to them as it is.
 */
interface CrmLookupResult {
  openDeals: { title: string }[];
  contacts: FoundContact[];
  erp: FoundErpCustomer[];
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

/**
 * Only the empty text is dropped; 0, null and false would stay. { search: "", status: "open" }
 * becomes { status: "open" }.
 */
const asked = (filters: Partial<DealFilters>) =>
  Object.fromEntries(Object.entries(filters).filter(([, value]) => value !== ""));

/** An answer as it may come: what holds nothing is left out, or null. */
type Sparse<T> = { [Name in keyof T]?: T[Name] | null } | null | undefined;

/**
 * A pipeline whose stages are null or absent is kept; one with stages of another type, such as a
 * text, is dropped, since looping over it or searching it would fail later.
 */
export async function readPipelines(signal: AbortSignal): Promise<CrmPipelinesAnswer> {
  const { pipelines, owners, ...more } = await api
    .get<CrmPipelinesAnswer>("/crm/pipelines", { signal })
    .then(body);
  // One whose stages can't be read costs only itself.
  return {
    ...more,
    owners: asList(owners),
    pipelines: pipelines?.filter(({ stages }) => !stages || Array.isArray(stages)),
  };
}

/**
 * The pipelineId goes through asked with the texts and stays, being a number. The records pass
 * through identified before a caller sees them.
 */
export const listDeals = (filters: Partial<DealFilters> & { pipelineId?: number }, signal: AbortSignal) =>
  api.get<CrmDeal[]>("/crm/deals", { params: asked(filters), signal }).then(({ data }) => identified(data));

export const readSummary = (pipelineId: number, signal: AbortSignal) =>
  api.get<CrmSummary>("/crm/summary", { params: { pipelineId }, signal }).then(body);

export async function readDashboard(signal: AbortSignal): Promise<CrmDashboard> {
  // The answer itself may be null too, hence the question mark at each access below.
  const answer = await api.get<Sparse<CrmDashboard>>("/crm/dashboard", { signal }).then(body);
  return {
    summary: answer?.summary ?? {},
    overdue: asList(answer?.overdue),
    today: asList(answer?.today),
    recent: asList(answer?.recent),
    pipelines: asList(answer?.pipelines),
    steps: asList(answer?.steps),
  };
}

/**
 * The deal goes on just as it came, so its ids may still be texts; dealValues turns them into
 * numbers for the form. Only the lists around it are completed.
 */
export async function readDeal(id: number, signal: AbortSignal): Promise<CrmDealDetail> {
  const { deal, activities, contactHistory } = await api
    .get<{ deal: CrmDeal; activities?: CrmActivity[] | null; contactHistory?: Sparse<ContactHistory> }>(
      `/crm/deals/${id}`,
      { signal },
    )
    .then(body);
  return {
    deal,
    activities: asList(activities),
    contactHistory: { tickets: asList(contactHistory?.tickets), calls: asList(contactHistory?.calls) },
  };
}

/**
 * With an id the deal is replaced, without one a new deal is made. An id of 0 would count as none.
 */
export const saveDeal = (payload: object, id?: number) =>
  id ? api.put(`/crm/deals/${id}`, payload) : api.post("/crm/deals", payload);

/**
 * Spreading false adds nothing, so moveDeal(7, 3, null) sends { stageId: 3 }, whereas an empty
 * reason is sent as lostReason "". Testing for null rather than for a falsy value keeps the two
 * apart.
 */
export const moveDeal = (id: number, stageId: number, lostReason: string | null) =>
  api.post(`/crm/deals/${id}/move`, { stageId, ...(lostReason !== null && { lostReason }) }, repeatable);

export const recordActivity = (
  dealId: number,
  activity: { type: string; description: string; dueAt: string },
) => api.post(`/crm/deals/${dealId}/activities`, activity);

/**
 * The new state is sent, not a request to toggle it, so sending the same one twice asks for the
 * same result.
 */
export const tickTask = (dealId: number, activityId: number, done: boolean) =>
  api.put(`/crm/deals/${dealId}/activities/${activityId}`, { done });

/**
 * Takes the filters of the deal list, but sends them in the body, under filters. With all of them
 * empty only the pipelineId is left, which asks for the whole pipeline.
 */
export const makeContactList = (pipelineId: number, filters: DealFilters, name: string) =>
  api
    .post<{ id: number; withPhone?: number; valid?: number }>(
      "/crm/deals/to-list",
      { filters: { pipelineId, ...asked(filters) }, name },
      // WhatsApp is asked about every number.
      longWork,
    )
    .then(body);

export async function lookUpCustomer(term: string, signal: AbortSignal): Promise<CrmLookupResult> {
  const answer = await api
    .get<Sparse<CrmLookupResult>>("/crm/lookup", { params: { term }, signal })
    .then(body);
  return {
    openDeals: asList(answer?.openDeals),
    contacts: asList(answer?.contacts),
    erp: asList(answer?.erp),
  };
}

/**
 * Chooses between changing and creating by the id, as saveDeal does.
 */
export const savePipeline = (pipeline: { name: string; stages: object[] }, id?: number) =>
  id ? api.put(`/crm/pipelines/${id}`, pipeline) : api.post("/crm/pipelines", pipeline);

/**
 * Resolves with the id from the answer, by which a caller can go on to the new pipeline.
 */
export const addSupportPipeline = () =>
  api.post<{ id: number }>("/crm/pipelines/template", { key: "support" }).then(body);

export const readAutomation = (signal: AbortSignal) =>
  api.get<CrmAutomationSettings>("/crm/automation", { signal }).then(body);

export const saveAutomation = (settings: CrmAutomationSettings) => api.put("/crm/automation", settings);
