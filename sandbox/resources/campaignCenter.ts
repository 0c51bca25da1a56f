/*
 * Answers two read-only questions about the signed-in person's campaigns: an overview of counts
 * and performance, and a searchable, sorted, paged list. Both are reckoned afresh at each request
 * from the held campaigns and their sendings, and no state is kept here between calls. The
 * overview counts and the list share one mapping from views to filters, so a filter's count agrees
 * with what the list finds for it when nothing is searched.
 */
import type {
  CampaignCenterRow,
  CampaignFilter,
  CampaignOverview,
  CampaignSort,
  CampaignView,
} from "../../src/campaigns/campaign";
import { matches } from "../collection";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { audienceOf, type HeldCampaign } from "../world/campaign";
import { campaignsOf } from "../world/campaigns";
import type { Company } from "../world/company";
import { contactListsOf } from "../world/contactLists";
import { daysOf } from "../world/figures";
import { historyDay } from "../world/history";

const dayLength = 86_400_000;
const pageSize = 10;

/**
 * Folds the eight views into five filters: a paused campaign is listed under sending, and a
 * completed, partial or failed one under done. As the record is keyed by the view type, a view
 * added there doesn't compile until it gets a filter here.
 */
const filterOf: Record<CampaignView, Exclude<CampaignFilter, "">> = {
  draft: "draft",
  scheduled: "scheduled",
  sending: "sending",
  paused: "sending",
  completed: "done",
  partial: "done",
  failed: "done",
  cancelled: "cancelled",
};

/**
 * A percentage with one decimal: 1 reply to 3 deliveries gives 333.3, rounded to 333, then 33.3.
 * Without deliveries it is null, which keeps "nothing to measure" apart from a true 0.
 */
const rate = (replied: number, delivered: number) =>
  delivered ? Math.round((replied / delivered) * 1000) / 10 : null;

function rowOf(company: Company, campaign: HeldCampaign): CampaignCenterRow {
  const { id, name, view, status, whatsappId, contactListId, scheduledAt, createdAt, sendings } = campaign;
  // Only a sending with a delivery time counts as sent, and the rest count as failed. With 50
  // sendings, 48 of them delivered, and an audience of 200, the row says 48 sent, 2 failed and a
  // progress of 25, since progress counts failures too. It is capped at 100, and an empty audience
  // gives 0 instead of a division by zero.
  const sent = sendings.filter(({ deliveredAt }) => deliveredAt).length;
  const replied = sendings.filter((sending) => sending.replied).length;
  const audience = audienceOf(company, campaign).length;
  return {
    id,
    name,
    view,
    status,
    whatsappId,
    whatsappName: company.connections.find((one) => one.id === whatsappId)?.name ?? null,
    contactListId,
    listName: contactListsOf(company).lists.find((one) => one.id === contactListId)?.name ?? null,
    message1: campaign.message1 ?? null,
    mediaName: campaign.mediaName ?? null,
    scheduledAt,
    createdAt,
    audience,
    sent,
    failed: sendings.length - sent,
    replied,
    replyRate: rate(replied, sent),
    progress: audience ? Math.min(100, Math.round((sendings.length / audience) * 100)) : 0,
    createdByName: campaign.createdByName,
  };
}

const orders: Record<CampaignSort, (a: CampaignCenterRow, b: CampaignCenterRow) => number> = {
  recent: (a, b) => b.createdAt.localeCompare(a.createdAt),
  oldest: (a, b) => a.createdAt.localeCompare(b.createdAt),
  name: (a, b) => a.name.localeCompare(b.name, "pt-BR"),
  audience: (a, b) => b.audience - a.audience,
  // A campaign without a rate counts as -1, so it ranks below one that was delivered and got no
  // reply at all.
  reply: (a, b) => (b.replyRate ?? -1) - (a.replyRate ?? -1),
  // The "9" sorts after any year that begins with 1 or 2, so campaigns without a start time come
  // last.
  schedule: (a, b) => (a.scheduledAt ?? "9").localeCompare(b.scheduledAt ?? "9"),
};

function overview(company: Company, days: number): CampaignOverview {
  const { campaigns, activities } = campaignsOf(company);
  const { lists, items } = contactListsOf(company);
  const count = (filter: CampaignFilter) => campaigns.filter(({ view }) => filterOf[view] === filter).length;
  const all = campaigns.flatMap(({ sendings }) => sendings);
  // Today counts as a day of the period. For 7 days, the period starts 6 days back and the former
  // one 13 days back, so each covers 7 days and they don't overlap.
  const back = (count: number) => historyDay(new Date(Date.now() - count * dayLength).toISOString());
  const today = back(0);
  const from = back(days - 1);
  const former = back(2 * days - 1);
  // Sendings belong to the day of their `at`, not of their delivery. Both periods and the series
  // go by it, so their sums agree.
  const within = all.filter(({ at }) => historyDay(at) >= from);
  const delivered = within.filter(({ deliveredAt }) => deliveredAt);
  const replied = within.filter((sending) => sending.replied).length;
  return {
    cards: {
      total: campaigns.length,
      draft: count("draft"),
      scheduled: count("scheduled"),
      sentTodayCampaigns: campaigns.filter(({ sendings }) =>
        sendings.some(({ at }) => historyDay(at) === today),
      ).length,
      sentTodayMessages: all.filter(({ at, deliveredAt }) => deliveredAt && historyDay(at) === today).length,
      lists: lists.length,
      listContacts: items.length,
    },
    filters: {
      all: campaigns.length,
      draft: count("draft"),
      scheduled: count("scheduled"),
      sending: count("sending"),
      done: count("done"),
      cancelled: count("cancelled"),
    },
    performance: {
      sent: delivered.length,
      previousSent: all.filter(
        ({ at, deliveredAt }) => deliveredAt && historyDay(at) >= former && historyDay(at) < from,
      ).length,
      replied,
      replyRate: rate(replied, delivered.length),
      failed: within.length - delivered.length,
      series: daysOf({ from, to: today }).map((day) => {
        const ofDay = delivered.filter(({ at }) => historyDay(at) === day);
        return { day, sent: ofDay.length, replied: ofDay.filter((sending) => sending.replied).length };
      }),
    },
    recent: activities.slice(0, 12),
  };
}

interface ListQuery {
  search?: string;
  filter?: CampaignFilter;
  sort?: CampaignSort;
  page?: string;
}

/** What the campaign centre shows: summaries that the back end reckons. */
const campaignCenter: Resource = (app) => {
  // A missing, zero or non-numeric `days` becomes 30.
  app.get<{ Querystring: { days?: string } }>("/campaigns/central/overview", async (request) =>
    overview(signedIn(request).company, Number(request.query.days) || 30),
  );

  app.get<{ Querystring: ListQuery }>("/campaigns/central/list", async (request) => {
    const { company } = signedIn(request);
    const { search, filter = "", sort = "recent", page: asked } = request.query;
    // The search comes after the rows are built because the list's name exists only on a row.
    // Sorting works on the new array, so the order of the held campaigns stays as it was.
    const rows = campaignsOf(company)
      .campaigns.filter(({ view }) => !filter || filterOf[view] === filter)
      .map((campaign) => rowOf(company, campaign))
      .filter(({ name, message1, listName }) => matches(search, [name, message1, listName]))
      .sort(orders[sort]);
    // Page "0", "-2" or "abc" becomes 1. Page 3 takes rows 20 to 29, counted from 0, and a page
    // past the end is empty while `total` still tells how many were found.
    const page = Math.max(1, Number(asked) || 1);
    return { rows: rows.slice((page - 1) * pageSize, page * pageSize), total: rows.length, page, pageSize };
  });
};

export default campaignCenter;
