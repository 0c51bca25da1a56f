/*
 * Answers one route with the ratings of closed tickets that were last updated within the asked
 * days. The tickets are narrowed by origin first, and those with a score are then set apart.
 * Averages, distribution and the rows per user and flow come from this rated part, while the
 * response rate compares it with the whole selection.
 */
import type { SatisfactionReport } from "../../src/analytics/satisfaction/satisfactionReport";
import type { Resource } from "../server";
import { permitted } from "../session";
import { average, type Days, isWithin, solvedBy } from "../world/figures";
import { scoreOf } from "../world/history";

const satisfaction: Resource = (app) => {
  app.get<{ Querystring: Days & { origin?: string } }>(
    "/satisfaction/report",
    async (request): Promise<SatisfactionReport> => {
      const { company } = permitted(request, "company.view_dashboard", "company.view_all_reports");
      const { origin } = request.query;
      // Whatever solvedBy does not call "ai" counts as the work of people. Without an origin both
      // kinds stay; "HUMAN" keeps that of people and any other value keeps the automatic one.
      const asked = company.tickets
        .filter(({ status, updatedAt }) => status === "closed" && isWithin(updatedAt, request.query))
        .map((ticket) => ({
          userId: ticket.userId,
          score: scoreOf(ticket),
          byPeople: solvedBy(company.messages.get(ticket.id) ?? []) !== "ai",
        }))
        .filter(({ byPeople }) => !origin || byPeople === (origin === "HUMAN"));
      // Drops the tickets without a score and narrows score to a number in the same step.
      const rated = asked.flatMap(({ score, ...of }) => (score === null ? [] : { ...of, score }));
      const scores = rated.map(({ score }) => score);
      // An empty group gets 0 as its average, but byUser and byFlow filter out rows with a count
      // of 0.
      const row = (name: string, own: typeof rated) => ({
        name,
        count: own.length,
        average: average(own.map(({ score }) => score)) ?? 0,
      });
      // The lists follow the order of [true, false]: people first, automation second.
      const [people, automation] = [true, false].map((side) => rated.filter((one) => one.byPeople === side));
      // Multiplying by 1000 and dividing by 10 rounds to one decimal: 2 rated of 3 asked give 667
      // and so 66.7. With nothing asked the rate is null, whereas the percentages are 0 when
      // nothing is rated.
      return {
        average: average(scores),
        answered: rated.length,
        requested: asked.length,
        expired: asked.length - rated.length,
        responseRate: asked.length ? Math.round((rated.length / asked.length) * 1000) / 10 : null,
        distribution: [5, 4, 3, 2, 1].map((score) => {
          const count = scores.filter((one) => one === score).length;
          return {
            score,
            count,
            percent: rated.length ? Math.round((count / rated.length) * 1000) / 10 : 0,
          };
        }),
        byUser: company.users
          .map(({ id, name }) => ({
            userId: id,
            ...row(
              name,
              rated.filter(({ userId }) => userId === id),
            ),
          }))
          .filter(({ count }) => count > 0),
        byFlow: [
          row("Atendimento humano", people ?? []),
          { flowId: 1, ...row("Atendimento inicial", automation ?? []) },
        ].filter(({ count }) => count > 0),
      };
    },
  );
};

export default satisfaction;
