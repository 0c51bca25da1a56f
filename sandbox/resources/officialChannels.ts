/*
 * Manages a company's official channels for its administrators, along with a log of webhook
 * set-ups and connection tests. Channels are stored with their secrets, which take merges in and
 * shown strips before a channel is returned. Setting up the webhook and testing the token change
 * the stored channel and then write to the log.
 */
import type { OfficialChannel, OfficialChannelSecrets } from "../../src/channels/connections/officialChannel";
import type { IntegrationLogEntry } from "../../src/channels/official/officialChannelService";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";

/**
 * A channel as stored, secrets included. It has to pass through shown before it goes out in an
 * answer.
 */
type Kept = OfficialChannel & Partial<OfficialChannelSecrets>;

const held = companyState<{ channels: Kept[]; logs: IntegrationLogEntry[] }>(() => ({
  channels: [],
  logs: [],
}));

/**
 * The four secrets are picked out by name, so a new one must be added here as well as to the list
 * below, or it would be returned with the rest.
 */
function shown({ appSecret: _1, accessToken: _2, botToken: _3, webhookSecret: _4, ...channel }: Kept) {
  return channel;
}

const secrets = ["appSecret", "accessToken", "botToken", "webhookSecret"] as const;

/** An empty secret keeps the stored one. */
function take(channel: Kept, sent: Partial<Kept>): Kept {
  // An absent secret and an empty one both fall back to the stored value, so this merge can
  // replace a secret but not clear it.
  const kept = Object.fromEntries(secrets.map((name) => [name, sent[name] || channel[name]]));
  // The order matters: kept comes after sent to cover its empty secrets, and the id comes last so
  // that a body can't change it.
  return Object.assign(channel, sent, kept, { id: channel.id });
}

const resource: Resource = (app) => {
  const find = (company: Company, id: string) => findById(held(company).channels, id);

  // New entries go to the front, so the log reads from the newest down.
  const log = (company: Company, { channelType }: Kept, action: string, status: string, message: string) =>
    held(company).logs.unshift({
      id: nextId("channelLog"),
      createdAt: new Date().toISOString(),
      channelType,
      action,
      status,
      message,
    });

  app.get("/official-channels", async (request) => held(administrator(request).company).channels.map(shown));
  app.get("/official-channels/logs", async (request) => held(administrator(request).company).logs);

  app.post<{ Body: Partial<Kept> }>("/official-channels", async (request) => {
    const { company } = administrator(request);
    // A new channel starts as pending, though a status in the body would replace that, as take
    // copies the sent fields over it.
    const channel = take({ id: nextId("officialChannel"), status: "pending" } as Kept, request.body);
    held(company).channels.push(channel);
    return shown(channel);
  });

  app.put<{ Params: { id: string }; Body: Partial<Kept> }>("/official-channels/:id", async (request) =>
    shown(take(find(administrator(request).company, request.params.id), request.body)),
  );

  app.delete<{ Params: { id: string } }>("/official-channels/:id", async (request) => {
    const { company } = administrator(request);
    const { channels } = held(company);
    // This relies on find refusing an unknown id: an index of -1 would make splice remove the last
    // channel.
    channels.splice(channels.indexOf(find(company, request.params.id)), 1);
    return {};
  });

  app.post<{ Params: { id: string } }>("/official-channels/:id/setup-webhook", async (request) => {
    const { company } = administrator(request);
    const channel = find(company, request.params.id);
    channel.webhookUrl = `https://api.velora.example/webhooks/${channel.channelType}/${channel.id}`;
    // The verify token is made once and kept on later calls, while the address is built anew each
    // time.
    channel.webhookVerifyToken ||= `verifica-${channel.id}`;
    log(company, channel, "webhook", "success", "Webhook configurado.");
    return { webhookUrl: channel.webhookUrl, verifyToken: channel.webhookVerifyToken };
  });

  // A token that speaks of an error is refused, as the platform would refuse it.
  app.post<{ Params: { id: string } }>("/official-channels/:id/test", async (request) => {
    const { company } = administrator(request);
    const channel = find(company, request.params.id);
    const telegram = channel.channelType === "telegram";
    const token = telegram ? channel.botToken : channel.accessToken;
    if (!token || token.includes("erro")) {
      // The status and the log entry are written before refusing, so the failed test can still be
      // seen in the channel and its log.
      Object.assign(channel, { status: "error", lastError: "O token foi recusado." });
      log(company, channel, "test", "error", "O token foi recusado.");
      refuse(400, "O token foi recusado.");
    }
    // A passed test also clears the error left by an earlier one.
    Object.assign(channel, { status: "connected", lastError: null, lastSyncAt: new Date().toISOString() });
    log(company, channel, "test", "success", "Conexão testada.");
    if (!telegram) return { result: { name: channel.name, username: "loja" } };
    channel.botUsername = "conecta_bot";
    return { result: { bot: { username: "conecta_bot" }, webhook: { url: channel.webhookUrl } } };
  });
};

export default resource;
