/*
 * Holds the back-end calls for official channels: listing, reading, saving, webhook setup,
 * testing, removal and the log. Paths are built from one base, and callers receive the content of
 * an answer, except on removal, which passes on the response itself.
 */
import { asList, recordIn } from "../../core/data/records";
import { api, body, repeatable, traceless } from "../../core/http/api";
import type { OfficialChannel, OfficialChannelSecrets } from "../connections/officialChannel";

const path = "/official-channels";
/**
 * The rest has to bring its own slash: address(7, "/test") gives "/official-channels/7/test".
 */
const address = (id: number, rest = "") => `${path}/${id}${rest}`;

export interface IntegrationLogEntry {
  id: number;
  createdAt: string;
  channelType: string;
  action: string;
  status: string;
  message?: string | null;
}

export interface WebhookSetup {
  webhookUrl?: string;
  verifyToken?: string;
}

/** What the platform of a channel said when it was asked. */
export interface ChannelTest {
  name?: string;
  username?: string;
  bot?: { username?: string };
  webhook?: { url?: string; lastError?: string | null };
}

export const listOfficialChannels = (signal?: AbortSignal) =>
  api.get<OfficialChannel[]>(path, { signal }).then(({ data }) => asList(data));

/**
 * Reads the whole list and picks the channel from it, so one read costs as much as listing them
 * all.
 */
export const readOfficialChannel = (id: number, signal?: AbortSignal) =>
  recordIn(listOfficialChannels(signal), id);

export const listChannelLogs = (signal: AbortSignal) =>
  api.get<IntegrationLogEntry[]>(`${path}/logs`, { signal }).then(({ data }) => asList(data));

/**
 * An id means an update by PUT; undefined, or 0, creates a channel by POST.
 */
export const saveOfficialChannel = (
  id: number | undefined,
  channel: Partial<OfficialChannel> & OfficialChannelSecrets,
) =>
  (id ? api.put<{ id?: number }>(address(id), channel) : api.post<{ id?: number }>(path, channel)).then(body);

export const setUpWebhook = (id: number) =>
  api.post<WebhookSetup>(address(id, "/setup-webhook"), undefined, repeatable).then(body);

/**
 * An answer without a result becomes an empty object, so the wizard still treats the test as done.
 */
export const testOfficialChannel = (id: number) =>
  api
    .post<{ result?: ChannelTest }>(address(id, "/test"), undefined, traceless)
    .then(({ data }) => data.result ?? {});

export const removeOfficialChannel = (id: number) => api.delete(address(id));
