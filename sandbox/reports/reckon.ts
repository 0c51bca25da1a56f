/*
 * Turns a report's definition and a query into the figures, charts and table rows of an answer.
 * Both `dataOf` and `allRowsOf` check the period and pass the company's conversations through
 * `select`, so they share filters and access rules. Grouping, measuring and drilling down then
 * work on that selection, and `rowsOf` cuts one page from the finished table. Nothing is cached:
 * each call reckons anew.
 */
import type {
  ReportChart,
  ReportData,
  ReportKpi,
  ReportRow,
  ReportRowsPage,
} from "../../src/analytics/reports/report";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { daysIn, shiftIsoDate } from "../../src/core/format/days";
import { matches } from "../collection";
import { refuse } from "../refusal";
import type { Session } from "../session";
import type { Company } from "../world/company";
import { type Days, isWithin, minutesOf } from "../world/figures";
import { scoreOf } from "../world/history";
import { averageMinutes, averageScore, type SandboxReport } from "./definitions";
import { dimension, type Group } from "./dimensions";

/** As an address carries them; the lists are joined by commas. */
export interface ReportQuery extends Partial<Days> {
  queueIds?: string;
  userIds?: string;
  whatsappIds?: string;
  channels?: string;
  search?: string;
  kpi?: string;
  chart?: string;
  series?: string;
  groupBy?: string;
  groupValue?: string;
  view?: string;
  page?: string;
  pageSize?: string;
}

/**
 * A user without a permission list counts as restricted.
 */
const seesOnlyOwn = ({ user }: Session) => !user.permissions?.includes("company.view_all_reports");

/**
 * A missing or empty list lets everything through. Ids are compared as text: "3,7" accepts the
 * number 7.
 */
const isAmong = (list: string | undefined, value: unknown) =>
  !list || list.split(",").includes(String(value ?? ""));

/**
 * The restriction to one's own conversations sits here, so that KPIs, charts, groups and
 * drill-downs all inherit it.
 */
function select(session: Session, { dateField }: SandboxReport, query: ReportQuery, days: Days): Ticket[] {
  const own = seesOnlyOwn(session);
  return session.company.tickets.filter((ticket) => {
    const { status, createdAt, updatedAt, contact, protocol } = ticket;
    // Such a report ignores `days`: what is unfinished now counts, whenever it was opened.
    if (dateField === "current" && status === "closed") return false;
    if (dateField === "created" && !isWithin(createdAt, days)) return false;
    // The last update stands for the closing time, hence the check of the status first.
    if (dateField === "closed" && (status !== "closed" || !isWithin(updatedAt, days))) return false;
    return (
      (!own || ticket.userId === session.user.id) &&
      isAmong(query.queueIds, ticket.queueId) &&
      isAmong(query.userIds, ticket.userId) &&
      isAmong(query.whatsappIds, ticket.whatsappId) &&
      isAmong(query.channels, ticket.channelType) &&
      matches(query.search, [contact.name, contact.number, protocol])
    );
  });
}

/**
 * Refuses a missing date or a period without days. Reports on the current state need valid dates
 * too, though their selection doesn't use them.
 */
function periodOf({ from, to }: ReportQuery): Days {
  return from && to && daysIn({ from, to }) > 0 ? { from, to } : refuse(400, "ERR_INVALID_DATE");
}

function kpisOf({ kpis, dateField }: SandboxReport, now: Ticket[], before: Ticket[]): ReportKpi[] {
  return kpis.map(({ which = () => true, measure = (tickets) => tickets.length, ...kpi }) => {
    const value = measure(now.filter(which), now);
    // The selection of a current report ignores the period, so the former one would hold the same
    // conversations and compare them with themselves.
    if (dateField === "current") return { ...kpi, value };
    const previous = measure(before.filter(which), before);
    // From 40 to 50 the delta is 25 per cent. A previous value of zero or null gives null, which
    // avoids dividing by zero.
    return {
      ...kpi,
      value,
      previous,
      delta: previous && value !== null ? ((value - previous) / previous) * 100 : null,
    };
  });
}

/**
 * An unknown dimension is refused with 400. Groups listed in advance come first, in their order;
 * others follow as conversations bring them up.
 */
function groupsOf(company: Company, name: string, tickets: Ticket[], days: Days): [Group, Ticket[]][] {
  const by = dimension(name) ?? refuse(400, "ERR_REPORT_GROUP");
  const groups = new Map<string, [Group, Ticket[]]>();
  // Starts these groups empty, so a day without conversations still gets its point.
  for (const group of by.all?.(company, days) ?? []) groups.set(group.value, [group, []]);
  for (const ticket of tickets) {
    const group = by.of(ticket);
    const held = groups.get(group.value) ?? [group, []];
    held[1].push(ticket);
    // Setting a key that is already there keeps its position, so the order of the days survives.
    groups.set(group.value, held);
  }
  return [...groups.values()];
}

export function dataOf(session: Session, report: SandboxReport, query: ReportQuery): ReportData {
  const days = periodOf(query);
  const length = daysIn(days);
  // The stretch of equal length right before the period: 7 days from 8 May are compared with 1 to
  // 7 May.
  const former = { from: shiftIsoDate(days.from, -length), to: shiftIsoDate(days.from, -1) };
  const tickets = select(session, report, query, days);
  const charts = report.charts.map(({ series, withTotal, ...chart }): ReportChart => {
    // Gives each series a predicate, so that the points below can filter without checking for one.
    const shown = series.map(({ which = () => true, ...one }) => ({ ...one, which }));
    return {
      ...chart,
      series: series.map(({ key, label }) => ({ key, label })),
      points: groupsOf(session.company, chart.groupBy, tickets, days).map(([group, own]) => ({
        ...group,
        drillable: own.length > 0,
        ...Object.fromEntries(shown.map(({ key, which }) => [key, own.filter(which).length])),
      })),
      ...(withTotal && { total: tickets.filter(shown[0]?.which ?? (() => true)).length }),
    };
  });
  // The scope appears just for restricted users, telling that the figures cover their own
  // conversations.
  return {
    ...(seesOnlyOwn(session) && { scope: "own" }),
    kpis: kpisOf(report, tickets, select(session, report, query, former)),
    charts,
  };
}

const recordColumns: ReportRowsPage["columns"] = [
  { key: "protocol", label: "Protocolo" },
  { key: "contact", label: "Cliente" },
  { key: "user", label: "Atendente" },
  { key: "queue", label: "Departamento" },
  { key: "createdAt", label: "Abertura", format: "datetime" },
  { key: "closedAt", label: "Encerramento", format: "datetime" },
  { key: "duration", label: "Duração", format: "minutes" },
  { key: "score", label: "Nota" },
  { key: "group", label: "Grupo", format: "bool" },
];

/**
 * An unfinished conversation gets null as closing time and duration, since its last update is no
 * end.
 */
function recordOf(ticket: Ticket): ReportRow {
  const closed = ticket.status === "closed";
  return {
    uuid: ticket.uuid,
    protocol: ticket.protocol ?? null,
    contact: ticket.contact.name,
    user: ticket.user?.name,
    queue: ticket.queue?.name,
    createdAt: ticket.createdAt,
    closedAt: closed ? ticket.updatedAt : null,
    duration: closed ? minutesOf(ticket) : null,
    score: scoreOf(ticket),
    group: !!ticket.isGroup,
  };
}

const groupColumns: ReportRowsPage["columns"] = [
  { key: "total", label: "Atendimentos", format: "int" },
  { key: "closed", label: "Finalizados", format: "int" },
  { key: "share", label: "Participação", format: "percent" },
  { key: "duration", label: "Duração média", format: "minutes" },
  { key: "score", label: "Nota média", format: "decimal" },
];

/**
 * `all` is the base of the share: 5 of 20 gives 25. The totals pass the same list twice and so get
 * 100, or null when it is empty.
 */
const figuresOf = (tickets: Ticket[], all: Ticket[]) => ({
  total: tickets.length,
  closed: tickets.filter(({ status }) => status === "closed").length,
  share: all.length ? (tickets.length / all.length) * 100 : null,
  duration: averageMinutes(tickets),
  score: averageScore(tickets),
});

/** The conversations behind a figure, a point of a chart or a group, as the same rules counted them. */
function drill(report: SandboxReport, tickets: Ticket[], query: ReportQuery): Ticket[] {
  const { kpi, chart, series, groupBy, groupValue } = query;
  // A KPI's key goes before a chart's series. If neither is found, or it has no predicate, nothing
  // is narrowed here.
  const counted =
    report.kpis.find(({ key }) => key === kpi) ??
    report.charts.find(({ key }) => key === chart)?.series.find(({ key }) => key === series);
  // The dimension comes from the query, not the report, so a point of any chart can be opened. It
  // narrows only together with a `groupValue`.
  const by = groupBy ? dimension(groupBy) : undefined;
  return tickets.filter(
    (ticket) =>
      (counted?.which?.(ticket) ?? true) &&
      (!by || groupValue === undefined || by.of(ticket).value === groupValue),
  );
}

/** Every row, on one page. */
export function allRowsOf(session: Session, report: SandboxReport, query: ReportQuery): ReportRowsPage {
  const days = periodOf(query);
  const tickets = select(session, report, query, days);
  // A grouped report answers with groups unless the query asks for "rows", as it must to see the
  // conversations behind one.
  if (report.groupBy && query.view !== "rows") {
    // Unlike the charts, the table leaves out groups without conversations.
    const rows = groupsOf(session.company, report.groupBy, tickets, days)
      .filter(([, own]) => own.length > 0)
      .map(([{ value, label }, own]) => ({
        groupValue: value,
        groupLabel: label,
        ...figuresOf(own, tickets),
      }));
    return {
      mode: "groups",
      columns: groupColumns,
      rows,
      total: rows.length,
      groupBy: report.groupBy,
      groupTitle: dimension(report.groupBy)?.title ?? "Grupo",
      totals: figuresOf(tickets, tickets),
    };
  }
  const found = drill(report, tickets, query);
  // Newest first. Sorting in place is fine because `drill` returns a new array, not the company's
  // own list.
  found.sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));
  return {
    mode: "rows",
    columns: recordColumns,
    rows: found.map(recordOf),
    total: found.length,
    rowsTitle: "Atendimentos",
  };
}

export function rowsOf(session: Session, report: SandboxReport, query: ReportQuery): ReportRowsPage {
  // Missing, non-numeric, zero and negative pages all become 1.
  const page = Math.max(1, Number(query.page) || 1);
  const pageSize = Math.max(1, Number(query.pageSize) || 25);
  const whole = allRowsOf(session, report, query);
  // Page 3 of 25 takes the rows at 50 to 74. `total` and `totals` still describe the whole table,
  // and a page past the end has no rows.
  return { ...whole, rows: whole.rows.slice((page - 1) * pageSize, page * pageSize), page, pageSize };
}
