import { identified, sameId } from "../core/data/records";
import { api, body, formOf, longWork, repeatable, traceless } from "../core/http/api";
import type {
  Campaign,
  CampaignCenterRow,
  CampaignFilter,
  CampaignOverview,
  CampaignSort,
  ContactListSummary,
} from "./campaign";

const address = (id: number, rest = "") => `/campaigns/${id}${rest}`;

/** Campaigns as the classic screens list them. */
export const listCampaigns = (params: { searchParam: string; pageNumber: number }, signal: AbortSignal) =>
  api
    .get<{ records: Campaign[]; hasMore: boolean }>("/campaigns/", { params, signal })
    .then(({ data: { records, hasMore } }) => ({ records, hasMore }));

export const readCampaign = (id: number, signal?: AbortSignal) =>
  api.get<Campaign>(address(id), { signal }).then(body);

export const createCampaign = (campaign: Omit<Partial<Campaign>, "id">) =>
  api.post<Campaign>("/campaigns", campaign).then(body);

export const updateCampaign = (id: number, campaign: Partial<Campaign>) =>
  api.put<Campaign>(address(id), campaign).then(body);

export const removeCampaign = (id: number) => api.delete(address(id));

export const uploadCampaignMedia = (id: number, file: File) =>
  api.post(address(id, "/media-upload"), formOf({ file }), repeatable);

export const removeCampaignMedia = (id: number) => api.delete(address(id, "/media-upload"));

/**
 * send-now starts at once; pause leaves who hasn't been reached waiting, and resume goes on with them;
 * duplicate makes a draft; unschedule turns the campaign back into one; cancel ends it for good; restart sends a
 * cancelled one again.
 */
type CampaignCommand = "send-now" | "pause" | "resume" | "duplicate" | "unschedule" | "cancel" | "restart";

/** All but the copy find a campaign that has followed the command already; starts look before. */
export const commandCampaign = (id: number, command: CampaignCommand) =>
  api.post(address(id, `/${command}`), undefined, command === "duplicate" ? {} : repeatable);

export const renameCampaign = (id: number, name: string) => api.put(address(id, "/rename"), { name });

export const readCampaignOverview = (days: 7 | 30 | 90, signal: AbortSignal) =>
  api.get<CampaignOverview>("/campaigns/central/overview", { params: { days }, signal }).then(body);

interface CenterQuery {
  search: string;
  filter: CampaignFilter;
  sort: CampaignSort;
  page: number;
}

interface CenterPage {
  rows: CampaignCenterRow[];
  total: number;
  page: number;
  pageSize: number;
}

export const listCenterCampaigns = (params: CenterQuery, signal?: AbortSignal) =>
  api
    .get<CenterPage>("/campaigns/central/list", { params, signal })
    .then(({ data: { rows, ...counted } }) => ({ ...counted, rows: identified(rows) }));

/** A planned campaign as the centre lists it now: only there it is told how many people it goes to. */
export async function readPlannedRow({ id }: CampaignCenterRow): Promise<CampaignCenterRow> {
  for (let page = 1; ; page++) {
    const answer = await listCenterCampaigns({ search: "", filter: "scheduled", sort: "recent", page });
    const found = answer.rows.find((row) => sameId(row.id, id));
    if (found) return found;
    if (answer.rows.length === 0 || page * answer.pageSize >= answer.total) {
      throw new Error("Esta campanha não está mais agendada. Confira na lista.");
    }
  }
}

export const listContactListSummaries = (signal?: AbortSignal) =>
  api.get<ContactListSummary[]>("/campaigns/simple/lists", { signal }).then(({ data }) => identified(data));

/** Asks WhatsApp again about every number of a list. */
export const revalidateContactList = (listId: number) =>
  api
    .post<Pick<ContactListSummary, "valid" | "total">>(
      `/campaigns/simple/lists/${listId}/revalidate`,
      undefined,
      { ...repeatable, ...longWork },
    )
    .then(body);

export interface QuickList {
  id: number;
  /** Numbers taken, of them confirmed on WhatsApp, and lines that were none. */
  added: number;
  valid: number;
  invalid: number;
}

/** Makes a contact list of a text: a number a line, with a comma or semicolon and a name if there is one. */
export const createQuickList = (name: string, text: string) =>
  api.post<QuickList>("/campaigns/simple/quick-list", { name, text }, longWork).then(body);

/** Sends the message once, to one number; it counts nowhere. */
export const testCampaign = (test: { whatsappId: number; number: string; message: string }) =>
  api.post("/campaigns/simple/test", test, traceless);

export interface CampaignContact {
  id: number;
  name: string;
  number: string;
  profilePicUrl?: string | null;
  isGroup: boolean;
}

export const listCampaignContacts = (
  params: { searchParam?: string; pageNumber: number },
  signal?: AbortSignal,
) =>
  api
    .get<{ contacts: CampaignContact[]; hasMore: boolean }>("/campaigns/simple/contacts", {
      params,
      signal,
    })
    .then(body);

/** How the company's settings space out so many messages; all in seconds but `longerIntervalAfter`. */
export interface CampaignPacing {
  messageInterval: number;
  longerIntervalAfter: number;
  greaterInterval: number;
  estimateSeconds: number;
}

export const readCampaignPacing = (count: number, signal: AbortSignal) =>
  api.get<CampaignPacing>("/campaigns/simple/pacing", { params: { count }, signal }).then(body);
