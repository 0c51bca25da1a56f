import { readdirSync } from "node:fs";
import { fileURLToPath } from "node:url";
import multipart from "@fastify/multipart";
import Fastify, { type FastifyInstance } from "fastify";
import { handleControls } from "./controls";
import { startExchange } from "./exchange/exchange";
import { startRealtime } from "./realtime";
import { Refusal } from "./refusal";
import { readSession } from "./session";

export type Resource = (app: FastifyInstance) => void | Promise<void>;

const allowedHeaders = "Authorization, Content-Type, Idempotency-Key, X-Webchat-Parent, X-Webchat-Mode";

/** Every file of `resources` answers the calls of one resource; adding a file is enough. */
async function loadResources(app: FastifyInstance): Promise<void> {
  const folder = new URL("./resources/", import.meta.url);
  const files = readdirSync(fileURLToPath(folder)).filter((name) => /(?<!\.test)\.ts$/.test(name));
  for (const file of files) {
    const { default: resource } = (await import(new URL(file, folder).href)) as { default: Resource };
    await resource(app);
  }
}

export async function startSandbox(port: number): Promise<FastifyInstance> {
  const app = Fastify({ bodyLimit: 64 * 1024 * 1024, routerOptions: { ignoreTrailingSlash: true } });
  await app.register(multipart, { limits: { fileSize: 64 * 1024 * 1024, files: 30 } });

  // The client comes from another port and sends cookies, so the answer names its exact origin.
  app.addHook("onRequest", async (request, reply) => {
    const { origin } = request.headers;
    if (origin) {
      reply.header("Access-Control-Allow-Origin", origin);
      reply.header("Access-Control-Allow-Credentials", "true");
      reply.header("Access-Control-Expose-Headers", "Content-Disposition, Content-Length, Content-Type");
      reply.header("Vary", "Origin");
    }
    if (request.method !== "OPTIONS") return;
    reply.header("Access-Control-Allow-Methods", "GET, HEAD, POST, PUT, PATCH, DELETE");
    reply.header("Access-Control-Allow-Headers", allowedHeaders);
    reply.header("Access-Control-Max-Age", "600");
    await reply.code(204).send();
  });
  app.options("/*", async (_request, reply) => reply.code(204).send());

  // A body that says JSON and holds nothing is no mistake of the client.
  app.removeContentTypeParser("application/json");
  app.addContentTypeParser("application/json", { parseAs: "string" }, (_request, text, done) => {
    try {
      done(null, text ? JSON.parse(text as string) : undefined);
    } catch (problem) {
      done(problem as Error);
    }
  });

  // A screen that calls what no resource answers isn't finished: a header tells it from a record that isn't there.
  app.setNotFoundHandler(async (_request, reply) =>
    reply.code(404).header("X-No-Resource", "true").send({ error: "ERR_NOT_FOUND" }),
  );

  app.setErrorHandler((problem, _request, reply) => {
    if (problem instanceof Refusal) {
      return reply.code(problem.status).send(problem.body);
    }
    console.error(problem);
    return reply.code(500).send({ error: "ERR_SANDBOX" });
  });

  app.addHook("onRequest", async (request) => {
    request.session = readSession(request);
  });
  handleControls(app);
  await loadResources(app);
  startRealtime(app.server);
  startExchange(app.server);
  await app.listen({ port, host: "localhost" });
  return app;
}
