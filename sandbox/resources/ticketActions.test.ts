/*
 * Plays one conversation passing between two agents of a sandbox, and checks who may take it,
 * write in it and open it. The steps depend on their order, since each request changes the same
 * ticket of the company that beforeAll creates.
 */
import type { FastifyInstance } from "fastify";
import { afterAll, beforeAll, expect, test } from "vitest";
import { startSandbox } from "../server";
import { makeToken } from "../tokens";
import type { Company } from "../world/company";
import { createCompany } from "../world/createCompany";
import { world } from "../world/world";

let app: FastifyInstance;
let company: Company;

beforeAll(async () => {
  app = await startSandbox(0);
  company = createCompany(world, { size: "small" });
});
afterAll(() => app.close());

/**
 * Finds the user by the start of the name and makes a token for them. The answer's fields are
 * spread after `status`, so an answer with a `status` of its own, such as a bare ticket, hides the
 * HTTP code.
 */
async function ask(firstName: string, method: "GET" | "POST" | "PUT", url: string, payload?: object) {
  const user = company.users.find(({ name }) => name.startsWith(firstName));
  const authorization = `Bearer ${makeToken(user?.id ?? 0, company.id, 60)}`;
  const answer = await app.inject({ method, url, headers: { authorization }, ...(payload && { payload }) });
  return { status: answer.statusCode, ...(answer.json() as Record<string, unknown>) };
}

test("one agent holds a conversation at a time", async () => {
  const ticket = company.tickets.find(({ contact }) => contact.name === "Vicente Prates");
  const path = `/tickets/${ticket?.id}`;
  const silent = { mode: "silent", retryNotification: false };
  const taken = { status: 409, error: "TICKET_ALREADY_OPEN|Ana Souza" };

  expect(await ask("Ana", "POST", `${path}/assume`, silent)).toMatchObject({ status: 200 });
  expect(await ask("Bruno", "POST", `${path}/assume`, silent)).toEqual(taken);
  expect(await ask("Bruno", "POST", `/messages/${ticket?.id}`, { body: "Oi" })).toMatchObject({
    status: 400,
  });

  const bruno = company.users.find(({ name }) => name.startsWith("Bruno"));
  await ask("Ana", "POST", `${path}/transfer`, { type: "user", target_user_id: bruno?.id });
  // Looks at the ticket in the world itself: the sandbox runs in this process and changes the same
  // object.
  expect(ticket).toMatchObject({
    status: "open",
    user: { name: "Bruno Lima" },
    workflowStatus: "em_atendimento",
  });
  expect(await ask("Ana", "GET", path)).toEqual({ status: 400, error: "Acesso ao atendimento negado" });

  // Without an owner the ticket passes the check that refused Bruno earlier, so Ana can take it
  // again.
  await ask("Bruno", "PUT", path, { status: "pending", userId: null });
  expect(await ask("Ana", "POST", `${path}/assume`, silent)).toMatchObject({ status: 200 });
});
