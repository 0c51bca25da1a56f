/*
 * Holds each company's sales pipelines and deals, and moves deals from stage to stage. The state
 * is made at the first `crmOf` call, with two pipelines and a set of sample deals in the first of
 * them. A deal's `status` is taken from the kind of its stage, so changes of stage go through
 * `putIntoStage`, which sets both and records the move. `closeIntoStage` leads there from a
 * finished conversation.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { CrmActivity, CrmDeal, CrmPipeline, CrmStage } from "../../src/campaigns/crm/crmDeal";
import type { CrmAutomationSettings } from "../../src/campaigns/crm/crmService";
import { type Company, companyState } from "./company";
import { nextId } from "./ids";
import { firstNames, lastNames } from "./seed/names";
import { chance } from "./seed/random";

const day = 86_400_000;

export interface HeldDeal extends CrmDeal {
  activities: CrmActivity[];
}

interface Crm {
  pipelines: CrmPipeline[];
  deals: HeldDeal[];
  automation: CrmAutomationSettings;
}

/**
 * Every call hands out new ids, so two pipelines never share a stage. `stageOf` relies on that,
 * since it looks a stage up by id alone.
 */
const makeStages = (...stages: [name: string, kind: CrmStage["kind"], color: string][]): CrmStage[] =>
  stages.map(([name, kind, color]) => ({ id: nextId("crmStage"), name, kind: kind ?? "open", color }));

/**
 * Adds to the `Crm` it is given, without asking `crmOf` for it, so it also works while that state
 * is still being built.
 */
export const addPipeline = ({ pipelines }: Crm, name: string, stages: CrmStage[]): CrmPipeline => {
  const pipeline = { id: nextId("crmPipeline"), name, stages };
  pipelines.push(pipeline);
  return pipeline;
};

/**
 * A function rather than a constant, so that each pipeline made from it gets stages with ids of
 * its own.
 */
export const supportStages = () =>
  makeStages(
    ["Aberto", "open", "#1976d2"],
    ["Em análise", "open", "#f59e0b"],
    ["Resolvido", "won", "#2e7d32"],
    ["Sem solução", "lost", "#c62828"],
  );

const plans = ["Fibra 300 Mega", "Fibra 500 Mega", "Fibra 1 Giga", "Fibra Empresas", "Ponto adicional"];
const todo = ["Ligar para confirmar", "Enviar proposta", "Agendar visita", "Cobrar resposta"];

/**
 * An entry with neither a due nor a done date, unless `more` brings them. The caller puts it into
 * the deal.
 */
export function activity(
  type: string,
  description: string,
  userName: string | null,
  more: Partial<CrmActivity> = {},
): CrmActivity {
  return {
    id: nextId("crmActivity"),
    type,
    description,
    userName,
    dueAt: null,
    doneAt: null,
    createdAt: new Date().toISOString(),
    ...more,
  };
}

/** Deals as a sales team would have them, in all stages of a pipeline. */
export function seedDeals(company: Company, pipeline: CrmPipeline, count: number): HeldDeal[] {
  const { between, oneOf, next } = chance(9121);
  const stages = pipeline.stages ?? [];
  // Only people with the "user" profile own deals, and they have to be in the company before this
  // runs.
  const owners = company.users.filter(({ profile }) => profile === "user");
  // Days from now, with negative ones in the past: `moment(-3)` is three days ago.
  const moment = (days: number) => new Date(Date.now() + days * day).toISOString();
  return Array.from({ length: count }, (_, place) => {
    // The power leans the draw towards the early stages, so deals thin out along the pipeline.
    // With five stages, a draw of 0.5 becomes about 0.38 and picks index 1, where an even spread
    // would pick 2. A pipeline without stages leaves `stage` undefined, and the deal gets a null
    // `stageId` and the status "open".
    const stage = stages[Math.floor(next() ** 1.4 * stages.length)] ?? stages[0];
    const contactName = `${oneOf(firstNames)} ${oneOf(lastNames)}`;
    const product = oneOf(plans);
    const age = between(0, 20);
    // Owners take turns: with three of them, deals 0 and 3 go to the same person. With none, the
    // index stays 0 and `ownerId` becomes null.
    const owner = owners[place % Math.max(1, owners.length)];
    const open = stage?.kind === "open";
    // Dates hang together through `age`: at 5, the deal came to its stage five days ago and was
    // created two days before that. Phones count up with the place, so no two deals of one call
    // share a number. Only deals in an open stage can get a date for the next action. The value
    // ends in 90 cents: a draw of 12 makes 119.9.
    return {
      id: nextId("crmDeal"),
      title: `${product} para ${contactName.split(" ")[0]}`,
      contactName,
      phone: `5511${950_000_000 + place}`,
      email: "",
      contactId: null,
      erpCustomerId: "",
      erpContractId: "",
      erpProvider: "",
      product,
      value: between(8, 40) * 10 - 0.1,
      source: oneOf(["whatsapp", "site", "ligacao", "indicacao", "campanha"]),
      ownerId: owner?.id ?? null,
      stageId: stage?.id ?? null,
      status: stage?.kind ?? "open",
      expectedCloseDate: moment(between(3, 30)).slice(0, 10),
      nextActionAt: open && next() < 0.6 ? moment(between(-2, 4)) : "",
      nextActionNote: oneOf(todo),
      notes: "",
      lostReason: stage?.kind === "lost" ? "Sem viabilidade técnica" : "",
      originType: "MANUAL",
      meta: next() < 0.15 ? { leadFrom: "webchat", origin: "site" } : {},
      stageChangedAt: moment(-age),
      updatedAt: moment(-age),
      createdAt: moment(-age - 2),
      activities: [activity("created", "Negócio criado", owner?.name ?? null)],
    };
  });
}

export const crmOf = companyState<Crm>((company) => {
  // Made empty first, because `addPipeline` needs an object to add to.
  const crm: Crm = {
    pipelines: [],
    deals: [],
    automation: {
      collection: { enabled: true },
      serviceOrders: { enabled: false },
      leads: { campaign: true, webchat: true },
    },
  };
  const sales = addPipeline(
    crm,
    "Comercial",
    makeStages(
      ["Novo lead", "open", "#1976d2"],
      ["Proposta enviada", "open", "#7b1fa2"],
      ["Viabilidade", "open", "#f59e0b"],
      ["Contrato assinado", "won", "#2e7d32"],
      ["Sem interesse", "lost", "#c62828"],
    ),
  );
  addPipeline(
    crm,
    "Retenção",
    makeStages(
      ["Em conversa", "open", "#0288d1"],
      ["Cliente mantido", "won", "#2e7d32"],
      ["Cancelou", "lost", "#c62828"],
    ),
  );
  // Has to follow the sales pipeline, whose stages the deals are spread over. The second pipeline
  // starts without deals.
  crm.deals = seedDeals(company, sales, 18);
  return crm;
});

export function stageOf(
  { pipelines }: Crm,
  id: unknown,
): { stage: CrmStage; pipeline: CrmPipeline } | undefined {
  for (const pipeline of pipelines) {
    // Ids arrive untyped, so "12" finds stage 12 as well as the number does.
    const stage = pipeline.stages?.find((one) => one.id === Number(id));
    if (stage) return { stage, pipeline };
  }
  return undefined;
}

/** A deal comes to a stage, which also says whether it is over. */
export function putIntoStage(crm: Crm, deal: HeldDeal, stageId: unknown, who: string | null): void {
  const found = stageOf(crm, stageId);
  // An unknown stage leaves the deal as it was, with its dates and activities.
  if (!found) return;
  const { stage } = found;
  const now = new Date().toISOString();
  Object.assign(deal, { stageId: stage.id, status: stage.kind, stageChangedAt: now, updatedAt: now });
  // A move to an open stage, or to one without a kind, is recorded as "stage"; an end is recorded
  // as "won" or "lost".
  const type = stage.kind === "open" ? "stage" : (stage.kind ?? "stage");
  deal.activities.unshift(activity(type, `Movido para ${stage.name}`, who));
}

/** A conversation was finished with a stage: the customer's deal goes there, and begins if there was none. */
export function closeIntoStage(company: Company, ticket: Ticket, stageId: unknown, who: string): void {
  const crm = crmOf(company);
  const number = ticket.contact.number ?? "";
  // Only an open deal with exactly this number is taken up. A customer whose earlier deals are won
  // or lost gets a new one.
  let deal = crm.deals.find(({ phone, status }) => phone === number && status === "open");
  if (!deal) {
    deal = {
      id: nextId("crmDeal"),
      title: ticket.contact.name ?? "",
      contactName: ticket.contact.name ?? "",
      phone: number,
      contactId: ticket.contact.id ?? null,
      value: 0,
      source: "whatsapp",
      originType: "MANUAL",
      meta: {},
      createdAt: new Date().toISOString(),
      activities: [],
    };
    // Put in front, where `find` meets it before older deals.
    crm.deals.unshift(deal);
  }
  // Gives a new deal its first stage and status too, which the record above leaves out.
  putIntoStage(crm, deal, stageId, who);
}
