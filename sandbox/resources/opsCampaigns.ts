/*
 * Runs operational campaigns from draft to finish. A campaign takes its targets from the portfolio
 * when it is created, and the moves table decides which action may change its status. While it is
 * running, a timer calls step for one target at a time, which skips or contacts them and keeps the
 * counts. Messages aren't sent out: they are collected per company in contacted, which a route of
 * its own returns.
 */
import type { OpsCampaign, OpsCampaignAction, OpsCampaignType } from "../../src/isp/campaigns/opsCampaign";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { permitted, signedIn } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";
import { type Audience, audienceOf, isoDay, portfolioOf, type Target } from "../world/portfolio";
import { companyOf } from "../world/world";

/**
 * The targets are fixed at creation and turn is the place in them, which is how a paused campaign
 * resumes where it stopped. Both are left out of the records returned.
 */
interface Held extends OpsCampaign {
  message?: string;
  filters?: Audience;
  rules?: { excludeContactedToday?: boolean };
  targets: Target[];
  /** How many of them had their turn. */
  turn: number;
}

/** What reached a telephone, and from which campaign. */
interface Contacted {
  campaign: string;
  phone: string;
  contractId: string;
  text: string;
}

interface State {
  campaigns: Held[];
  contacted: Contacted[];
}

const stateOf = companyState<State>(() => ({ campaigns: [], contacted: [] }));

const reais = (amount: number) => amount.toLocaleString("pt-BR", { style: "currency", currency: "BRL" });

/**
 * Fills in the message for one target. Several names lead to the same value, so
 * customer_first_name and nome both give "Maria" for "Maria Souza".
 */
function render(company: Company, message: string, target: Target): string {
  const [first = ""] = target.customerName.split(" ");
  // Turns year-month-day into day/month/year.
  const due = target.dueDate.split("-").reverse().join("/");
  const link = `https://pagar.provedor.example/${target.contractId}`;
  const values: Record<string, string> = {
    customer_first_name: first,
    customer_name: target.customerName,
    invoice_amount: reais(target.amount),
    invoice_due_date: due,
    days_overdue: String(target.titles[0]?.daysOverdue ?? 0),
    contract_id: target.contractId,
    company_name: company.name,
    payment_link: link,
    nome: first,
    valor: reais(target.amount),
    vencimento: due,
    quantidade: String(target.titles.length),
    link,
    contrato: target.contractId,
    os: String(target.order?.externalId ?? ""),
  };
  // A placeholder with an unknown name stays in the text as it was written.
  return message.replace(/\{\{(\w+)\}\}/g, (all, name: string) => values[name] ?? all);
}

/**
 * Looks through the whole portfolio and not just the target's titles, so a contact made about
 * another title of the same contract counts too.
 */
const isContactedToday = (company: Company, { contractId }: Target) =>
  portfolioOf(company).titles.some(
    (title) => String(title.contractId) === contractId && title.lastContactAt?.startsWith(isoDay(Date.now())),
  );

/** One target has its turn; whoever has paid since isn't contacted, nor who was today, if the campaign says so. */
function step(company: Company, campaign: Held): void {
  // The turn moves on before anything is decided, so a skipped target isn't tried again. With
  // three targets, the fourth call finds none and finishes the campaign.
  const target = campaign.targets[campaign.turn++];
  if (!target) {
    campaign.status = "finished";
    return;
  }
  const stats = campaign.stats ?? {};
  campaign.stats = stats;
  const count = (state: string) => {
    stats[state] = Number(stats[state] ?? 0) + 1;
  };
  // The turn already includes the current target: during the first of three, 3 - 1 leaves 2
  // queued.
  stats.queued = campaign.targets.length - campaign.turn;
  // One open title is enough to be contacted. The length test is needed because every is true for
  // an empty list, and a target without titles would pass as paid.
  const paid = target.titles.length > 0 && target.titles.every(({ erpStatus }) => erpStatus !== "aberto");
  if (paid) {
    count("skipped_paid");
    return;
  }
  if (campaign.rules?.excludeContactedToday && isContactedToday(company, target)) {
    count("skipped_contacted");
    return;
  }
  count("sent");
  // Test numbers take turns in place of the customers' telephones. With two numbers, three targets
  // go to the first, the second and the first again.
  const test = campaign.testNumbers ?? [];
  stateOf(company).contacted.push({
    campaign: campaign.name ?? "",
    phone: test.length > 0 ? (test[(campaign.turn - 1) % test.length] ?? "") : target.phone,
    contractId: target.contractId,
    text: render(company, campaign.message ?? "", target),
  });
  // A test leaves the titles and the order untouched, so the customers don't count as contacted.
  if (test.length > 0) return;
  for (const title of target.titles) {
    title.lastContactAt = new Date().toISOString();
    title.contactCount = Number(title.contactCount ?? 0) + 1;
  }
  if (target.order) target.order.stage = "contacted";
}

/**
 * Milliseconds between two targets.
 */
const pace = 100;

function run(company: Company, campaign: Held): void {
  // The status is read again at each tick, so pausing, cancelling or finishing stops the timer
  // without anyone holding on to it.
  const timer = setInterval(() => {
    if (campaign.status !== "running") clearInterval(timer);
    else step(company, campaign);
  }, pace);
  timer.unref();
}

/**
 * The allowed ways through a campaign's life. A draft must be approved before it can start, only a
 * paused one resumes, and nothing leads out of finished or cancelled.
 */
const moves: Record<OpsCampaignAction, { from: string[]; to: string }> = {
  approve: { from: ["draft"], to: "approved" },
  start: { from: ["approved"], to: "running" },
  pause: { from: ["running"], to: "paused" },
  resume: { from: ["paused"], to: "running" },
  cancel: { from: ["draft", "approved", "running", "paused"], to: "cancelled" },
};

const opsCampaigns: Resource = (app) => {
  const manager = "company.manage_integrations";
  type Asked = { type: OpsCampaignType; filters: Audience; message: string };

  app.get<{ Querystring: { type: string } }>("/operations/campaigns", async (request) => {
    const { company } = signedIn(request);
    return stateOf(company)
      .campaigns.filter(({ type }) => type === request.query.type)
      .map(({ targets: _targets, turn: _turn, ...record }) => record);
  });

  app.post<{ Body: Partial<Held> }>("/operations/campaigns", async (request) => {
    const { company, user } = permitted(request, manager);
    const all = audienceOf(company, request.body.type ?? "collection", request.body.filters ?? {});
    // With test numbers the campaign keeps only the first three targets of its audience.
    const targets = request.body.testNumbers?.length ? all.slice(0, 3) : all;
    // The body is spread first, so the id, status, counts and targets set here win over anything
    // sent under those names.
    const campaign: Held = {
      ...request.body,
      id: nextId("opsCampaign"),
      status: "draft",
      stats: { queued: targets.length },
      createdAt: new Date().toISOString(),
      startedAt: null,
      createdByName: user.name,
      targets,
      turn: 0,
    };
    stateOf(company).campaigns.unshift(campaign);
    const { targets: _targets, ...record } = campaign;
    return record;
  });

  app.post<{ Body: Asked }>("/operations/campaigns/preview", async (request) => {
    const { company } = signedIn(request);
    return { count: audienceOf(company, request.body.type, request.body.filters).length };
  });
  app.post<{ Body: Asked }>("/operations/campaigns/preview-message", async (request) => {
    const { company } = signedIn(request);
    const { type, filters, message } = request.body;
    const targets = audienceOf(company, type, filters);
    // With an empty audience first is undefined, and so is the sample, while the count is 0.
    const [first] = targets;
    return {
      count: targets.length,
      sample: first && {
        customerName: first.customerName,
        contractId: first.contractId,
        text: render(company, message, first),
      },
    };
  });
  app.post<{ Body: Asked & { number: string } }>("/operations/campaigns/test-send", async (request) => {
    const { company } = permitted(request, manager);
    const { type, filters, message, number } = request.body;
    // The first target only lends its details to the text; the message goes to the number given,
    // and no campaign or title changes.
    const [first] = audienceOf(company, type, filters);
    if (!first) return refuse(400, "ERR_NO_AUDIENCE");
    const text = render(company, message, first);
    stateOf(company).contacted.push({ campaign: "teste", phone: number, contractId: "", text });
    return {};
  });

  app.post<{ Params: { id: string; action: string } }>(
    "/operations/campaigns/:id/:action",
    async (request) => {
      const { company } = permitted(request, manager);
      const { id, action } = request.params;
      const campaign = stateOf(company).campaigns.find((one) => one.id === Number(id));
      const move = moves[action as OpsCampaignAction];
      if (!campaign || !move) return refuse(404, "ERR_NOT_FOUND");
      // An action that doesn't fit the present status gets a 409, so a second start while running
      // can't set up a second timer.
      if (!move.from.includes(campaign.status ?? "")) return refuse(409, "ERR_CAMPAIGN_STATUS");
      campaign.status = move.to;
      if (action === "start") campaign.startedAt = new Date().toISOString();
      // Titles are marked while their campaign runs or is paused, and the mark goes when it is
      // cancelled.
      for (const title of campaign.targets.flatMap(({ titles }) => titles)) {
        title.inCampaign = ["running", "paused"].includes(move.to);
      }
      if (move.to === "running") run(company, campaign);
      return {};
    },
  );

  app.get<{ Querystring: { companyId: string } }>("/sandbox/operations/contacted", async (request) => {
    return stateOf(companyOf(Number(request.query.companyId))).contacted;
  });
};

export default opsCampaigns;
