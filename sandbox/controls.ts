import type { FastifyInstance } from "fastify";
import { dropConnections } from "./realtime";
import { createCompany } from "./world/createCompany";
import { world } from "./world/world";

interface Rule {
  method?: string;
  /** The beginning of the path, such as "/tickets". */
  path: string;
  companyId?: number;
  /** Waits so long before anything else. */
  delay?: number;
  /** Answers so instead of the resource; 0 cuts the line without an answer. */
  status?: number;
  body?: unknown;
  /** How many requests it still touches. */
  times: number;
}

const rules: Rule[] = [];
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * The strings that a story pulls: companies of its own, and calls that fail or wait. What plays the outside
 * world for one resource (a customer who writes, a telephone that scans) stands with that resource.
 */
export function handleControls(app: FastifyInstance): void {
  app.addHook("preHandler", async (request, reply) => {
    if (request.url.startsWith("/sandbox/")) return;
    const rule = rules.find(
      ({ path, method, companyId, times }) =>
        times > 0 &&
        request.url.startsWith(path) &&
        (!method || method === request.method) &&
        (!companyId || companyId === request.session?.company.id),
    );
    if (!rule) return;
    rule.times--;
    if (rule.delay) await wait(rule.delay);
    if (rule.status === 0) {
      request.raw.socket.destroy();
      return reply;
    }
    if (rule.status) return reply.code(rule.status).send(rule.body ?? { error: "ERR_STORY" });
  });

  /** The next calls to a path fail, wait, or both. */
  app.post<{ Body: Partial<Rule> & { path: string } }>("/sandbox/next", async ({ body }) => {
    rules.push({ times: 1, ...body });
    return {};
  });

  app.post<{ Body: { companyId: number; how?: "server" | "line" } }>("/sandbox/drop", async ({ body }) => {
    dropConnections(body.companyId, body.how ?? "line");
    return {};
  });

  /** A company for one story, with its people and their passwords. */
  app.post<{ Body: { size?: "small" | "full" } | undefined }>("/sandbox/companies", async ({ body }) => {
    const company = createCompany(world, { size: body?.size ?? "small" });
    return {
      id: company.id,
      name: company.name,
      people: company.users.map(({ id, name, email, password, profile }) => ({
        id,
        name,
        email,
        password,
        profile,
      })),
    };
  });
}
