/*
 * Runs the campaigns of a company and answers for them. Each call of `moveCampaigns` takes every
 * campaign one step on: a scheduled one that is due starts, one that is sending delivers a batch,
 * and the last batch finishes it. Progress lives in `sendings`, where a number that has an entry
 * counts as done. Each step is announced with the full record, and starts and ends also go into
 * the activities.
 */
import type { Campaign, CampaignActivityType } from "../../src/campaigns/campaign";
import { announce } from "../realtime";
import { type Activity, audienceOf, type HeldCampaign, turn } from "./campaign";
import { type Company, companyState } from "./company";
import { contactListsOf } from "./contactLists";
import { nextId } from "./ids";
import { seedCampaigns } from "./seed/campaigns";

/** A message that reached a telephone. */
interface Received {
  campaign: string;
  number: string;
  text: string;
}

interface State {
  campaigns: HeldCampaign[];
  activities: Activity[];
  received: Received[];
  /** By key, each as JSON text. */
  settings: Map<string, string>;
}

export const campaignsOf = companyState<State>((company) => ({
  ...seedCampaigns(company),
  received: [],
  settings: new Map(),
}));

/** The whole record, as the back end answers it. */
export function campaignRecord(company: Company, campaign: HeldCampaign): Campaign {
  // Takes out what the answer must not carry as it is: `view` and `createdByName` are dropped, and
  // `sendings` comes back as `shipping` with two dates for each entry and no numbers.
  const { view: _view, createdByName: _by, sendings, ...record } = campaign;
  const { lists, items } = contactListsOf(company);
  // A campaign whose list or connection is unset or gone gets null in its place.
  const list = lists.find(({ id }) => id === campaign.contactListId);
  const connection = company.connections.find(({ id }) => id === campaign.whatsappId);
  return {
    ...record,
    whatsapp: connection ? { name: connection.name } : null,
    contactList: list
      ? {
          name: list.name,
          contacts: items
            .filter((item) => Number(item.contactListId) === list.id)
            .map(({ isWhatsappValid = false }) => ({ isWhatsappValid })),
        }
      : null,
    shipping: sendings.map(({ deliveredAt, confirmationRequestedAt }) => ({
      deliveredAt,
      confirmationRequestedAt,
    })),
  };
}

export function tellCampaign(company: Company, campaign: HeldCampaign, action = "update"): void {
  announce(company, "campaign", { action, record: campaignRecord(company, campaign) });
}

export function note(
  company: Company,
  type: CampaignActivityType,
  title: string,
  detail: string,
  userName: string | null = null,
): void {
  const createdAt = new Date().toISOString();
  // Put in front, so the newest comes first.
  campaignsOf(company).activities.unshift({
    id: nextId("campaignActivity"),
    type,
    title,
    detail,
    userName,
    createdAt,
  });
}

/** Begins with everybody of the list, also when the campaign has been sent before. */
export function startCampaign(company: Company, campaign: HeldCampaign, userName: string | null = null) {
  // Has to be emptied, because `moveCampaigns` passes over every number that has an entry here.
  campaign.sendings = [];
  campaign.completedAt = null;
  turn(campaign, "sending");
  note(company, "started", "Envio iniciado", campaign.name, userName);
  tellCampaign(company, campaign);
}

/**
 * Fills in the first name: with "Maria Souza", `{{name}}`, `{{ Nome }}` and `{nome}` all become
 * "Maria". A single-braced `{name}` stays as it is.
 */
const personal = (text: string, name: string) =>
  text.replace(/\{\{\s*(?:name|nome)\s*\}\}|\{nome\}/gi, name.split(" ")[0] ?? name);

/** Numbers that end in 00 can't be reached, and those that end in 3, 6 or 9 answer. */
function deliver(
  company: Company,
  campaign: HeldCampaign,
  { name, number }: { name: string; number: string },
) {
  const at = new Date().toISOString();
  const reached = !number.endsWith("00");
  // Unreached numbers are entered too; otherwise they would wait for ever and the campaign would
  // never finish.
  campaign.sendings.push({
    number,
    at,
    deliveredAt: reached ? at : null,
    confirmationRequestedAt: campaign.confirmation && reached ? at : null,
    replied: reached && /[369]$/.test(number),
  });
  const text = personal(campaign.message1 ?? "", name);
  if (reached) campaignsOf(company).received.push({ campaign: campaign.name, number, text });
}

function finish(company: Company, campaign: HeldCampaign): void {
  // With 7 sendings, none failed gives "completed", 2 failed "partial" and 7 failed "failed". An
  // empty audience has no failures and so ends as "completed".
  const failed = campaign.sendings.filter(({ deliveredAt }) => !deliveredAt).length;
  turn(campaign, failed === 0 ? "completed" : failed < campaign.sendings.length ? "partial" : "failed");
  campaign.completedAt = new Date().toISOString();
  note(company, "completed", "Envio concluído", campaign.name);
}

/** The next messages go out, and what was planned for this minute begins. */
export function moveCampaigns(company: Company): void {
  for (const campaign of campaignsOf(company).campaigns) {
    // A missing date parses to NaN, which is never due, so such a campaign stays scheduled.
    if (campaign.view === "scheduled" && Date.parse(campaign.scheduledAt ?? "") <= Date.now()) {
      startCampaign(company, campaign);
    }
    // Asked after the start above, so a campaign that has just begun sends its first batch in the
    // same call.
    if (campaign.view !== "sending") continue;
    const audience = audienceOf(company, campaign);
    const done = new Set(campaign.sendings.map(({ number }) => number));
    const waiting = audience.filter(({ number }) => !done.has(number));
    // A twentieth of the whole audience, rounded up: 45 contacts go out 3 at a time, 7 one at a
    // time. Measured on `waiting` instead, the batches would shrink towards the end.
    const next = waiting.slice(0, Math.ceil(audience.length / 20));
    for (const contact of next) deliver(company, campaign, contact);
    // True when this batch took all that were left, and also when nobody was waiting.
    if (waiting.length === next.length) finish(company, campaign);
    // Comes after `finish`, which announces nothing itself, so that the final state is told as
    // well.
    tellCampaign(company, campaign);
  }
}
