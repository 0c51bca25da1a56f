/*
 * Serves dashboard figures in two scopes: a signed-in user's own company, or the companies of the
 * whole platform for its owner. Both routes turn the two dates of the query into a span, pass it
 * to figuresOf with a list of companies, and add a scope that names what the figures cover. A
 * company with the legacyDashboard switch gets the same figures renamed into an older shape,
 * without a scope.
 */
import type { DashboardAnswer } from "../../src/analytics/dashboard/dashboardData";
import type { DashboardQuery } from "../../src/analytics/dashboard/useDashboard";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { figuresOf } from "../world/figures";
import { switchesOf } from "../world/switches";
import { world } from "../world/world";

type Query = Record<keyof DashboardQuery, string | undefined>;

/**
 * Both dates are needed: a missing or empty one is refused with 400 instead of falling back to a
 * default span.
 */
const daysOf = ({ date_from: from = "", date_to: to = "" }: Query) =>
  from && to ? { from, to } : refuse(400, "ERR_INVALID_DATE");

/** As back ends answered before there were figures of messages and queues. */
function legacy({ kpis, attendants = [] }: DashboardAnswer): DashboardAnswer {
  return {
    counters: {
      supportHappening: kpis?.openTickets,
      supportPending: kpis?.pendingTickets,
      supportFinished: kpis?.closedTickets,
      avgWaitTime: kpis?.avgWaitTime,
      avgSupportTime: kpis?.avgSupportTime,
    },
    attendants: attendants.map(({ id, name, total, avgSupportTime, satisfactionAvg }) => ({
      id,
      userName: name,
      tickets: total,
      avgSupportTime,
      rating: satisfactionAvg,
    })),
  };
}

const dashboard: Resource = (app) => {
  app.get<{ Querystring: Query }>("/dashboard", async (request) => {
    const { company } = signedIn(request);
    const figures = figuresOf([company], daysOf(request.query));
    if (switchesOf(company).legacyDashboard) return legacy(figures);
    const scope = { mode: "company", companies: [{ id: company.id, name: company.name }] };
    return { ...figures, companiesReport: [], scope };
  });

  app.get<{ Querystring: Query }>("/dashboard/saas", async (request) => {
    const { user } = signedIn(request);
    if (!user.platformOwner) refuse(403, "ERR_NO_PERMISSION");
    // A missing, non-numeric or zero companyId ends up as null, and the filter then keeps all
    // companies. "7" keeps just the company with id 7.
    const wanted = Number(request.query.companyId) || null;
    const companies = world.companies.filter(({ id }) => !wanted || id === wanted);
    return {
      ...figuresOf(companies, daysOf(request.query)),
      scope: { mode: "master", companies: world.companies.map(({ id, name }) => ({ id, name })) },
    };
  });
};

export default dashboard;
