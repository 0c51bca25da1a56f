/*
 * The strings that a story pulls. A field with "?" may be left out.
 *
 * Companies and calls
 *   POST /sandbox/companies         {size?: "small" | "full" | "large", master?}: a company of its own, with its people and their
 *                                   passwords; a large one has 50,000 contacts, and the master
 *                                   company is the platform's own, with its operator Olívia
 *   POST /sandbox/companies/:id/access  {blocked}
 *   POST /sandbox/next              {path, method?, status?, body?, delay?, lost?, times?, companyId?}: the next calls fail or wait;
 *                                   status 0 cuts the line, status 200 with a body answers instead of the resource; with
 *                                   `lost` the resource does its work, and a gateway gives up waiting for it
 *   POST /sandbox/jobs/next         {companyId, outcome: "fails" | "hangs", kind?, error?}: what becomes of the next export,
 *                                   import or synchronisation
 *   POST /sandbox/drop              {companyId, how?: "line" | "server"}: the realtime connections end
 *   POST /sandbox/away              {companyId, away}: nobody answers this company's people, until it is over
 *   POST /sandbox/version           {build?, version?}: a new build is out
 *
 * People
 *   POST /sandbox/session           {email}: a session without a sign-in
 *   POST /sandbox/expire            {companyId}: the tokens that its people hold run out now
 *   POST /sandbox/people/:id        any fields of the person
 *   POST /sandbox/invitations       {email}: an e-mail invites this person to choose a password
 *   GET  /sandbox/outbox?to=        the e-mails that went to an address
 *   POST /sandbox/announcements/writer  {userId, companies}
 *
 * Customers
 *   POST /sandbox/customers/write   {companyId, ticketId?, contactId?, name?, number?, queue?, text?, file?, mediaType?,
 *                                   quotes?, message?}: a customer writes, and begins a conversation when none runs;
 *                                   `file` is one of `sandbox/media`, `quotes` the id of the message that is answered.
 *                                   Answers {ticket, message}
 *   GET  /sandbox/customers/received?ticketId=  what the customer's telephone got: [{id, type, text, file, answers,
 *                                   forwarded, edited, deleted}]
 *   GET  /sandbox/site?token=       a foreign website with the rare of this widget, else the first company's; open it as
 *                                   "loja.localhost". Any other parameter ("position", "color", "open") stands in its script
 *   POST /sandbox/visitors/answer   {companyId, text?, file?, buttons?: [{id, title}]}: an agent answers the latest visitor
 *   POST /sandbox/visitors/drop     {companyId}: the sessions of its visitors are forgotten
 *   GET  /sandbox/campaigns/received?companyId=  what campaigns and their tests brought to telephones: [{campaign, number,
 *                                   text}]. A number that ends in 00 can't be reached; one that ends in 3, 6 or 9 answers
 *   GET  /sandbox/operations/contacted?companyId=  whom the campaigns of the collections and follow-ups reached: [{campaign,
 *                                   phone, contractId, text}]
 *   POST /sandbox/schedules/send    {companyId}: everything that is planned goes out now
 *   POST /sandbox/switches          {companyId, greetingFails?, groupsFound?, transcription?, qrCodeMissing?, suggestionsRefused?: 403 | 429, legacyDashboard?,
 *                                   metaSession?: {applicable?, freeformAllowed?, remainingSeconds?, requireCostConfirmation?}}
 *
 * Telephones
 *   POST /sandbox/telephone         {companyId, connection, status, qrcode?, lastError?, statusReason?}: what the telephone
 *                                   of this connection, by its name, does to the session: "PAIRING", "CONNECTED",
 *                                   "DISCONNECTED", or "qrcode" with another code
 *   POST /sandbox/calls             {companyId, extension, number, name?}: a customer calls an extension
 *   POST /sandbox/calls/drop        {companyId, seconds?}: the lines of its browser telephones break, and stay away so long
 *   POST /sandbox/calls/exchange    {companyId, oneDevice?, startsFor?}: an extension may be registered by one device only;
 *                                   the exchange answers 503 to registrations for so many seconds
 *
 * Amounts, for measuring
 *   POST /sandbox/storm             {companyId, perSecond, seconds}: answers {events} when it is over
 *   POST /sandbox/crm/many          {companyId, count}: further deals in its first pipeline
 *   POST /sandbox/tickets/many      {companyId, count, userId?, pageSize?}: waiting conversations, or this agent's
 *   POST /sandbox/messages/many     {ticketId, count}: older messages of one conversation
 *
 * A new company's conversations: Mariana Alves (Ana's), Otávio Brandão (Ana's, one message of every kind), Renato
 * Queiroz (Bruno's), Sônia Teles and Vicente Prates (waiting for Suporte and Financeiro), Lívia Camargo (automation),
 * Joaquim Serra (the automation failed), Condomínio Jardim das Flores (a group of Ana's), and a finished one of
 * Mariana's.
 */

import type { FastifyInstance, FastifyRequest } from "fastify";
import { type Fate, planJob } from "./jobs";
import { dropConnections, isAway, setAway } from "./realtime";
import { readCookie } from "./signin/answerSession";
import { expireTokens } from "./tokens";
import { type CompanySize, createCompany } from "./world/createCompany";
import { companyOf, world } from "./world/world";

interface Rule {
  method?: string;
  /** The beginning of the path, such as "/tickets". */
  path: string;
  companyId?: number;
  /** Waits so long before anything else. */
  delay?: number;
  /** Answers so instead of the resource; 0 cuts the line without an answer. */
  status?: number;
  body?: unknown;
  /** The resource does its work, and a gateway answers that nobody did. */
  lost?: boolean;
  /** How many requests it still touches. */
  times: number;
}

const rules: Rule[] = [];
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * The strings that a story pulls: companies of its own, and calls that fail or wait. What plays the outside
 * world for one resource (a customer who writes, a telephone that scans) stands with that resource.
 */
export function handleControls(app: FastifyInstance): void {
  const unanswered = new WeakSet<FastifyRequest>();
  app.addHook("onSend", async (request, reply, payload) => {
    if (!unanswered.has(request)) return payload;
    reply.code(504);
    return "{}";
  });

  app.addHook("preHandler", async (request, reply) => {
    if (request.url.startsWith("/sandbox/")) return;
    const company = request.session?.company.id ?? readCookie(request)?.companyId;
    if (isAway(company)) {
      request.raw.socket.destroy();
      return reply;
    }
    const rule = rules.find(
      ({ path, method, companyId, times }) =>
        times > 0 &&
        request.url.startsWith(path) &&
        (!method || method === request.method) &&
        (!companyId || companyId === company),
    );
    if (!rule) return;
    rule.times--;
    if (rule.delay) await wait(rule.delay);
    if (rule.lost) unanswered.add(request);
    if (rule.status === 0) {
      request.raw.socket.destroy();
      return reply;
    }
    if (rule.status) return reply.code(rule.status).send(rule.body ?? { error: "ERR_STORY" });
  });

  /** The next calls to a path fail, wait, or both; with `times: 0` what was said of it before is over. */
  app.post<{ Body: Partial<Rule> & { path: string } }>("/sandbox/next", async ({ body }) => {
    for (const rule of rules) {
      if (body.times === 0 && rule.path === body.path && rule.companyId === body.companyId) rule.times = 0;
    }
    rules.push({ times: 1, ...body });
    return {};
  });

  app.post<{ Body: Fate & { companyId: number } }>("/sandbox/jobs/next", async ({ body }) => {
    planJob(companyOf(body.companyId), body);
    return {};
  });

  app.post<{ Body: { companyId: number; how?: "server" | "line" } }>("/sandbox/drop", async ({ body }) => {
    dropConnections(body.companyId, body.how ?? "line");
    return {};
  });

  app.post<{ Body: { companyId: number; away: boolean } }>("/sandbox/away", async ({ body }) => {
    setAway(body.companyId, body.away);
    return {};
  });

  app.post<{ Body: { companyId: number } }>("/sandbox/expire", async ({ body }) => {
    expireTokens(body.companyId);
    return {};
  });

  /** A company for one story, with its people and their passwords. */
  app.post<{ Body: { size?: CompanySize; master?: boolean } | undefined }>(
    "/sandbox/companies",
    async ({ body }) => {
      const company = createCompany(world, {
        size: body?.size ?? "small",
        master: body?.master ?? false,
      });
      return {
        id: company.id,
        name: company.name,
        people: company.users.map(({ id, name, email, password, profile }) => ({
          id,
          name,
          email,
          password,
          profile,
        })),
      };
    },
  );
}
