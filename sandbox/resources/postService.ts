/*
 * Registers the routes over a company's post-service orders: a filtered and paged list with
 * indicators, the start of a sync, entry by hand and a change of stage. They all work on what
 * `portfolioOf` holds for the caller's company. Reading takes a session, the other three the
 * `company.manage_integrations` permission. An order entered by hand starts as pending, and its
 * stage then decides which indicator counts it.
 */
import type { PostServiceOrder } from "../../src/isp/postService/postServiceOrder";
import { matches } from "../collection";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { permitted, signedIn } from "../session";
import { portfolioOf, syncState } from "../world/portfolio";

const postService: Resource = (app) => {
  app.get<{ Querystring: Record<string, string> }>("/operations/pos-atendimento", async (request) => {
    const { company } = signedIn(request);
    const { stage, search, page, pageSize } = request.query;
    const { orders, syncs } = portfolioOf(company);
    // `repeated` is a flag beside the stage, though it is asked for in the same parameter, so one
    // order can turn up under both.
    const found = orders.filter(
      (order) =>
        (!stage || (stage === "repeated" ? order.repeated : order.stage === stage)) &&
        matches(search, [
          order.customerName,
          String(order.contractId),
          String(order.externalId),
          order.technician,
        ]),
    );
    // Counts over all orders and not over `found`, so a search narrows the rows but leaves the
    // indicators alone.
    const count = (of: string) => orders.filter((order) => order.stage === of).length;
    // The rate weighs these two alone: 3 resolved and 1 not resolved give 75, however many are
    // pending. With neither it is null, which spares a division by zero.
    const [resolved, open] = [count("resolved"), count("not_resolved")];
    const size = Number(pageSize) || 10;
    // A page below 1 or not a number counts as the first; page 3 of size 10 starts at row 20.
    const first = (Math.max(1, Number(page) || 1) - 1) * size;
    return {
      rows: found.slice(first, first + size),
      total: found.length,
      indicators: {
        pending: count("pending"),
        contacted: count("contacted"),
        resolved,
        not_resolved: open,
        no_answer: count("no_answer"),
        repeated: orders.filter(({ repeated }) => repeated).length,
        resolutionRate: resolved + open > 0 ? Math.round((resolved / (resolved + open)) * 100) : null,
      },
      provider: { name: "Hubsoft" },
      sync: syncState(syncs["pos-atendimento"]),
    };
  });

  app.post("/operations/pos-atendimento/sync", async (request) => {
    const { company } = permitted(request, "company.manage_integrations");
    portfolioOf(company).syncs["pos-atendimento"].startedAt = Date.now();
    return {};
  });
  app.post<{ Body: Record<string, string> }>("/operations/pos-atendimento/manual", async (request) => {
    const { orders } = portfolioOf(permitted(request, "company.manage_integrations").company);
    const { phone = "", closedAt = "", ...sent } = request.body;
    // One above the highest id: after 4 and 9 comes 10, with `M10` as external id. The leading 0
    // makes an empty list start at 1.
    const id = Math.max(0, ...orders.map((order) => order.id)) + 1;
    // The sent fields come first, so they cannot set the id, stage or flag. Noon keeps the
    // calendar day when the local time turns into UTC, where midnight could slip to the day before
    // or after.
    const order: PostServiceOrder = {
      ...sent,
      id,
      externalId: `M${id}`,
      phones: [phone.replace(/\D/g, "")],
      closedAt: new Date(`${closedAt}T12:00:00`).toISOString(),
      stage: "pending",
      repeated: false,
    };
    orders.unshift(order);
    return {};
  });
  app.put<{ Params: { id: string }; Body: { stage: string } }>(
    "/operations/pos-atendimento/:id/stage",
    async (request) => {
      const { orders } = portfolioOf(permitted(request, "company.manage_integrations").company);
      const order = findById(orders, request.params.id);
      order.stage = request.body.stage;
      return {};
    },
  );
};

export default postService;
