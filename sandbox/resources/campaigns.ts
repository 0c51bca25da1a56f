/*
 * Keeps, edits and runs a company's campaigns over HTTP, while one timer moves whatever is being
 * sent. A route looks the campaign up among those of the signed-in person's company, changes the
 * held object in place and only then tells the listeners, so they get the new state. Request
 * bodies go through one writing function that also settles the view, and the actions on a campaign
 * come from a table that is turned into routes at the end.
 */
import type { FastifyRequest } from "fastify";
import type { Campaign } from "../../src/campaigns/campaign";
import { matches, pageOf } from "../collection";
import { handleMedia } from "../forms";
import { announce } from "../realtime";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { type Session, signedIn } from "../session";
import { type HeldCampaign, newCampaign, turn } from "../world/campaign";
import {
  campaignRecord,
  campaignsOf,
  moveCampaigns,
  note,
  startCampaign,
  tellCampaign,
} from "../world/campaigns";
import type { Company } from "../world/company";
import { companyOf, world } from "../world/world";

type ById = { Params: { id: string } };

/** The seconds between two moves of everything that is being sent. */
const pace = 1000;

/**
 * Looks only in the given company's campaigns, so an id that belongs to another company is
 * answered like one that doesn't exist.
 */
const find = (company: Company, id: string) =>
  findById(campaignsOf(company).campaigns, id, "ERR_NO_CAMPAIGN_FOUND");

/** Takes what was sent of a campaign. One with a start time is planned, whatever status came along. */
function write(campaign: HeldCampaign, sent: Partial<Campaign>): void {
  // The id and the nested records are taken out so that a request can't overwrite them. The status
  // is set apart as well, because it only decides below whether the view is settled again.
  const { id: _id, shipping: _shipping, whatsapp: _whatsapp, contactList: _list, status, ...fields } = sent;
  // Checked before anything is assigned, so a refused body leaves the campaign untouched. A
  // missing name passes, as an update may be partial, while a blank or null one is refused.
  if (fields.name !== undefined && !fields.name?.trim()) refuse(400, "Informe o nome da campanha.");
  Object.assign(campaign, fields);
  // Ids may come as text: "12" becomes 12, and an empty or missing one becomes null.
  campaign.whatsappId = Number(campaign.whatsappId) || null;
  campaign.contactListId = Number(campaign.contactListId) || null;
  if (campaign.scheduledAt) {
    // Without a zone it is the time on the company's clocks.
    const isInstant = /(?:Z|[+-]\d{2}:\d{2})$/.test(campaign.scheduledAt);
    // "2030-03-10T09:00" is read as 09:00 at -03:00 and held as "2030-03-10T12:00:00.000Z". A held
    // time ends in Z, so writing the campaign again doesn't shift it.
    campaign.scheduledAt = new Date(`${campaign.scheduledAt}${isInstant ? "" : "-03:00"}`).toISOString();
  }
  // With any other status the view stays as it is. Without a status, or with one of these two, it
  // is settled again from the start time.
  if (status && !["INATIVA", "PROGRAMADA"].includes(status)) return;
  turn(campaign, campaign.scheduledAt ? "scheduled" : "draft");
}

/**
 * Each key is also the last part of a route's path. A command only changes the campaign and adds
 * its note, since the route tells the listeners afterwards.
 */
const commands: Record<string, (session: Session, campaign: HeldCampaign) => void> = {
  "send-now": ({ company, user }, campaign) => {
    const connection = company.connections.find(({ id }) => id === campaign.whatsappId);
    // A campaign without a connection, or with one that is gone, yields undefined here and is
    // refused like one that is offline.
    if (connection?.status !== "CONNECTED") refuse(400, "A conexão de WhatsApp não está online.");
    startCampaign(company, campaign, user.name);
  },
  pause: ({ company, user }, campaign) => {
    turn(campaign, "paused");
    note(company, "paused", "Campanha pausada", campaign.name, user.name);
  },
  resume: ({ company, user }, campaign) => {
    turn(campaign, "sending");
    note(company, "resumed", "Campanha retomada", campaign.name, user.name);
  },
  unschedule: (_session, campaign) => {
    // Cleared along with the view, for otherwise the next edit would find a start time and plan
    // the campaign again.
    campaign.scheduledAt = null;
    turn(campaign, "draft");
  },
  cancel: ({ company, user }, campaign) => {
    turn(campaign, "cancelled");
    note(company, "cancelled", "Campanha cancelada", campaign.name, user.name);
  },
  restart: ({ company, user }, campaign) => startCampaign(company, campaign, user.name),
  duplicate: ({ company, user }, campaign) => {
    // The copy must not take over the identity or the sendings of its model. The view and status
    // do come along in `fields`, which is why the copy is turned into a draft explicitly.
    const { id: _id, createdAt: _at, sendings: _sendings, ...fields } = campaign;
    const copy = newCampaign(company, {
      ...fields,
      name: `${campaign.name} (cópia)`,
      scheduledAt: null,
      completedAt: null,
      createdByName: user.name,
    });
    turn(copy, "draft");
    campaignsOf(company).campaigns.unshift(copy);
    // The route tells only about the campaign it was asked for, so the copy has to be announced
    // here.
    tellCampaign(company, copy, "create");
  },
};

const campaigns: Resource = (app) => {
  const timer = setInterval(() => {
    for (const company of world.companies) moveCampaigns(company);
  }, pace);
  // The timer alone doesn't keep the process alive, and closing the app stops it.
  timer.unref();
  app.addHook("onClose", async () => clearInterval(timer));

  const session = (request: FastifyRequest, id: string) => {
    const asking = signedIn(request);
    return { ...asking, campaign: find(asking.company, id) };
  };

  app.get<{ Querystring: { searchParam?: string; pageNumber?: string } }>("/campaigns", async (request) => {
    const { company } = signedIn(request);
    const { searchParam, pageNumber } = request.query;
    const found = campaignsOf(company).campaigns.filter(({ name }) => matches(searchParam, [name]));
    // Cut to a page first, so that only the campaigns on that page are turned into records.
    const page = pageOf("records", found, pageNumber);
    return { ...page, records: page.records.map((campaign) => campaignRecord(company, campaign)) };
  });

  app.get<ById>("/campaigns/:id", async (request) => {
    const { company, campaign } = session(request, request.params.id);
    return campaignRecord(company, campaign);
  });

  app.post("/campaigns", async (request) => {
    const { company, user } = signedIn(request);
    const campaign = newCampaign(company, { createdByName: user.name });
    // Written before it joins the list, so a refused body leaves no half-made campaign behind.
    write(campaign, request.body as Partial<Campaign>);
    campaignsOf(company).campaigns.unshift(campaign);
    if (campaign.view === "scheduled") {
      note(company, "scheduled", "Campanha agendada", campaign.name, user.name);
    }
    tellCampaign(company, campaign, "create");
    return campaignRecord(company, campaign);
  });

  app.put<ById>("/campaigns/:id", async (request) => {
    const { company, user, campaign } = session(request, request.params.id);
    // Read before writing, because `write` changes this same object. The note is added only when
    // the campaign becomes scheduled, not each time a scheduled one is saved.
    const before = campaign.view;
    write(campaign, request.body as Partial<Campaign>);
    if (campaign.view === "scheduled" && before !== "scheduled") {
      note(company, "scheduled", "Campanha agendada", campaign.name, user.name);
    }
    tellCampaign(company, campaign);
    return campaignRecord(company, campaign);
  });

  app.delete<ById>("/campaigns/:id", async (request) => {
    const { company, user, campaign } = session(request, request.params.id);
    const held = campaignsOf(company).campaigns;
    // Relies on `campaignsOf` giving the same array that `find` searched, so the index is found by
    // identity.
    held.splice(held.indexOf(campaign), 1);
    note(company, "deleted", "Campanha excluída", campaign.name, user.name);
    announce(company, "campaign", { action: "delete", id: campaign.id });
    return {};
  });

  app.put<ById & { Body: { name: string } }>("/campaigns/:id/rename", async (request) => {
    const { company, campaign } = session(request, request.params.id);
    campaign.name = request.body.name.trim();
    tellCampaign(company, campaign);
    return {};
  });

  handleMedia(app, {
    path: "/campaigns",
    find: ({ company }, id) => find(company, id),
    changed: ({ company }, campaign) => tellCampaign(company, campaign),
  });

  for (const [name, run] of Object.entries(commands)) {
    app.post<ById>(`/campaigns/:id/${name}`, async (request) => {
      // The command gets the session without the campaign, which it takes as its own argument. If
      // it refuses, the line that tells the listeners isn't reached.
      const { campaign, ...asking } = session(request, request.params.id);
      run(asking, campaign);
      tellCampaign(asking.company, campaign);
      return {};
    });
  }

  /** What the telephones got of a company's campaigns, tests included. */
  app.get<{ Querystring: { companyId: string } }>(
    "/sandbox/campaigns/received",
    async ({ query }) => campaignsOf(companyOf(Number(query.companyId))).received,
  );
};

export default campaigns;
