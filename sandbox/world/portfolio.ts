/*
 * Makes up, for each company, the overdue titles and technical visits that an ERP would report,
 * and answers questions about them. findTitles applies the filters of the collections, and
 * audienceOf turns titles or orders into the people whom a campaign reaches. The syncs only
 * pretend to run: syncState works out from the clock whether one is over. Titles, orders and syncs
 * are handed out as the objects themselves, so a change by a caller changes the portfolio.
 */
import type { CollectionTitle } from "../../src/isp/collections/collectionTitle";
import type { PostServiceOrder, PostServiceStage } from "../../src/isp/postService/postServiceOrder";
import { type Company, companyState } from "./company";
import { plain } from "./plain";
import { firstNames, lastNames } from "./seed/names";
import { chance } from "./seed/random";

const day = 86_400_000;
/**
 * The day is that of UTC, not of the local zone.
 */
export const isoDay = (moment: number) => new Date(moment).toISOString().slice(0, 10);

/** A synchronisation with the ERP takes so long. */
const synchronises = 10_000;

/**
 * startedAt is in milliseconds, and 0 means that no run is under way.
 */
interface Synchronised {
  startedAt: number;
  finishedAt: string;
}

interface Portfolio {
  titles: CollectionTitle[];
  orders: PostServiceOrder[];
  syncs: Record<"cobranca" | "pos-atendimento", Synchronised>;
}

const someone = ({ oneOf }: ReturnType<typeof chance>) =>
  `${oneOf(firstNames)} ${oneOf(lastNames)} ${oneOf(lastNames)}`;

function seedTitles(count: number): CollectionTitle[] {
  // Every draw below, those inside someone included, comes from this one source with its fixed
  // number.
  const luck = chance(7109);
  const { between, next } = luck;
  return Array.from({ length: count }, (_, place) => {
    // Drawn once and used for both dueDate and daysOverdue, so that the two agree. contacted and
    // paid are settled beforehand for the same reason: each decides two fields.
    const age = between(1, 95);
    const contacted = next() < 0.35;
    const paid = next() < 0.08;
    // Places 0 and 1 both give contract 88000 and place 2 gives 88001, so ten titles spread over
    // nine contracts. Amounts are drawn in cents: 4990 becomes 49.90. A few titles have no
    // telephone, which audienceOf must cope with.
    return {
      id: place + 1,
      customerName: someone(luck),
      phones:
        next() < 0.05
          ? []
          : [`5511${970_000_000 + place}`, ...(next() < 0.2 ? [`1132${100_000 + place}`] : [])],
      // Some contracts owe more than one month.
      contractId: 88_000 + Math.floor(place * 0.9),
      externalId: 500_000 + place,
      provider: "hubsoft",
      erpStatus: paid ? "pago" : "aberto",
      amount: between(4990, 29_990) / 100,
      dueDate: isoDay(Date.now() - age * day),
      daysOverdue: age,
      lastContactAt: contacted ? new Date(Date.now() - between(1, 9) * day).toISOString() : null,
      contactCount: contacted ? between(1, 3) : 0,
      inCampaign: false,
      paidDetectedAt: paid ? new Date(Date.now() - between(1, 20) * day).toISOString() : null,
    };
  });
}

const works = [
  "Troca de conector na caixa",
  "Roteador substituído",
  "Sinal da ONU corrigido",
  "Mudança de endereço",
  "Instalação de ponto adicional",
];
/**
 * Repeating "pending" weights the draw: it fills three of the seven places.
 */
const stages: PostServiceStage[] = [
  "pending",
  "pending",
  "pending",
  "contacted",
  "resolved",
  "not_resolved",
  "no_answer",
];

/**
 * Contract numbers start at 88000 as in seedTitles, so a visit can belong to a contract that also
 * owes.
 */
function seedOrders(count: number): PostServiceOrder[] {
  const luck = chance(7112);
  const { between, oneOf, next } = luck;
  return Array.from({ length: count }, (_, place) => ({
    id: place + 1,
    customerName: someone(luck),
    phones: [`5511${960_000_000 + place}`],
    externalId: 71_000 + place,
    contractId: 88_000 + between(0, 900),
    reason: oneOf(works),
    orderType: "Visita técnica",
    technician: oneOf(["Rogério Paiva", "Simone Vidal", "Equipe Norte"]),
    closedAt: new Date(Date.now() - between(2, 160) * 3_600_000).toISOString(),
    stage: oneOf(stages),
    repeated: next() < 0.1,
  }));
}

/** What the ERP tells of those who owe, and of the visits that were made. */
export const portfolioOf = companyState<Portfolio>(({ contacts }) => {
  const finishedAt = new Date(Date.now() - 1_800_000).toISOString();
  // The number of contacts decides the size: above 10,000 the company gets 50,000 titles,
  // otherwise 57.
  return {
    titles: seedTitles(contacts.length > 10_000 ? 50_000 : 57),
    orders: seedOrders(34),
    syncs: {
      cobranca: { startedAt: 0, finishedAt },
      "pos-atendimento": { startedAt: 0, finishedAt },
    },
  };
});

export function syncState(sync: Synchronised) {
  // With startedAt at 0 the difference is far above ten seconds, so an idle sync never counts as
  // running.
  const running = Date.now() - sync.startedAt < synchronises;
  // No timer ends a run; the first question after the ten seconds does. The end is reckoned from
  // the start, so a run begun at 12:00:00 and asked about at 12:05:00 finished at 12:00:10.
  // Setting startedAt to 0 keeps this from happening twice.
  if (!running && sync.startedAt) {
    sync.finishedAt = new Date(sync.startedAt + synchronises).toISOString();
    sync.startedAt = 0;
  }
  return { status: running ? "running" : "finished", finishedAt: sync.finishedAt, error: null };
}

type Query = Record<string, string | undefined>;

/** The titles that the filters of the collections ask for. */
export function findTitles(company: Company, query: Query): CollectionTitle[] {
  const { minDays, maxDays, minAmount, maxAmount, notContactedDays, segment, status } = query;
  const search = plain(query.search ?? "").trim();
  // Today counts as the first day: asked on the 10th, "3" goes back two days and start is the 8th
  // at midnight UTC. A title contacted on the 7th stays, one contacted on the 8th drops out, and
  // one never contacted stays.
  const since = notContactedDays ? Date.now() - (Number(notContactedDays) - 1) * day : null;
  const start = since && Date.parse(isoDay(since));
  return portfolioOf(company).titles.filter((title) => {
    // Paid titles are found by the detected payment; any other status, or none, leaves only the
    // open ones.
    if (status === "pago" ? !title.paidDetectedAt : title.erpStatus !== "aberto") return false;
    const days = title.daysOverdue ?? 0;
    const amount = Number(title.amount);
    // Both limits are included, and a missing or empty one does not restrict anything.
    if ((minDays && days < Number(minDays)) || (maxDays && days > Number(maxDays))) return false;
    if ((minAmount && amount < Number(minAmount)) || (maxAmount && amount > Number(maxAmount))) return false;
    if (start && title.lastContactAt && Date.parse(title.lastContactAt) >= start) return false;
    if (segment === "never" && title.lastContactAt) return false;
    if (segment === "contacted" && !title.lastContactAt) return false;
    if (segment === "campaign" && !title.inCampaign) return false;
    // Name and contract number are searched as one text, put through plain like the search itself,
    // so "joao" finds "João".
    return !search || plain(`${title.customerName} ${title.contractId}`).includes(search);
  });
}

export interface Target {
  phone: string;
  customerName: string;
  contractId: string;
  amount: number;
  dueDate: string;
  /** The titles or the order that it stands for. */
  titles: CollectionTitle[];
  /**
   * Set only for targets of a visit, whose titles are then empty.
   */
  order?: PostServiceOrder;
}

/**
 * The query's values are single strings; the two lists are added for campaigns that name titles or
 * stages.
 */
export type Audience = Query & Partial<Record<"titleIds", number[]> & Record<"stages", string[]>>;

/** Whom a campaign reaches: one target for each contract with a telephone. */
export function audienceOf(company: Company, type: string, filters: Audience): Target[] {
  const { titles, orders } = portfolioOf(company);
  // Here each order with a telephone is a target of its own, even if two share a contract. Without
  // stages nobody is reached.
  if (type === "post_service") {
    return orders
      .filter(({ stage, phones }) => filters.stages?.includes(stage ?? "") && phones?.[0])
      .map((order) => ({
        phone: order.phones?.[0] ?? "",
        customerName: order.customerName ?? "",
        contractId: String(order.contractId),
        amount: 0,
        dueDate: "",
        titles: [],
        order,
      }));
  }
  // A list of ids takes the place of all other filters, and an empty list therefore reaches
  // nobody. Chosen titles must still be open, which leaves out one paid since it was picked.
  const chosen = filters.titleIds
    ? titles.filter(({ id, erpStatus }) => filters.titleIds?.includes(id) && erpStatus === "aberto")
    : findTitles(company, filters);
  const targets = new Map<string, Target>();
  for (const title of chosen) {
    const contractId = String(title.contractId);
    const held = targets.get(contractId);
    // Further titles of a contract join the target that is already held: 80.50 and 99.50 make one
    // target of 180. Telephone, name and due date stay those of the title that opened it.
    if (held) {
      held.titles.push(title);
      held.amount += Number(title.amount);
    } else if (title.phones?.[0]) {
      targets.set(contractId, {
        phone: title.phones[0],
        customerName: title.customerName ?? "",
        contractId,
        amount: Number(title.amount),
        dueDate: title.dueDate ?? "",
        titles: [title],
      });
    }
  }
  // The targets keep the order in which their contracts first came up with a telephone.
  return [...targets.values()];
}
