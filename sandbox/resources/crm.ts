/*
 * Serves the sales pipelines with their deals, activities, figures and automation settings, held
 * in one state per company. Most routes first turn the session into a viewer, which refuses users
 * without CRM rights and records whether they see all deals or their own. Deals are then fetched
 * through one filter that applies this limit, and usually sent out through tell, which adds stage
 * and owner names. The fetched deals are the stored objects themselves, so routes change them in
 * place.
 */
import type { FastifyRequest } from "fastify";
import type { CrmPipeline, CrmStage } from "../../src/campaigns/crm/crmDeal";
import type { CrmAutomationSettings } from "../../src/campaigns/crm/crmService";
import { matches } from "../collection";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { type Session, signedIn } from "../session";
import { contactListsOf, isOnWhatsapp, makeItem } from "../world/contactLists";
import {
  activity,
  addPipeline,
  crmOf,
  type HeldDeal,
  putIntoStage,
  seedDeals,
  stageOf,
  supportStages,
} from "../world/crm";
import { nextId } from "../world/ids";
import { findTicket } from "../world/tickets";
import { companyOf } from "../world/world";

/**
 * One of these is enough to see the whole company's deals; the keys in the next list open only the
 * user's own.
 */
const everything = ["company.view_all_crm", "crm.view_all_company"];
const own = ["operator.view_own_crm", "crm.view_own"];

interface Viewer extends Session {
  all: boolean;
}

/**
 * Gives the session plus the scope that findDeals applies. A super user needs no permission key;
 * anyone else without a key from either list is refused with 403.
 */
function viewer(request: FastifyRequest): Viewer {
  const session = signedIn(request);
  const rights = session.user.permissions ?? [];
  const all = Boolean(session.user.super) || rights.some((key) => everything.includes(key));
  if (!all && !rights.some((key) => own.includes(key))) refuse(403, "ERR_NO_PERMISSION");
  return { ...session, all };
}

const day = 86_400_000;
/**
 * Midnight in the server's time zone, in milliseconds, since setHours returns the timestamp.
 */
const startOfToday = () => new Date().setHours(0, 0, 0, 0);
/**
 * A closed deal, or one without a next action, gives NaN. Comparisons with NaN are false, so such
 * a deal is neither overdue nor due today.
 */
const due = ({ status, nextActionAt }: HeldDeal) =>
  status === "open" && nextActionAt ? Date.parse(nextActionAt) : Number.NaN;
const isOverdue = (deal: HeldDeal) => due(deal) < Date.now();
/**
 * Overlaps with isOverdue: at 15:00 an action set for 09:00 the same day is both.
 */
const isToday = (deal: HeldDeal) => due(deal) >= startOfToday() && due(deal) < startOfToday() + day;
/**
 * Compares the year and month at the head of ISO texts, such as "2024-05", so the month turns at
 * midnight UTC and not at local midnight. A deal without the date does not count.
 */
const thisMonth = ({ stageChangedAt }: HeldDeal) =>
  stageChangedAt?.slice(0, 7) === new Date().toISOString().slice(0, 7);
/** Amounts come as people write them too: "99,90", "1.500,00". */
const amountOf = (value: unknown) =>
  typeof value === "number"
    ? value
    : Number(
        String(value ?? "")
          .replaceAll(".", "")
          .replace(",", "."),
      ) || 0;
/**
 * Amounts pass through amountOf again, so a stored text such as "1.500,00" adds 1500 and one that
 * cannot be read adds 0.
 */
const sum = (deals: HeldDeal[]) => deals.reduce((total, { value }) => total + amountOf(value), 0);

/**
 * Open deals count whatever their age, won and lost ones only if they reached their stage this
 * month. An open deal is stale once its last stage change is more than seven days back; a missing
 * date parses to NaN and never counts as stale.
 */
function figures(deals: HeldDeal[]) {
  const open = deals.filter(({ status }) => status === "open");
  const won = deals.filter((deal) => deal.status === "won" && thisMonth(deal));
  return {
    openCount: open.length,
    openValue: sum(open),
    wonMonth: won.length,
    wonMonthValue: sum(won),
    lostMonth: deals.filter((deal) => deal.status === "lost" && thisMonth(deal)).length,
    stale: open.filter(({ stageChangedAt }) => Date.now() - Date.parse(stageChangedAt ?? "") > 7 * day)
      .length,
    overdue: open.filter(isOverdue).length,
  };
}

function bySource(deals: HeldDeal[]) {
  return [...new Set(deals.map(({ source }) => source ?? "outro"))].map((source) => {
    const own = deals.filter((deal) => deal.source === source);
    const count = (status: string) => own.filter((deal) => deal.status === status).length;
    // Conversion below rests on closed deals alone: 3 won and 1 lost give 75, however many are
    // still open. With none closed it is null, which keeps it apart from a true 0.
    const [won, lost] = [count("won"), count("lost")];
    return {
      source,
      total: own.length,
      open: count("open"),
      won,
      lost,
      wonValue: sum(own.filter(({ status }) => status === "won")),
      conversion: won + lost > 0 ? Math.round((won / (won + lost)) * 100) : null,
    };
  });
}

type Query = Record<string, string | undefined>;

/**
 * A deal must pass each filter that is set, and an absent one lets it through. The result is a new
 * array in stored order, but its deals are the stored objects.
 */
function findDeals({ company, user, all }: Viewer, query: Query): HeldDeal[] {
  const crm = crmOf(company);
  // Without a pipelineId, Number(undefined) is NaN, no pipeline matches and the stage filter is
  // left out.
  const stages = crm.pipelines.find(({ id }) => id === Number(query.pipelineId))?.stages;
  return crm.deals.filter((deal) => {
    // Comes before the query filters, so a user limited to their own deals cannot widen the view
    // by asking for another ownerId.
    if (!all && deal.ownerId !== user.id) return false;
    if (stages && !stages.some(({ id }) => id === deal.stageId)) return false;
    if (query.status && deal.status !== query.status) return false;
    if (query.source && deal.source !== query.source) return false;
    if (query.ownerId && deal.ownerId !== Number(query.ownerId)) return false;
    if (query.nextAction === "today" && !isToday(deal)) return false;
    if (query.nextAction === "overdue" && !isOverdue(deal)) return false;
    // Looks at the date alone, so closed deals without a next action pass too, whereas "today" and
    // "overdue" hold open deals only.
    if (query.nextAction === "none" && deal.nextActionAt) return false;
    return matches(query.search, [deal.title, deal.contactName, deal.phone, deal.product]);
  });
}

/** The pipelines in which a company sells, and the deals in them. */
const crm: Resource = (app) => {
  type ById = { Params: { id: string } };
  // Leaves the activities out of the reply; the detail route sends them beside the deal. A stage
  // or owner that cannot be found gives a null name.
  const tell = ({ company }: Session, { activities: _activities, ...deal }: HeldDeal) => ({
    ...deal,
    stageName: stageOf(crmOf(company), deal.stageId)?.stage.name ?? null,
    ownerName: company.users.find(({ id }) => id === deal.ownerId)?.name ?? null,
  });
  // Searches only what the viewer may see, so another person's deal is treated like an id that
  // does not exist. The routes for a single deal depend on this for their access check.
  const dealOf = (session: Viewer, id: string): HeldDeal => findById(findDeals(session, {}), id);

  app.get("/crm/pipelines", async (request) => {
    const { company, user, all } = viewer(request);
    return {
      pipelines: crmOf(company).pipelines,
      scope: all ? "all" : "own",
      owners: (all ? company.users : [user]).map(({ id, name }) => ({ id, name })),
    };
  });
  // Stages that have an id keep it, because deals point to their stage by id; the rest get a fresh
  // one. The id stands last so that an undefined one in the sent stage cannot win.
  const keepStages = (stages: Partial<CrmStage>[]): CrmStage[] =>
    stages.map((stage) => ({ name: "", ...stage, id: stage.id ?? nextId("crmStage") }));
  app.post<{ Body: { name: string; stages: CrmStage[] } }>("/crm/pipelines", async (request) =>
    addPipeline(crmOf(viewer(request).company), request.body.name, keepStages(request.body.stages)),
  );
  app.post("/crm/pipelines/template", async (request) =>
    addPipeline(crmOf(viewer(request).company), "Chamados", supportStages()),
  );
  app.put<ById & { Body: CrmPipeline }>("/crm/pipelines/:id", async (request) => {
    const { pipelines } = crmOf(viewer(request).company);
    const pipeline = pipelines.find(({ id }) => id === Number(request.params.id));
    if (!pipeline) return refuse(404, "ERR_NOT_FOUND");
    pipeline.name = request.body.name;
    pipeline.stages = keepStages(request.body.stages ?? []);
    return pipeline;
  });

  app.get<{ Querystring: Query }>("/crm/deals", async (request) => {
    const session = viewer(request);
    return findDeals(session, request.query).map((deal) => tell(session, deal));
  });
  app.post<{ Body: Partial<HeldDeal> }>("/crm/deals", async (request) => {
    const session = viewer(request);
    const held = crmOf(session.company);
    const now = new Date().toISOString();
    // What is listed after the spread overrides the body, so a client cannot set the id, the dates
    // or the status. The status follows the kind of the chosen stage, or "open" if there is none.
    // A viewer limited to their own deals becomes the owner whatever was sent.
    const deal: HeldDeal = {
      ...request.body,
      id: nextId("crmDeal"),
      value: amountOf(request.body.value),
      ownerId: session.all ? (request.body.ownerId ?? null) : session.user.id,
      status: stageOf(held, request.body.stageId)?.stage.kind ?? "open",
      originType: "MANUAL",
      meta: {},
      stageChangedAt: now,
      updatedAt: now,
      createdAt: now,
      activities: [activity("created", "Negócio criado", session.user.name)],
    };
    // New deals go to the front, and findDeals keeps that order.
    held.deals.unshift(deal);
    return tell(session, deal);
  });
  app.post<{ Body: { filters: Query; name: string } }>("/crm/deals/to-list", async (request) => {
    const session = viewer(request);
    const { lists, items } = contactListsOf(session.company);
    const list = { id: nextId("contactList"), name: request.body.name, companyId: session.company.id };
    // The same filters and the same view limit as in the deal list apply; deals without a
    // telephone number are passed over.
    const people = findDeals(session, request.body.filters).filter(({ phone }) => phone);
    lists.push(list);
    items.push(
      ...people.map(({ contactName, phone }) =>
        makeItem(session.company, list, { name: contactName ?? "", number: phone ?? "" }),
      ),
    );
    return {
      id: list.id,
      withPhone: people.length,
      valid: people.filter(({ phone }) => isOnWhatsapp(phone ?? "")).length,
    };
  });
  app.get<ById>("/crm/deals/:id", async (request) => {
    const session = viewer(request);
    const deal = dealOf(session, request.params.id);
    const tickets = session.company.tickets.filter(({ contact }) => contact?.number === deal.phone);
    return {
      deal: tell(session, deal),
      activities: deal.activities,
      contactHistory: {
        tickets: tickets.map(({ id, queue, updatedAt }) => ({
          id,
          queueName: queue?.name ?? null,
          updatedAt,
        })),
        calls: [],
      },
    };
  });
  app.put<ById & { Body: Partial<HeldDeal> }>("/crm/deals/:id", async (request) => {
    const session = viewer(request);
    const deal = dealOf(session, request.params.id);
    // Stage, status and activities are held back from the plain update: a change of stage goes
    // through the move route and its putIntoStage, and activities have their own routes. The id is
    // written back in case the body carries another.
    const { stageId: _stage, status: _status, activities: _activities, ...sent } = request.body;
    Object.assign(deal, sent, {
      id: deal.id,
      value: amountOf(sent.value),
      updatedAt: new Date().toISOString(),
    });
    return tell(session, deal);
  });
  app.post<ById & { Body: { stageId: number; lostReason?: string } }>(
    "/crm/deals/:id/move",
    async (request) => {
      const session = viewer(request);
      const deal = dealOf(session, request.params.id);
      putIntoStage(crmOf(session.company), deal, request.body.stageId, session.user.name);
      // Overwritten on each move, so the reason for an earlier loss does not linger on a deal that
      // has been moved on.
      deal.lostReason = request.body.lostReason ?? "";
      return {};
    },
  );
  app.post<ById & { Body: { type: string; description: string; dueAt?: string } }>(
    "/crm/deals/:id/activities",
    async (request) => {
      const session = viewer(request);
      const deal = dealOf(session, request.params.id);
      const { type, description, dueAt } = request.body;
      deal.activities.unshift(activity(type, description, session.user.name, { dueAt: dueAt || null }));
      // Only a task with a date becomes the deal's next action, replacing the one before. That
      // date is what the overdue and today filters and figures read.
      if (type === "task" && dueAt) Object.assign(deal, { nextActionAt: dueAt, nextActionNote: description });
      return {};
    },
  );
  app.put<{ Params: { id: string; activityId: string }; Body: { done: boolean } }>(
    "/crm/deals/:id/activities/:activityId",
    async (request) => {
      const deal = dealOf(viewer(request), request.params.id);
      const task = deal.activities.find(({ id }) => id === Number(request.params.activityId));
      if (!task) return refuse(404, "ERR_NOT_FOUND");
      // Sending done as false clears the time, which reopens the task.
      task.doneAt = request.body.done ? new Date().toISOString() : null;
      return {};
    },
  );

  app.get<{ Querystring: Query }>("/crm/summary", async (request) => {
    // Only the pipeline is taken from the query; other filters do not affect the summary.
    const deals = findDeals(viewer(request), { pipelineId: request.query.pipelineId });
    return { ...figures(deals), bySource: bySource(deals) };
  });
  app.get("/crm/dashboard", async (request) => {
    const session = viewer(request);
    const held = crmOf(session.company);
    const deals = findDeals(session, {});
    const row = (deal: HeldDeal) => ({
      ...tell(session, deal),
      stageColor: stageOf(held, deal.stageId)?.stage.color ?? null,
    });
    // Joins the activities of the visible deals, newest first, with the higher id first where
    // times are equal. The sort acts on the joined array, so each deal's own list keeps its order.
    const recent = deals
      .flatMap((deal) =>
        deal.activities.map((one) => ({ ...one, dealId: deal.id, dealTitle: deal.title ?? null })),
      )
      .sort((a, b) => String(b.createdAt).localeCompare(String(a.createdAt)) || b.id - a.id);
    // A deal whose time has passed today is shown under overdue and kept out of today, so it does
    // not appear twice. The overdue list stops at six and the recent one at eight.
    return {
      summary: figures(deals),
      overdue: deals.filter(isOverdue).slice(0, 6).map(row),
      today: deals.filter((deal) => isToday(deal) && !isOverdue(deal)).map(row),
      recent: recent.slice(0, 8),
      pipelines: held.pipelines.map(({ id, name, stages = [] }) => {
        // The default above replaces only undefined, so the optional chaining is still needed when
        // stages is null.
        const own = deals.filter(({ stageId }) => stages?.some((stage) => stage.id === stageId));
        const { openCount, openValue } = figures(own);
        return {
          id,
          name,
          openCount,
          openValue,
          stages: stages?.map((stage) => ({
            ...stage,
            count: own.filter(({ stageId }) => stageId === stage.id).length,
          })),
        };
      }),
      steps: [
        { key: "deal", label: "Crie o primeiro negócio", done: deals.length > 0 },
        { key: "task", label: "Agende a próxima ação", done: deals.some(({ nextActionAt }) => nextActionAt) },
        { key: "template", label: "Crie o pipeline de chamados", done: held.pipelines.length > 2 },
      ],
    };
  });
  app.get<{ Querystring: { term: string } }>("/crm/lookup", async (request) => {
    const session = viewer(request);
    const { term } = request.query;
    // Groups are left out and at most five contacts kept. The open deals below are then matched on
    // the numbers of just these contacts.
    const contacts = session.company.contacts
      .filter(({ name, number, isGroup }) => !isGroup && matches(term, [name, number]))
      .slice(0, 5);
    const phones = contacts.map(({ number }) => number);
    return {
      openDeals: crmOf(session.company).deals.filter(
        ({ status, phone }) => status === "open" && phone && phones.includes(phone),
      ),
      contacts: contacts.map(({ id, name, number, email }) => ({ id, name, number, email })),
      erp: contacts.slice(0, 1).map(({ id, name, number }) => ({
        id: 4000 + id,
        name,
        phone: number,
        provider: "hubsoft",
        contracts: [{ id: 88_000 + id, plan: "Fibra 500 Mega" }],
      })),
    };
  });

  app.get("/crm/automation", async (request) => crmOf(viewer(request).company).automation);
  app.put<{ Body: CrmAutomationSettings }>("/crm/automation", async (request) => {
    // Replaces the settings as a whole; fields absent from the body are not carried over.
    crmOf(viewer(request).company).automation = request.body;
    return request.body;
  });

  /** Where a finished conversation may leave its trace. */
  app.get<{ Querystring: { ticketId?: string } }>("/crm/close-stages", async (request) => {
    // Asks for a signed-in user only, not for CRM rights, so people without access to deals can
    // also fetch the stages when they close a conversation.
    const { company } = signedIn(request);
    const { queue } = findTicket(company, request.query.ticketId ?? "");
    const { pipelines } = crmOf(company);
    // The suggestion comes from the first pipeline's first stage of kind "won", and is given only
    // when the ticket's queue is "Comercial".
    const won = pipelines[0]?.stages?.find(({ kind }) => kind === "won");
    const suggestion = won && {
      stageId: won.id,
      label: won.name,
      reason: "A conversa veio do setor comercial.",
    };
    return { pipelines, suggestion: queue?.name === "Comercial" ? suggestion : null };
  });

  // Fills a company with many deals at once. The company comes from the body because no session is
  // read; without a pipeline nothing is added.
  app.post<{ Body: { companyId: number; count: number } }>("/sandbox/crm/many", async ({ body }) => {
    const company = companyOf(body.companyId);
    const held = crmOf(company);
    const [pipeline] = held.pipelines;
    if (pipeline) held.deals.push(...seedDeals(company, pipeline, body.count));
    return {};
  });
};

export default crm;
