/*
 * Returns the mail kept for the address in the query.
 */
import { mailTo } from "../outbox";
import type { Resource } from "../server";

const outbox: Resource = (app) => {
  app.get<{ Querystring: { to?: string } }>("/sandbox/outbox", async ({ query }) => mailTo(query.to ?? ""));
};

export default outbox;
