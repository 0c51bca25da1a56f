/*
 * Keeps update servers, releases and a log in three arrays in memory, and registers the operator
 * routes that read and change them. Publishing a release ties the three together: it marks the
 * release, sets the servers on its channel to pending and logs one entry for each of them. The
 * dashboard counts afresh from the same arrays at each request, so it shows such a change at once.
 */
import { randomBytes } from "node:crypto";
import type {
  ServerValues,
  UpdateLogEntry,
  UpdateRelease,
  UpdateServer,
} from "../../src/platform/updates/platformUpdates";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { operator } from "../world/customers";
import { nextId } from "../world/ids";

const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();
const secret = () => randomBytes(32).toString("hex");

/**
 * Each row becomes a full server. The cells mix strings and a boolean, hence the `String` calls.
 * `place` is the row's index: it ends the addresses in 20 to 23 and puts the last sync of the
 * three online servers 1, 2 and 3 minutes back, counted from when the module loads.
 */
export const servers: UpdateServer[] = [
  ["Laboratório", "dev", "dev", "lab.exemplo.com.br", "1.1.0-dev", true],
  ["Homologação", "homolog", "beta", "homolog.exemplo.com.br", "1.1.0-beta.2", true],
  ["Produção São Paulo", "production", "stable", "sp1.exemplo.com.br", "1.0.0", true],
  ["Produção Salvador", "production", "stable", "ba1.exemplo.com.br", "0.9.8", false],
].map(([name, type, updateChannel, domain, currentVersion, online], place) => ({
  id: nextId("updateServer"),
  name: String(name),
  type: String(type),
  ip: `203.0.113.${20 + place}`,
  domain: String(domain),
  updateChannel: String(updateChannel),
  currentVersion: String(currentVersion),
  allowAutoUpdate: type !== "production",
  statusOnline: online ? "online" : "offline",
  statusUpdate: currentVersion === "0.9.8" ? "pending" : "success",
  lastSyncAt: online ? minutesAgo(place + 1) : minutesAgo(190),
}));

/**
 * Releases and log entries are both put in at the front, so the lists read newest first.
 */
const releases: UpdateRelease[] = [];
const logs: UpdateLogEntry[] = [];

/**
 * Lists the release and hands back the same object, so a later change of its status shows in the
 * list as well.
 */
function release(version: string, channel: string, status: string): UpdateRelease {
  const made = {
    id: nextId("release"),
    version,
    channel,
    status,
    releaseHash: secret(),
    createdAt: new Date().toISOString(),
  };
  // The dashboard takes the first stable release it finds as the latest, which holds only while
  // new ones go to the front.
  releases.unshift(made);
  return made;
}
release("1.0.0", "stable", "published");

/**
 * Stamps id and time itself, which is why the type keeps callers from passing them. An entry
 * refers to the server or release object, so it shows that object's present state, not the one at
 * the time of logging.
 */
const log = (entry: Omit<UpdateLogEntry, "id" | "createdAt">) =>
  logs.unshift({ id: nextId("updateLog"), createdAt: new Date().toISOString(), ...entry });

type ById = { Params: { id: string } };

/** The servers that run the platform, and what is rolled out to them. */
const platformServers: Resource = (app) => {
  const path = "/platform/updates";

  app.get(`${path}/dashboard`, async (request) => {
    operator(request);
    const count = (test: (server: UpdateServer) => boolean) => servers.filter(test).length;
    return {
      serversOnline: count(({ statusOnline }) => statusOnline === "online"),
      serversOffline: count(({ statusOnline }) => statusOnline === "offline"),
      updatesPending: count(({ statusUpdate }) => statusUpdate === "pending"),
      latestRelease: releases.find(({ channel }) => channel === "stable"),
    };
  });
  // The variable names double as the last part of the path, so renaming one of these arrays would
  // move its route.
  for (const [name, list] of Object.entries({ servers, releases, logs })) {
    app.get(`${path}/${name}`, async (request) => {
      operator(request);
      return list;
    });
  }

  // Makes new keys at each call. They go into the answer and are not kept on the server, so they
  // cannot be read again later, only replaced.
  const generated = () => ({ generatedCredentials: { apiKey: secret(), tokenUpdate: secret() } });

  app.post<{ Body: ServerValues }>(`${path}/servers`, async (request) => {
    operator(request);
    // The fixed fields come after the sent ones and win: a new server starts offline, pending and
    // never synced, whatever the body says.
    const server = {
      ...request.body,
      id: nextId("updateServer"),
      statusOnline: "offline",
      statusUpdate: "pending",
      lastSyncAt: null,
    };
    servers.push(server);
    log({ action: "server_registered", status: "success", server });
    return { ...server, ...generated() };
  });

  app.put<ById & { Body: ServerValues & { rotateTokens: boolean } }>(
    `${path}/servers/:id`,
    async (request) => {
      operator(request);
      const server = findById(servers, request.params.id);
      // `rotateTokens` is an order, not a property of the server, so it is kept out of the merge.
      const { rotateTokens, ...fields } = request.body;
      Object.assign(server, fields);
      // Spreading false adds nothing, so the credentials appear only when a rotation was asked
      // for.
      return { ...server, ...(rotateTokens && generated()) };
    },
  );

  app.post<{ Body: { version: string; channel: string; status: string } }>(
    `${path}/releases`,
    async (request) => {
      operator(request);
      const { version, channel, status } = request.body;
      const made = release(version, channel, status);
      log({ action: "release_created", status: "success", release: made });
      return made;
    },
  );

  app.post<ById>(`${path}/releases/:id/publish`, async (request) => {
    operator(request);
    const found = findById(releases, request.params.id);
    found.status = "published";
    // Offline servers are reached too. With the four initial servers, a stable release finds two
    // and answers `serversNotified: 2`.
    const reached = servers.filter(({ updateChannel }) => updateChannel === found.channel);
    for (const server of reached) {
      server.statusUpdate = "pending";
      log({ action: "update_notified", status: "published", server, release: found });
    }
    return { serversNotified: reached.length };
  });
};

export default platformServers;
