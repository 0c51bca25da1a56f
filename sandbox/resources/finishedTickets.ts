/*
 * Reports on closed tickets: a paged list, indicators, the choices for the filters, exports and an
 * audit trail. The list and the indicators both rest on find, which turns the query into a span of
 * days, filters tickets, makes rows of them and filters those again. An export is a job kept in
 * the company's archive, where the download route looks it up and waits for its status to be
 * READY. Asking for one also adds to the audit trail, as does the client when it reports an action
 * on a ticket.
 */
import type {
  FinishedAuditRow,
  FinishedExport,
  FinishedExportKind,
  FinishedTicketRow,
} from "../../src/analytics/finished/finishedTickets";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { matches } from "../collection";
import { startJob } from "../jobs";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { permitted, type Session, signedIn } from "../session";
import { type Company, companyState } from "../world/company";
import { closingReason, scoreOf } from "../world/history";
import { nextId } from "../world/ids";
import { readStored } from "./files";

interface Archive {
  exports: FinishedExport[];
  audit: FinishedAuditRow[];
  includeInternal: boolean;
}

const held = companyState<Archive>(() => ({ exports: [], audit: [], includeInternal: false }));

const pageSize = 20;
const dayMs = 86_400_000;

/**
 * The last update is taken as the moment of closing. The duration is in minutes and at least 1: 20
 * seconds would round to 0 and become 1. Whether a ticket was reopened follows from its id, so 18
 * was and 19 wasn't, the same on each call. A queue or user that can't be found gives null.
 */
function rowOf(company: Company, ticket: Ticket): FinishedTicketRow {
  const { id, createdAt, updatedAt, contact, queue, userId, channelType } = ticket;
  return {
    id,
    contactName: contact.name,
    contactNumber: contact.number,
    protocol: ticket.protocol ?? null,
    channel: channelType ?? "whatsapp",
    queueName: queue?.name ?? null,
    userName: company.users.find((user) => user.id === userId)?.name ?? null,
    startedAt: createdAt,
    closedAt: updatedAt,
    durationMin: Math.max(1, Math.round((Date.parse(updatedAt) - Date.parse(createdAt)) / 60_000)),
    reason: closingReason(ticket),
    reopened: id % 9 === 0,
    score: scoreOf(ticket),
  };
}

/**
 * The Swedish format writes year, month and day in that order with leading zeros, so days can be
 * compared as plain strings. The time zone decides where a day begins: 01:30 UTC still belongs to
 * the day before in São Paulo.
 */
const dayOf = (at: string | number) =>
  new Date(at).toLocaleDateString("sv", { timeZone: "America/Sao_Paulo" });

/**
 * Gives the first and last day, both included. That is why "7d" goes back 6 days: with today it
 * makes seven. An unknown or missing period goes back 29 days, for thirty in all. A custom span
 * without a start begins with "", which sorts before any day, and one without an end runs to
 * today.
 */
function spanOf({ period, from = "", to = "" }: Record<string, string | undefined>): [string, string] {
  const today = dayOf(Date.now());
  const back = (days: number) => dayOf(Date.now() - days * dayMs);
  if (period === "today") return [today, today];
  if (period === "yesterday") return [back(1), back(1)];
  if (period === "custom") return [from, to || today];
  return [back(period === "7d" ? 6 : 29), today];
}

function find(company: Company, query: Record<string, string | undefined>): FinishedTicketRow[] {
  const [first, last] = spanOf(query);
  const { channel, queueId, userId, reason, rated, score, reopened, tagId, search } = query;
  // A filter with three states: empty lets everything through, "yes" wants the condition true, and
  // any other value wants it false.
  const wanted = (asked: string | undefined, yes: boolean) => !asked || (asked === "yes") === yes;
  // Conditions on the ticket come first, so rows are made only for tickets that pass; those on
  // worked-out values, such as the reason and the score, have to wait for the row. filter returns
  // a new array, so the sort, last closed first, doesn't reorder the company's own tickets.
  return company.tickets
    .filter(
      (ticket) =>
        ticket.status === "closed" &&
        dayOf(ticket.updatedAt) >= first &&
        dayOf(ticket.updatedAt) <= last &&
        (!queueId || ticket.queueId === Number(queueId)) &&
        (!userId || ticket.userId === Number(userId)) &&
        (!tagId || ticket.tags?.some(({ id }) => id === Number(tagId))),
    )
    .sort((one, other) => other.updatedAt.localeCompare(one.updatedAt))
    .map((ticket) => rowOf(company, ticket))
    .filter(
      (row) =>
        (!channel || row.channel === channel) &&
        (!reason || row.reason === reason) &&
        (!score || row.score === Number(score)) &&
        wanted(rated, row.score !== null) &&
        wanted(reopened, Boolean(row.reopened)) &&
        matches(search, [row.contactName, row.contactNumber, row.protocol, row.userName]),
    );
}

/**
 * For each kind, the name its export is given and the media file whose bytes the download route
 * looks for.
 */
const files: Record<FinishedExportKind, [name: string, media: string]> = {
  pdf: ["atendimento.pdf", "fatura.pdf"],
  audios: ["audios.mp3", "ligacao.mp3"],
  zip: ["atendimentos.zip", "fatura.pdf"],
  csv: ["resumo.csv", ""],
};

const resource: Resource = (app) => {
  // Adds to the front, so the trail reads from the latest action back. ticketId is null when the
  // action concerns no ticket.
  const record = ({ company, user }: Session, action: string, ticketId: number | null) =>
    held(company).audit.unshift({
      id: nextId("audit"),
      createdAt: new Date().toISOString(),
      userName: user.name,
      action,
      ticketId,
    });

  app.get<{ Querystring: Record<string, string> }>("/finished-tickets", async (request) => {
    const found = find(signedIn(request).company, request.query);
    const page = Number(request.query.page) || 1;
    // Pages count from 1, and a missing or unreadable page counts as 1. Page 2 takes the rows at
    // positions 20 to 39. The total covers all pages, so the client can tell how many there are.
    return { rows: found.slice((page - 1) * pageSize, page * pageSize), total: found.length, pageSize };
  });

  app.get<{ Querystring: Record<string, string> }>("/finished-tickets/indicators", async (request) => {
    const { company } = signedIn(request);
    const rows = find(company, request.query);
    // An unrated row gives an empty array, which flatMap drops, so it doesn't pull the average
    // down. A score of 0 would stay.
    const scores = rows.flatMap(({ score }) => score ?? []);
    const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
    // The count for today keeps the other filters and replaces just the period. Averages are null
    // without rows or scores, which avoids a division by zero. Scores of 5, 4 and 4 add up to 13
    // and give 4.3.
    return {
      today: find(company, { ...request.query, period: "today" }).length,
      period: rows.length,
      avgMinutes: rows.length
        ? Math.round(sum(rows.map(({ durationMin }) => durationMin ?? 0)) / rows.length)
        : null,
      rated: scores.length,
      avgScore: scores.length ? Number((sum(scores) / scores.length).toFixed(1)) : null,
      reopened: rows.filter(({ reopened }) => reopened).length,
    };
  });

  app.get("/finished-tickets/options", async (request) => {
    const { company, user } = signedIn(request);
    const names = (records: { id: number; name: string }[]) => records.map(({ id, name }) => ({ id, name }));
    const may = (key: string) => Boolean(user.permissions?.includes(key));
    const { includeInternal } = held(company);
    // The channels and reasons offered come from all closed tickets, whatever period is chosen,
    // and the sets remove repeats.
    const closed = company.tickets.filter(({ status }) => status === "closed");
    return {
      channels: [...new Set(closed.map(({ channelType }) => channelType ?? "whatsapp"))],
      queues: names(company.queues),
      users: names(company.users),
      tags: names(company.tags),
      reasons: [...new Set(closed.map(closingReason))].sort(),
      canExportBulk: may("reports.export"),
      canExportPdf: may("reports.export"),
      canListen: may("attendance.recording.listen"),
      canManageSettings: may("company.manage_users"),
      includeInternalSetting: includeInternal,
      canIncludeInternal: includeInternal,
    };
  });

  app.get("/finished-tickets/exports", async (request) => held(signedIn(request).company).exports);

  app.post<{ Body: { kind: FinishedExportKind; ticketIds: number[] } }>(
    "/finished-tickets/exports",
    async (request) => {
      const session = permitted(request, "reports.export");
      const { kind, ticketIds } = request.body;
      const more = { kind, count: ticketIds.length, fileName: files[kind][0] };
      const job = startJob(session.company, { kind: "finished", more });
      held(session.company).exports.unshift(job);
      // One entry stands for the whole export and names its first ticket only; an export of no
      // tickets gives null.
      record(session, `export_${kind}`, ticketIds[0] ?? null);
      return { id: job.id };
    },
  );

  app.get<{ Params: { id: string } }>("/finished-tickets/exports/:id/download", async (request, reply) => {
    const { company } = signedIn(request);
    const job = held(company).exports.find(({ id }) => id === Number(request.params.id));
    // A job that isn't ready yet gets the same 404 as an id this company doesn't have.
    if (job?.status !== "READY") return refuse(404, "ERR_NOT_FOUND");
    // When no stored file is found, the answer is a CSV with nothing but its heading line.
    const stored = await readStored(`/public/media/${files[job.kind][1]}`);
    return reply
      .header("Content-Type", stored?.type ?? "text/csv")
      .send(stored?.bytes ?? Buffer.from('"Cliente";"Protocolo"\n'));
  });

  app.put<{ Body: { includeInternalNotes: boolean } }>("/finished-tickets/settings", async (request) => {
    const { company } = permitted(request, "company.manage_users");
    held(company).includeInternal = request.body.includeInternalNotes;
    return { includeInternalNotes: held(company).includeInternal };
  });

  app.get("/finished-tickets/audit", async (request) => {
    const { audit } = held(signedIn(request).company);
    return { rows: audit, total: audit.length };
  });

  app.post<{ Params: { id: string }; Body: { action: string } }>(
    "/finished-tickets/:id/audit",
    async (request) => {
      record(signedIn(request), request.body.action, Number(request.params.id));
      return {};
    },
  );
};

export default resource;
