/*
 * Talks to the server about platform updates and holds the defaults, labels and colours that the
 * update page and its forms share. The page read gathers dashboard, servers, releases and logs
 * into one value, while the write calls send a form's values as they are. serverValues turns a
 * stored server into the flat values a form edits, in the same shape as the defaults for a new
 * one.
 */
import { asList } from "../../core/data/records";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { api, body, longWork } from "../../core/http/api";
import { optionsOf } from "../../core/kit/form/optionsOf";

/** One of the servers that run the platform. Its credentials are told once, when they are made. */
export interface UpdateServer {
  id: number;
  name: string;
  type: string;
  ip?: string | null;
  domain?: string | null;
  updateChannel: string;
  currentVersion?: string | null;
  allowAutoUpdate?: boolean;
  statusOnline: string;
  statusUpdate: string;
  lastSyncAt?: string | null;
}

/**
 * Separate from UpdateServer, so the lists carry no tokens in their type and the answer to a save
 * is where they appear.
 */
interface GeneratedCredentials {
  apiKey: string;
  tokenUpdate: string;
}

export interface NewCredentials extends GeneratedCredentials {
  /** Whose they are, by name. */
  server: string;
}

export interface UpdateRelease {
  id: number;
  version: string;
  channel: string;
  status: string;
  releaseHash?: string | null;
  createdAt?: string | null;
}

export interface UpdateLogEntry {
  id: number;
  createdAt?: string | null;
  action: string;
  status: string;
  server?: { name: string } | null;
  release?: { version: string } | null;
  message?: string | null;
}

interface UpdateDashboard {
  serversOnline?: number;
  serversOffline?: number;
  updatesPending?: number;
  latestRelease?: { version: string } | null;
}

export interface PlatformUpdates {
  dashboard: UpdateDashboard;
  servers: UpdateServer[];
  releases: UpdateRelease[];
  logs: UpdateLogEntry[];
}

const address = "/platform/updates";
/**
 * A list's answer goes through asList before it reaches a caller. The signal is optional because a
 * read made during a save has none to pass.
 */
const listOf = <T>(path: string, signal?: AbortSignal) =>
  api.get<T[]>(`${address}/${path}`, { signal }).then(body).then(asList);

export const listServers = (signal?: AbortSignal) => listOf<UpdateServer>("servers", signal);

/** All of the page at once, or nothing of it. */
export async function readPlatformUpdates(signal: AbortSignal): Promise<PlatformUpdates> {
  // The four requests run side by side under one signal, and the first failure rejects the whole,
  // so tables and metrics aren't drawn from a partial read.
  const [dashboard, servers, releases, logs] = await Promise.all([
    api.get<UpdateDashboard>(`${address}/dashboard`, { signal }).then(body),
    listServers(signal),
    listOf<UpdateRelease>("releases", signal),
    listOf<UpdateLogEntry>("logs", signal),
  ]);
  // Only the dashboard needs a fallback here; the lists have already passed through asList.
  return { dashboard: dashboard ?? {}, servers, releases, logs };
}

export const serverFormDefaults = {
  name: "",
  type: "stable",
  ip: "",
  domain: "",
  updateChannel: "stable",
  currentVersion: "",
  allowAutoUpdate: false,
};
export type ServerValues = typeof serverFormDefaults;

/**
 * Inputs need a string and not null, so a server with ip null and no auto-update flag gives "" and
 * false. Type and channel use ||, which turns an empty string into "stable" too. Form and merge
 * both rely on getting every key.
 */
export const serverValues = (server: UpdateServer): ServerValues => ({
  name: server.name ?? "",
  type: server.type || "stable",
  ip: server.ip ?? "",
  domain: server.domain ?? "",
  updateChannel: server.updateChannel || "stable",
  currentVersion: server.currentVersion ?? "",
  allowAutoUpdate: Boolean(server.allowAutoUpdate),
});

/**
 * Absent or null credentials mean there are no new tokens to show.
 */
interface SavedServer {
  generatedCredentials?: GeneratedCredentials | null;
}

export const createServer = (server: ServerValues) =>
  api.post<SavedServer>(`${address}/servers`, server).then(body);

/**
 * Sends the full set of values and not just the changed ones, so the caller has to merge in the
 * current state beforehand.
 */
export const updateServer = (id: number, server: ServerValues & { rotateTokens: boolean }) =>
  api.put<SavedServer>(`${address}/servers/${id}`, server).then(body);

export const releaseFormDefaults = { version: "", channel: "stable", changelog: "", status: "approved" };

export const createRelease = (release: typeof releaseFormDefaults) =>
  api.post(`${address}/releases`, release);

/**
 * The request has no body, and undefined holds that place so that longWork lands in the third
 * argument, the request's settings.
 */
export const publishRelease = (id: number) =>
  api.post<{ serversNotified?: number }>(`${address}/releases/${id}/publish`, undefined, longWork).then(body);

const updateChannelLabels: Partial<Record<string, string>> = {
  dev: "LAB (dev)",
  beta: "BETA",
  stable: "STABLE",
  emergency: "EMERGÊNCIA",
};

/**
 * "beta" gives "BETA", a channel without a label shows its own value, and null or "" gives a dash.
 */
export const updateChannelLabel = (channel: string | null | undefined): string =>
  channel ? (updateChannelLabels[channel] ?? channel) : "—";

export const channelOptions = optionsOf(updateChannelLabels);

export const serverTypeOptions = [
  { value: "dev", label: "LAB (dev)" },
  { value: "homolog", label: "homolog" },
  { value: "stable", label: "STABLE" },
  { value: "production", label: "production" },
];

const good = ["online", "published", "success", "available", "approved"];
const bad = ["offline", "error", "failed"];

/**
 * A status in neither list, such as "pending", gets "default". The comparison is exact, so
 * "Online" with a capital would get it too.
 */
export function updateStatusColor(status: string): "primary" | "error" | "default" {
  if (good.includes(status)) return "primary";
  return bad.includes(status) ? "error" : "default";
}

export const formatUpdateDate = (date: string | null | undefined): string => formatDateTimeSeconds(date, "-");
