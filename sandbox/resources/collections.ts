/*
 * Serves the collection of overdue titles: the list with its indicators, the analytics, titles
 * entered by hand, their telephones and status, and calls by voice. The titles live in the
 * company's portfolio, while the voice settings and the calls placed are held here per company. No
 * timer moves a call along, since its state is worked out from its age whenever somebody asks.
 * Reading takes a signed-in person, and whatever changes data or places a call takes the
 * permission to manage integrations.
 */
import type { FastifyRequest } from "fastify";
import type { CollectionTitle } from "../../src/isp/collections/collectionTitle";
import type { VoiceCollectionConfig } from "../../src/isp/collections/voiceCollection";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { permitted, signedIn } from "../session";
import { tone } from "../tone";
import { callFlowOf } from "../world/callFlow";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";
import { findTitles, isoDay, portfolioOf, syncState } from "../world/portfolio";

/**
 * Keeps the title itself and not a copy, so a payment noted after the call was placed still shows.
 * A test call may have no title.
 */
interface Call {
  id: number;
  placedAt: number;
  to: string;
  title: CollectionTitle | undefined;
}

interface Voice {
  config: VoiceCollectionConfig;
  calls: Call[];
}

const voiceOf = companyState<Voice>(() => ({
  config: {
    voice: "pf_dora",
    transferExtension: "1001",
    trunkId: null,
    whatsappId: null,
    introAudioId: null,
    menuAudioId: null,
  },
  calls: [],
}));

const manager = (request: FastifyRequest): Company =>
  permitted(request, "company.manage_integrations").company;

/**
 * Page "3" with a size of "25" starts at record 50 and ends before 75. A missing or zero size
 * becomes 10, a page below 1 becomes the first, and `total` counts the records before the cut.
 */
const pageOf = <T>(records: T[], { page, pageSize }: Record<string, string | undefined>) => {
  const size = Number(pageSize) || 10;
  const first = (Math.max(1, Number(page) || 1) - 1) * size;
  return { rows: records.slice(first, first + size), total: records.length };
};

/** The figures of the whole portfolio, whatever is filtered. */
function indicatorsOf(company: Company) {
  const { titles, syncs } = portfolioOf(company);
  const open = titles.filter(({ erpStatus }) => erpStatus === "aberto");
  // Paid goes by the moment a payment was detected and open by the status, so the two sets are
  // drawn from the titles independently.
  const paid = titles.filter(({ paidDetectedAt }) => paidDetectedAt);
  // Counts among the open titles only. A title never contacted has no date to test, which gives
  // undefined and isn't counted as contacted today.
  const count = (test: (title: CollectionTitle) => unknown) => open.filter(test).length;
  const today = isoDay(Date.now());
  return {
    openCount: open.length,
    openContracts: new Set(open.map(({ contractId }) => contractId)).size,
    openAmount: open.reduce((sum, { amount }) => sum + Number(amount), 0),
    contactedToday: count(({ lastContactAt }) => lastContactAt?.startsWith(today)),
    neverContacted: count(({ lastContactAt }) => !lastContactAt),
    inCampaign: count(({ inCampaign }) => inCampaign),
    contactedTotal: count(({ lastContactAt }) => lastContactAt),
    paidAfterContact30: paid.filter(({ lastContactAt }) => lastContactAt).length,
    paidCount: paid.length,
    lastSyncAt: syncs.cobranca.finishedAt,
  };
}

/**
 * Both ends belong to the range and the next one starts a day later, so whole days fall into one
 * range at most: 15 is in the second, 16 in the third. A title 0 days overdue is in none.
 */
const ranges = [
  ["1 a 5", 1, 5],
  ["6 a 15", 6, 15],
  ["16 a 30", 16, 30],
  ["31 a 60", 31, 60],
  ["Mais de 60", 61, Number.POSITIVE_INFINITY],
] as const;

function figuresOf(company: Company) {
  const open = findTitles(company, {});
  const buckets = ranges.map(([bucket, least, most]) => {
    const within = open.filter(
      ({ daysOverdue }) => Number(daysOverdue) >= least && Number(daysOverdue) <= most,
    );
    return {
      bucket,
      count: within.length,
      amount: within.reduce((sum, { amount }) => sum + Number(amount), 0),
      contacted: within.filter(({ lastContactAt }) => lastContactAt).length,
    };
  });
  // Sums the paid titles by month. The first title of a month starts from zeros and each further
  // one replaces the entry with the new sums.
  const months = new Map<string, { month: string; paid: number; paidAfterContact: number; amount: number }>();
  for (const { paidDetectedAt, lastContactAt, amount } of findTitles(company, { status: "pago" })) {
    // "2030-03-14T12:00:00.000Z" becomes "2030-03", a form that also sorts in time order as text.
    const month = String(paidDetectedAt).slice(0, 7);
    const held = months.get(month) ?? { month, paid: 0, paidAfterContact: 0, amount: 0 };
    months.set(month, {
      month,
      paid: held.paid + 1,
      paidAfterContact: held.paidAfterContact + (lastContactAt ? 1 : 0),
      amount: held.amount + Number(amount),
    });
  }
  return { buckets, paid: [...months.values()].sort((a, b) => b.month.localeCompare(a.month)) };
}

/** A call as far as it is by now. A title that was paid meanwhile isn't called about. */
function callRecord({ id, placedAt, title }: Call) {
  // The age in seconds decides the state. After 5 seconds the call is answered with no digit yet,
  // after 7 the digit "2" is there, and from 8 on it is completed.
  const seconds = (Date.now() - placedAt) / 1000;
  // Comes before the steps by age, so a payment overrides whatever state the call had reached.
  if (title?.paidDetectedAt) return { id, status: "skipped", result: "skipped_paid" };
  if (seconds < 2) return { id, status: "preparing" };
  if (seconds < 4) return { id, status: "dialing" };
  if (seconds < 8) return { id, status: "answered", digits: seconds < 6 ? [] : ["2"] };
  return {
    id,
    status: "completed",
    result: "whatsapp_sent",
    digits: ["2"],
    durationSec: 34,
    recordingId: id,
  };
}

const collections: Resource = (app) => {
  const titleOf = (company: Company, id: string): CollectionTitle =>
    findById(portfolioOf(company).titles, id);
  // Only notes the call and its moment, from which `callRecord` derives the rest. The state
  // returned is the one that a fresh call has.
  const place = (company: Company, to: string, title?: CollectionTitle) => {
    const call = { id: nextId("voiceCall"), placedAt: Date.now(), to, title };
    voiceOf(company).calls.push(call);
    return { callId: call.id, status: "preparing" };
  };
  type ById = { Params: { id: string } };

  app.get<{ Querystring: Record<string, string> }>("/operations/cobranca", async (request) => {
    const { company } = signedIn(request);
    return {
      ...pageOf(findTitles(company, request.query), request.query),
      indicators: indicatorsOf(company),
      provider: { name: "Hubsoft" },
      sync: syncState(portfolioOf(company).syncs.cobranca),
    };
  });
  app.get("/operations/cobranca/analytics", async (request) => figuresOf(signedIn(request).company));
  app.post("/operations/cobranca/sync", async (request) => {
    // Marks nothing but the start. The list reads this same record through `syncState` to tell how
    // the sync stands.
    portfolioOf(manager(request)).syncs.cobranca.startedAt = Date.now();
    return {};
  });

  app.post<{ Body: Record<string, string> }>("/operations/cobranca/manual", async (request) => {
    const { customerName = "", phone = "", amount = "", dueDate = "", contractId } = request.body;
    const { titles } = portfolioOf(manager(request));
    // Takes a decimal comma, so "89,90" becomes 89.9. With a thousands point as well, "1.234,50"
    // turns into "1.234.50", which is no number.
    const value = Number(amount.replace(",", "."));
    // Written as a negation because NaN fails each comparison: `value <= 0` would let it through.
    if (!(value > 0)) refuse(400, "ERR_AMOUNT_INVALID");
    // Whole days since the due date, so three and a half days count as 3. A date still to come
    // gives a negative age, which is held as 0 days overdue.
    const age = Math.floor((Date.now() - Date.parse(dueDate)) / 86_400_000);
    // The new id is one above both the number of titles and the highest id among the first fifty.
    // With 200 titles whose first fifty ids end at 50, it is 201. New titles go to the front, so
    // the next one sees this id among those fifty.
    titles.unshift({
      id: Math.max(0, ...titles.slice(0, 50).map(({ id }) => id), titles.length) + 1,
      customerName,
      phones: [phone.replace(/\D/g, "")],
      contractId: contractId || "",
      externalId: null,
      provider: "manual",
      erpStatus: "aberto",
      amount: value,
      dueDate,
      daysOverdue: Math.max(0, age),
      lastContactAt: null,
      contactCount: 0,
      inCampaign: false,
      paidDetectedAt: null,
    });
    return {};
  });

  app.get("/operations/cobranca/voice/config", async (request) => {
    const { company } = signedIn(request);
    return {
      config: voiceOf(company).config,
      tts: { ok: true },
      trunks: callFlowOf(company)
        .trunks.filter(({ active }) => active)
        .map(({ id, name }) => ({ id, name })),
      whatsapps: company.connections.map(({ id, name, status }) => ({ id, name, status })),
      audios: [{ id: 1, name: "Saudação da empresa", durationSeconds: 6 }],
      voices: ["pf_dora", "pm_alex", "pm_santa"],
    };
  });
  app.put<{ Body: VoiceCollectionConfig }>("/operations/cobranca/voice/config", async (request) => {
    // Replaces the settings as a whole, so a field left out of the body is gone afterwards.
    voiceOf(manager(request)).config = request.body;
    return {};
  });
  app.post<{ Body: { number: string; titleId?: number } }>(
    "/operations/cobranca/voice/test-call",
    async (request) => {
      const company = manager(request);
      const { number, titleId } = request.body;
      // Without a title the call just runs its course, as there is no payment that could skip it.
      return place(company, number, titleId ? titleOf(company, String(titleId)) : undefined);
    },
  );
  app.get<ById>("/operations/cobranca/voice/calls/:id", async (request) => {
    const { calls } = voiceOf(signedIn(request).company);
    // Only this company's calls are searched, so a number from another company's calls isn't
    // found.
    const call = findById(calls, request.params.id);
    return callRecord(call);
  });
  app.get<ById>("/operations/cobranca/voice/recordings/:id", async (request, reply) => {
    // Called for its check alone, as the result isn't used. The answer is the same generated tone
    // whatever the id.
    signedIn(request);
    return reply.type("audio/wav").send(tone(2));
  });

  app.post<ById>("/operations/cobranca/:id/phones/refresh", async (request) => {
    const title = titleOf(manager(request), request.params.id);
    // Nothing is fetched: the flag only says whether the title has a telephone at all.
    const fromErp = Boolean(title.phones?.length);
    return { phones: title.phones, fromErp };
  });
  app.put<ById & { Body: { phone: string } }>("/operations/cobranca/:id/phones", async (request) => {
    const title = titleOf(manager(request), request.params.id);
    const phone = request.body.phone.replace(/\D/g, "");
    // The number moves to the front without appearing twice: with A and B held, sending B gives B,
    // A.
    title.phones = [phone, ...(title.phones ?? []).filter((one) => one !== phone)];
    return { phones: title.phones };
  });
  app.post<ById & { Body: { phone: string } }>("/operations/cobranca/:id/voice-call", async (request) => {
    const company = manager(request);
    return place(company, request.body.phone, titleOf(company, request.params.id));
  });
  app.post<ById & { Body: { status: string } }>("/operations/cobranca/:id/manual-status", async (request) => {
    const title = titleOf(manager(request), request.params.id);
    title.erpStatus = request.body.status;
    // The indicators and the calls go by this time and not by the status, so without it a title
    // marked as paid would still be called about.
    if (title.erpStatus === "pago") title.paidDetectedAt = new Date().toISOString();
    return {};
  });
};

export default collections;
