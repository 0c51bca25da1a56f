/*
 * Describes the dashboard's data and brings any answer into that form. An answer with headline
 * numbers only has its gaps filled; any other is first converted from the older form with
 * counters, which then goes through the same filling. So the screen can rely on every list being
 * there, while single figures may still be unknown.
 */
import { asList } from "../../core/data/records";
import { figureOf } from "../../core/format/numbers";
import type { User } from "../../core/session/user";

/**
 * Null and undefined both mean that a figure isn't known. Zero is a real figure and must not be
 * confused with them.
 */
type Known = number | null | undefined;

/** The headline numbers. Any of them may be unknown. */
export interface DashboardKpis {
  openTickets?: Known;
  pendingTickets?: Known;
  closedTickets?: Known;
  periodTickets?: Known;
  messagesIn?: Known;
  messagesOut?: Known;
  satisfactionAvg?: Known;
  satisfactionCount?: Known;
  /** In minutes, as all times here. */
  avgWaitTime?: Known;
  avgSupportTime?: Known;
  activeConnections?: Known;
  totalCompanies?: Known;
}

export interface DashboardAttendant {
  id: number;
  name?: string | null;
  companyName?: string | null;
  total?: Known;
  open?: Known;
  pending?: Known;
  closed?: Known;
  avgSupportTime?: Known;
  satisfactionAvg?: Known;
  satisfactionCount?: Known;
  /**
   * The conversion from the older form leaves this out, so undefined means that the presence isn't
   * known.
   */
  online?: boolean;
}

export interface DashboardQueue {
  /**
   * May be null, so a list that uses it as a key needs a fallback such as the name.
   */
  id: number | null;
  name?: string | null;
  color?: string | null;
  total?: Known;
  open?: Known;
  pending?: Known;
  satisfactionAvg?: Known;
}

export interface DashboardCompany {
  id: number;
  name: string;
  companyType?: string | null;
  /** Whether its people may sign in. */
  status: boolean;
  users?: Known;
  connectedWhatsapps?: Known;
  tickets?: Known;
  open?: Known;
  pending?: Known;
  satisfactionAvg?: Known;
}

/** Who solved the conversations of the period: the automation alone, people alone, or both. */
export interface AiAttendance {
  total: number;
  aiTotal: number;
  humanTotal: number;
  mixedTotal: number;
  aiPercent: number;
  humanPercent: number;
  mixedPercent: number;
  chart: { name: string; value: number; color: string }[];
}

export interface DashboardData {
  kpis: DashboardKpis;
  series: { label: string; messages?: Known; newTickets?: Known; closedTickets?: Known }[];
  attendants: DashboardAttendant[];
  queues: DashboardQueue[];
  companiesReport: DashboardCompany[];
  aiAttendance: AiAttendance;
  scope: {
    /** "master" is the platform operator's view over all companies. */
    mode?: "company" | "master";
    companies: { id: number; name: string }[];
  };
}

/** What older back ends answer. */
interface LegacyDashboard {
  counters?: {
    supportHappening?: Known;
    supportPending?: Known;
    supportFinished?: Known;
    avgWaitTime?: Known;
    avgSupportTime?: Known;
    totalWhatsappSessions?: Known;
    totalCompanies?: Known;
  };
  /**
   * Has one number of tickets and one rating for each person, where the current form tells apart
   * states, averages and counts.
   */
  attendants?: {
    id: number;
    name?: string | null;
    userName?: string | null;
    tickets?: Known;
    avgSupportTime?: Known;
    rating?: Known;
  }[];
}

/**
 * Either form, or parts of one. The types don't tell them apart; `normalizeDashboard` does so by
 * looking for `kpis`.
 */
export type DashboardAnswer = Partial<DashboardData> & LegacyDashboard;

/**
 * Turns an unknown figure into 0 and a numeric text into its number. It suits only places where
 * the difference between unknown and zero may be lost.
 */
const number = (value: Known) => Number(value ?? 0);

/**
 * The zeros keep the blocks that compare automation and people drawable when the answer has no
 * such part.
 */
const noAttendance: AiAttendance = {
  total: 0,
  aiTotal: 0,
  humanTotal: 0,
  mixedTotal: 0,
  aiPercent: 0,
  humanPercent: 0,
  mixedPercent: 0,
  chart: [],
};

/**
 * Texts become numbers, so "12" turns into 12, and what can't be read becomes null. Only the names
 * that came are kept; a missing one stays undefined.
 */
const figuresOf = (kpis: DashboardKpis): DashboardKpis =>
  Object.fromEntries(Object.entries(kpis).map(([name, value]) => [name, figureOf(value) ?? null]));

/** An answer with every part in its place, however much of it came. */
export function completeDashboard({
  kpis,
  series,
  attendants,
  queues,
  companiesReport,
  aiAttendance,
  scope,
}: Partial<DashboardData>): DashboardData {
  // The order of the spreads matters: the defaults come first so that the answer overrides them,
  // and the checked lists come last so that a malformed one can't get back in. Only the headline
  // numbers are converted; figures inside the rows pass as they came.
  return {
    kpis: figuresOf(kpis ?? {}),
    series: asList(series),
    attendants: asList(attendants),
    queues: asList(queues),
    companiesReport: asList(companiesReport),
    aiAttendance: { ...noAttendance, ...aiAttendance, chart: asList(aiAttendance?.chart) },
    scope: { mode: "company", ...scope, companies: asList(scope?.companies) },
  };
}

/**
 * Builds the current form from counters and rated attendants. What it doesn't set, such as the
 * series and the queues, is filled in by `completeDashboard`.
 */
function fromLegacy({ counters = {}, attendants }: LegacyDashboard, companyName: string): DashboardData {
  const rows = asList(attendants);
  const openTickets = number(counters.supportHappening);
  const pendingTickets = number(counters.supportPending);
  const closedTickets = number(counters.supportFinished);
  // An unrated attendant counts as 0 and stays in the list, so it lowers the average below: 5, 0
  // and 4 give 3, from a count of 2.
  const ratings = rows.map(({ rating }) => number(rating));
  // Kept apart from `number`, which would turn a missing count into 0 and claim that nothing is
  // connected.
  const sessions = counters.totalWhatsappSessions ?? null;
  // Both uses of 1 as a fallback replace a zero: the divisor, so that no ratings give an average
  // of 0 instead of NaN, and the number of companies, as the answer concerns at least one.
  return completeDashboard({
    kpis: {
      openTickets,
      pendingTickets,
      closedTickets,
      periodTickets: openTickets + pendingTickets + closedTickets,
      messagesIn: null,
      messagesOut: null,
      satisfactionAvg: ratings.reduce((sum, rating) => sum + rating, 0) / (ratings.length || 1),
      satisfactionCount: ratings.filter((rating) => rating > 0).length,
      avgWaitTime: number(counters.avgWaitTime),
      avgSupportTime: number(counters.avgSupportTime),
      activeConnections: sessions === null ? null : number(sessions),
      totalCompanies: number(counters.totalCompanies) || 1,
    },
    attendants: rows.map((row) => ({
      id: row.id,
      name: row.name || row.userName || "Sem nome",
      companyName,
      total: number(row.tickets),
      open: null,
      pending: null,
      closed: number(row.tickets),
      avgSupportTime: number(row.avgSupportTime),
      satisfactionAvg: number(row.rating),
      satisfactionCount: number(row.rating) > 0 ? 1 : 0,
    })),
  });
}

/**
 * A second source for the name, for when the user's data has none.
 */
function storedCompanyName(): string | null {
  try {
    return localStorage.getItem("companyName");
  } catch {
    // Reading `localStorage` can throw where the browser blocks storage. A missing name must not
    // keep the dashboard from being drawn.
    return null;
  }
}

/** A company's answer, also an older back end's, in the one form that the screen draws. */
export function normalizeDashboard(
  answer: DashboardAnswer | null | undefined,
  user: Partial<User>,
): DashboardData {
  // The presence of `kpis` alone decides the form; even an empty object there counts as the
  // current one.
  if (answer?.kpis) return completeDashboard(answer);
  // No answer at all takes this way too and yields zeros and empty lists. The name is the first
  // that isn't empty: the user's company, the stored one, then a general word.
  return fromLegacy(answer ?? {}, user.company?.name || storedCompanyName() || "Empresa");
}
