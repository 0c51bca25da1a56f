/*
 * Answers one page of a report on a company's conversations. A ticket must pass every filter of
 * the query, and a filter left empty holds nobody back. The total counts all that passed, whereas
 * lineOf turns only the tickets of the page into rows with written labels and dates.
 */
import type { ReportTicket } from "../../src/analytics/dashboard/useDashboard";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { matches } from "../collection";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { isWithin } from "../world/figures";
import { idsOf } from "../world/ticketSearch";

type Field = "searchParam" | "contactId" | "whatsappId" | "users" | "queueIds" | "status";
type Query = Partial<Record<Field | "dateFrom" | "dateTo" | "page" | "pageSize", string>>;

/**
 * The fixed time zone keeps the report the same on any machine: 02:00 UTC is written as 23:00 of
 * the day before.
 */
const times = new Intl.DateTimeFormat("pt-BR", {
  timeZone: "America/Sao_Paulo",
  dateStyle: "short",
  timeStyle: "short",
});
const written = (at: string) => times.format(new Date(at));
const statuses = { open: "ABERTO", closed: "FECHADO", pending: "PENDENTE" };

/**
 * The time of closing is taken from updatedAt, so a later update of a closed ticket moves it.
 */
const lineOf = (ticket: Ticket): ReportTicket => ({
  id: ticket.id,
  uuid: ticket.uuid,
  whatsappName: ticket.whatsapp?.name ?? null,
  contactName: ticket.contact.name,
  userName: ticket.user?.name ?? null,
  queueName: ticket.queue?.name ?? null,
  queueColor: ticket.queue?.color ?? null,
  status: statuses[ticket.status],
  lastMessage: ticket.lastMessage ?? null,
  createdAt: written(ticket.createdAt),
  closedAt: ticket.status === "closed" ? written(ticket.updatedAt) : null,
});

const ticketReports: Resource = (app) => {
  app.get<{ Querystring: Query }>("/ticket/reports", async (request) => {
    const { company, user } = signedIn(request);
    const { query } = request;
    // A ticket without a connection, user or queue counts as id 0, so a list that contains 0 finds
    // it.
    const amongIds = (list: string | undefined, id: number | null) => {
      const ids = idsOf(list);
      return ids.length === 0 || ids.includes(id ?? 0);
    };
    // Arrives as JSON text, such as ["closed","group"]. "group" is no status: that example finds
    // closed tickets and also groups in whatever status.
    const wanted: string[] = JSON.parse(query.status || "[]");
    const days = { from: query.dateFrom ?? "", to: query.dateTo || "9999" };
    // The filter makes a new array, so sorting it leaves the company's own order alone.
    const found = company.tickets
      .filter(
        (ticket) =>
          (user.profile !== "user" || ticket.userId === user.id) &&
          (!query.contactId || ticket.contactId === Number(query.contactId)) &&
          amongIds(query.whatsappId, ticket.whatsappId) &&
          amongIds(query.users, ticket.userId) &&
          amongIds(query.queueIds, ticket.queueId) &&
          (!wanted.length ||
            wanted.includes(ticket.status) ||
            (wanted.includes("group") && ticket.isGroup)) &&
          isWithin(ticket.createdAt, days) &&
          matches(query.searchParam, [ticket.contact.name, ticket.contact.number]),
      )
      .sort((a, b) => b.id - a.id);
    const size = Number(query.pageSize) || 10;
    // Page 3 of size 10 starts at 20. Page 0, a negative page or a text counts as page 1; a page
    // past the end has no rows but the full total.
    const first = (Math.max(1, Number(query.page) || 1) - 1) * size;
    return {
      tickets: found.slice(first, first + size).map(lineOf),
      totalTickets: { total: found.length },
    };
  });
};

export default ticketReports;
