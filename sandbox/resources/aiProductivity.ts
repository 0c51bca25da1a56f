/*
 * Counts one company's tickets over a span of days and serves the result twice: in full as JSON,
 * and as a CSV of the daily totals. Both routes take the company from the signed-in session and
 * the span from the query string, then run the same calculation, so the two answers follow the
 * same rules. Nothing is cached; each request counts the tickets afresh.
 */
import type { AiProductivity } from "../../src/automation/productivity/aiProductivity";
import type { Resource } from "../server";
import { signedIn } from "../session";
import type { Company } from "../world/company";
import { type Days, daysOf, isWithin, solvedBy } from "../world/figures";
import { historyDay } from "../world/history";

function figuresOf(company: Company, days: Days): Required<AiProductivity> {
  const tickets = company.tickets.filter(({ createdAt }) => isWithin(createdAt, days));
  // A ticket without messages is still classified, from an empty list, so this array has one entry
  // per ticket.
  const solved = tickets.map(({ id }) => solvedBy(company.messages.get(id) ?? []));
  const count = (by: string) => solved.filter((one) => one === by).length;
  const failed = tickets.filter(({ workflowStatus }) => workflowStatus === "erro").length;
  const waiting = tickets.filter(({ operational }) => operational?.needsHuman).length;
  // Gives one decimal place: 1 of 3 tickets becomes round(333.3) / 10 = 33.3. With no tickets it
  // gives 0, where the division would give NaN.
  const percent = (part: number) => (tickets.length ? Math.round((part / tickets.length) * 1000) / 10 : 0);
  // The two totals are counted separately, so a ticket that failed and also needs a human is in
  // both.
  const reasons = [
    { reason: "Cliente pediu um atendente", total: waiting },
    { reason: "ERP sem resposta", total: failed },
  ];
  // Days without tickets stay in the daily list with a total of 0, while users and transfer
  // reasons with a total of 0 are left out. Mixed tickets count towards the human percentage, not
  // the AI one.
  return {
    summary: {
      total: tickets.length,
      aiTotal: count("ai"),
      humanTotal: count("human"),
      mixedTotal: count("mixed"),
      failureTotal: failed,
      aiResolvedPercent: percent(count("ai")),
      humanAssumedPercent: percent(count("human") + count("mixed")),
      failurePercent: percent(failed),
    },
    daily: daysOf(days).map((day) => ({
      day,
      total: tickets.filter(({ createdAt }) => historyDay(createdAt) === day).length,
    })),
    byUser: company.users
      .map(({ id, name }) => ({ name, total: tickets.filter(({ userId }) => userId === id).length }))
      .filter(({ total }) => total > 0),
    transfers: reasons.filter(({ total }) => total > 0),
  };
}

const aiProductivity: Resource = (app) => {
  app.get<{ Querystring: Days }>("/isp-automation/dashboard", async (request) =>
    figuresOf(signedIn(request).company, request.query),
  );

  app.get<{ Querystring: Days }>("/isp-automation/dashboard.csv", async (request, reply) => {
    const { daily } = figuresOf(signedIn(request).company, request.query);
    const lines = daily.map(({ day, total }) => `${day};${total}`);
    return reply.type("text/csv; charset=utf-8").send(["dia;atendimentos", ...lines].join("\r\n"));
  });
};

export default aiProductivity;
