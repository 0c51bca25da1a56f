/*
 * Manages the keys with which other systems send messages for a company, and plays the addresses
 * those systems call. Administrators create, change, renew and delete keys, and read figures and
 * logs. A calling system has no session: its bearer token alone tells which company and key it
 * belongs to. An accepted call stamps the key and adds a log entry, which the dashboard and the
 * log list then read. The full token is answered only when a key is created or renewed.
 */
import type { ExternalSendKey, ExternalSendLog } from "../../src/channels/externalSend/externalSend";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";
import { world } from "../world/world";

interface Kept extends ExternalSendKey {
  token: string;
}

const held = companyState<{ keys: Kept[]; logs: ExternalSendLog[] }>(() => ({ keys: [], logs: [] }));

/**
 * A UUID without its hyphens leaves 32 hexadecimal characters after the prefix.
 */
const newToken = () => `vlr_${crypto.randomUUID().replaceAll("-", "")}`;

/**
 * Takes the token out and shows its first 8 characters, which are the four of the prefix and four
 * random ones. The connections are looked up at each call, so their present name and status are
 * shown; a key without whatsappIds gets an empty list.
 */
function shown(company: Company, { token, ...key }: Kept): ExternalSendKey {
  const whatsapps = company.connections
    .filter(({ id }) => key.whatsappIds?.includes(id))
    .map(({ id, name, status }) => ({ whatsappId: id, name, status }));
  return { ...key, tokenPrefix: `${token.slice(0, 8)}...`, whatsapps };
}

/**
 * The form sends the allowed addresses as one text with a line for each, while a key holds them as
 * a list.
 */
type Sent = Partial<Omit<ExternalSendKey, "allowedIps">> & { allowedIps?: string };

/**
 * Writes a form onto a key in place, for new and stored keys alike. The key's own id and token are
 * written last, so the body can't change them. Empty lines of allowedIps are dropped: "a\n\nb"
 * gives two entries, and a form without the field gives an empty list.
 */
function take(key: Kept, { allowedIps = "", ...sent }: Sent): Kept {
  // Checked before anything is written, so a refused form leaves the key as it was.
  if (!sent.name?.trim()) refuse(400, "Informe o nome da integração.");
  return Object.assign(key, sent, {
    id: key.id,
    token: key.token,
    allowedIps: allowedIps.split("\n").filter(Boolean),
  });
}

const find = (company: Company, id: string) => findById(held(company).keys, id);

/** How an address is described that takes a message for a number. */
const sending = (summary: string, more: string) => {
  // The third property is described but not listed as required.
  const properties = Object.fromEntries(["phone", "message", more].map((name) => [name, { type: "string" }]));
  const schema = { type: "object", required: ["phone", "message"], properties };
  return {
    post: {
      summary,
      requestBody: { required: true, content: { "application/json": { schema } } },
      responses: { 200: { description: "Aceito" }, 400: { description: "Recusado" } },
    },
  };
};

const resource: Resource = (app) => {
  app.get("/external-send/dashboard", async (request) => {
    const { keys, logs } = held(administrator(request).company);
    // Only "error" counts as failed. The successes are the remainder, so the two always add up to
    // the total.
    const failed = logs.filter(({ status }) => status === "error").length;
    const byConnection = logs.map(({ whatsapp, status }) => ({ name: whatsapp?.name, status, total: 1 }));
    return {
      cards: {
        totalKeys: keys.length,
        activeKeys: keys.filter(({ active }) => active).length,
        totalMessages: logs.length,
        successMessages: logs.length - failed,
        errorMessages: failed,
      },
      byConnection,
      byDay: [],
    };
  });

  app.get("/external-send/keys", async (request) => {
    const { company } = administrator(request);
    return held(company).keys.map((key) => shown(company, key));
  });

  app.get<{ Querystring: Record<string, string> }>("/external-send/logs", async (request) => {
    const { company } = administrator(request);
    const { status, keyId, phone } = request.query;
    // A log entry holds the name of its key but no id, so the id asked for is turned into a name
    // first and the entries are compared by that.
    const named = held(company).keys.find(({ id }) => String(id) === keyId)?.name;
    return held(company).logs.filter(
      (log) =>
        (!status || log.status === status) &&
        (!keyId || log.key?.name === named) &&
        (!phone || log.destinationPhone?.includes(phone)),
    );
  });

  app.get("/external-send/whatsapps", async (request) =>
    administrator(request).company.connections.map(({ id, name, status }) => ({ id, name, status })),
  );

  app.post<{ Body: Sent }>("/external-send/keys", async (request) => {
    const { company } = administrator(request);
    // Runs before the push, so a form without a name adds no key. The cast is needed because the
    // object has just an id and a token until take fills in the rest.
    const key = take({ id: nextId("sendKey"), token: newToken() } as Kept, request.body);
    held(company).keys.push(key);
    return { ...shown(company, key), token: key.token };
  });

  app.put<{ Params: { id: string }; Body: Sent }>("/external-send/keys/:id", async (request) => {
    const { company } = administrator(request);
    return shown(company, take(find(company, request.params.id), request.body));
  });

  app.post<{ Params: { id: string } }>("/external-send/keys/:id/regenerate", async (request) => {
    const key = find(administrator(request).company, request.params.id);
    // Changes the stored key itself, so the old token stops matching in send-message at once.
    key.token = newToken();
    return { token: key.token };
  });

  app.delete<{ Params: { id: string } }>("/external-send/keys/:id", async (request) => {
    const { company } = administrator(request);
    const { keys } = held(company);
    // indexOf compares by identity, so this relies on find returning the very object that is held
    // in keys.
    keys.splice(keys.indexOf(find(company, request.params.id)), 1);
    return {};
  });

  /** What other systems call. Numbers that end in 0 can't be reached. */
  app.post<{ Body: { phone?: string; numero?: string } }>("/api/external/send-message", async (request) => {
    const token = request.headers.authorization?.replace(/^Bearer /, "");
    // Nothing else in the request names the company, so the keys of all companies are searched for
    // the token.
    const company = world.companies.find((one) => held(one).keys.some((key) => key.token === token));
    const key = company && held(company).keys.find((one) => one.token === token);
    // An unknown token and a key that is switched off get the same answer, and neither leaves a
    // log entry.
    if (!company || !key?.active) return refuse(400, "ERR_INVALID_TOKEN");
    const destinationPhone = request.body.phone ?? request.body.numero ?? "";
    const reached = !destinationPhone.endsWith("0");
    // Set once and used again for the log entry, so the key's last use and the entry bear the same
    // time. This also happens when the number can't be reached: a number ending in 0 is logged as
    // "error" and answered with ok false, not refused.
    key.lastUsedAt = new Date().toISOString();
    held(company).logs.unshift({
      id: nextId("sendLog"),
      createdAt: key.lastUsedAt,
      protocol: `EXT${Date.now()}`,
      key: { name: key.name },
      destinationPhone,
      whatsapp: { name: company.connections[0]?.name ?? "" },
      status: reached ? "sent" : "error",
      attempts: [
        { providerMessageId: `3EB0${nextId("attempt")}`, destinationJid: `${destinationPhone}@c.us` },
      ],
      error: reached ? null : "Número não encontrado.",
    });
    return { ok: reached };
  });

  /** What other systems can read of it. */
  app.get("/api/external/openapi.json", async () => ({
    openapi: "3.0.3",
    info: { title: "Envio externo", version: "1.0.0" },
    components: { securitySchemes: { token: { type: "http", scheme: "bearer" } } },
    security: [{ token: [] }],
    paths: {
      "/api/external/send-message": sending("Envia uma mensagem pelo WhatsApp", "type"),
      "/api/external/send-sms": sending("Envia um SMS pelo PABX da empresa", "device"),
    },
  }));

  /** The older way in, with the token of a connection. */
  app.post("/api/messages/send", async (request) => {
    const token = request.headers.authorization?.replace(/^Bearer /, "");
    // Without the check for a token, a request that has none would match a connection whose token
    // is undefined as well.
    const known = world.companies.some(({ connections }) =>
      connections.some((connection) => Boolean(token) && connection.token === token),
    );
    if (!known) refuse(400, "Token inválido.");
    return {};
  });
};

export default resource;
