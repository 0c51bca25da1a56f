/*
 * Answers the operator's questions about the platform's machines: health, voice DNS, capacity and
 * disk use. Much of what it reports is fixed, while the companies' figures and the servers' states
 * are worked out from the sandbox's world. DNS settings, benchmark, alerts and the cleanup request
 * live in module variables, so they are shared by all requests and last as long as the process.
 * Each route calls operator before it does anything else.
 */
import type {
  CapacityProfile,
  CapacityReport,
  DiskAlerts,
  DockerStorageReport,
} from "../../src/platform/capacity/capacity";
import type { PlatformHealthReport } from "../../src/platform/health/platformHealth";
import type { VoipDnsConfig, VoipDnsValues } from "../../src/platform/voipDns/voipDns";
import type { Resource } from "../server";
import { operator } from "../world/customers";
import { world } from "../world/world";
import { servers } from "./platformServers";

const gigabyte = 1024 ** 3;

const dns: VoipDnsConfig & { token: string } = {
  baseDomain: "voz.exemplo.com.br",
  publicHost: "203.0.113.10",
  zoneId: "",
  lastCheckStatus: null,
  token: "",
};
/**
 * Starts with one record that points to a different address than publicHost, so that writing it
 * again shows the corrected case.
 */
const dnsRecords = new Map([["antiga.voz.exemplo.com.br", "198.51.100.7"]]);

/** The token itself stays here. */
const publicDns = () => {
  // The token is taken out and replaced by a flag, so the answer tells only whether there is one.
  const { token, ...config } = dns;
  return { ...config, hasToken: token !== "" };
};

/**
 * What one client is taken to use, unless the query says otherwise.
 */
const standardProfile: Record<string, number> = {
  whatsappPerClient: 2,
  usersPerClient: 8,
  mediaMbPerDay: 120,
  callMinutesPerDay: 90,
  retentionDays: 180,
  peakConcurrentCalls: 3,
};

let benchmark: CapacityReport["benchmark"];
/**
 * Set while a benchmark runs, so that a second call doesn't start another.
 */
let testing = false;
let alerts: DiskAlerts = { warning: 70, critical: 85 };
/**
 * The state of the last disk cleanup asked for, not an HTTP request. The Docker and disk alert
 * routes call their parameter asked, because request would hide this variable.
 */
let request: { status: string } | null = null;
let lastCleanup: DockerStorageReport["lastCleanup"] = {
  at: new Date(Date.now() - 9 * 3_600_000).toISOString(),
  summary: "LIMPEZA: 2 imagens antigas, 3,1 GB liberados",
};

/**
 * Estimates the use of at most twelve companies, without the platform's own. Bytes are derived
 * from counts at fixed rates: 10 messages give 1,800,000 bytes of media and 24,000 of database.
 */
const usage = () =>
  world.companies
    .filter(({ isPlatformMaster }) => !isPlatformMaster)
    .slice(0, 12)
    .map(({ id, name, blocked, connections, users, tickets, messages }) => {
      const said = [...messages.values()].reduce((sum, list) => sum + list.length, 0);
      const mediaBytes = said * 180_000;
      const recordingBytes = tickets.length * 900_000;
      const exportBytes = users.length * 450_000;
      const dbBytesEstimated = said * 2400;
      return {
        id,
        name,
        active: !blocked,
        connected: connections.filter(({ status }) => status === "CONNECTED").length,
        whatsapps: connections.length,
        users: users.length,
        messages30d: said,
        tickets30d: tickets.length,
        mediaBytes,
        recordingBytes,
        exportBytes,
        dbBytesEstimated,
        totalBytes: mediaBytes + recordingBytes + exportBytes + dbBytesEstimated,
      };
    });

function capacity(query: CapacityProfile): CapacityReport {
  // Values from the query replace the standard ones, and the merged profile is returned with the
  // result.
  const profile = { ...standardProfile, ...query };
  // Query values arrive as text. Anything unreadable, zero or negative becomes 1, which keeps the
  // divisors below from reaching zero.
  const of = (key: string) => Math.max(1, Number(profile[key]) || 0);
  const companies = usage();
  const activeClients = companies.filter(({ active }) => active).length;
  // Four users weigh as much as one WhatsApp session. The standard profile gives 96 / (2 + 8 / 4)
  // = 24 more clients.
  const memory = Math.floor(96 / (of("whatsappPerClient") + of("usersPerClient") / 4));
  // A call minute counts as half a megabyte, and the retention time enters by its square root, so
  // four times the days only halves the result. The standard profile gives 420,000 / (165 ×
  // 13.42), rounded down to 189.
  const disk = Math.floor(
    420_000 / ((of("mediaMbPerDay") + of("callMinutesPerDay") / 2) * Math.sqrt(of("retentionDays"))),
  );
  const limits = [
    {
      key: "memory",
      label: "Memória",
      extra: memory,
      detail: "Sessões de WhatsApp e conexões dos atendentes",
    },
    { key: "disk", label: "Disco", extra: disk, detail: "Mídias e gravações pelo tempo de guarda" },
    {
      key: "calls",
      label: "Ligações simultâneas",
      extra: Math.floor(120 / of("peakConcurrentCalls")),
      detail: "Canais de voz do servidor",
    },
    { key: "redis", label: "Filas", extra: null, detail: "Longe de qualquer limite" },
  ];
  // The smallest extra is the bottleneck. A null means no limit and counts as 1e9, so it loses to
  // the others; on a tie the earlier entry stays. With the standard profile memory's 24 wins over
  // 189 for disk and 40 for calls.
  const least = limits.reduce((a, b) => ((b.extra ?? 1e9) < (a.extra ?? 1e9) ? b : a));
  return {
    server: {
      memory: {
        usedPct: 62,
        available: 12 * gigabyte,
        total: 32 * gigabyte,
        backendRss: 1.4 * gigabyte,
      },
      load: { load1: 2.1, load5: 1.8, load15: 1.6, cores: 8 },
      disk: { usedPct: 71, free: 145 * gigabyte, total: 500 * gigabyte },
      database: 8.4 * gigabyte,
      redis: 0.3 * gigabyte,
      sharedHostNote: "O servidor também roda o site e a telefonia; os números contam tudo o que está nele.",
    },
    measured: {
      activeClients,
      connectedSessions: companies.reduce((sum, { connected }) => sum + connected, 0),
    },
    capacity: {
      profile,
      limits,
      bottleneck: least.key,
      additionalClients: least.extra,
      totalClients: (least.extra ?? 0) + activeClients,
    },
    benchmark: benchmark ?? null,
    companies,
  };
}

/** How the platform's own machines are doing. */
const platformCare: Resource = (app) => {
  app.get("/platform/health", async (request): Promise<PlatformHealthReport> => {
    operator(request);
    // Only the exact state "offline" counts as away; a server in any other state is included in
    // the online count below.
    const away = servers.filter(({ statusOnline }) => statusOnline === "offline");
    return {
      status: away.length ? "warning" : "ok",
      checkedAt: new Date().toISOString(),
      alerts: away.map(({ id, name }) => ({
        key: `server-${id}`,
        level: "warning",
        message: `${name} não dá sinal há mais de 3 horas.`,
      })),
      checks: [
        { key: "database", label: "Banco de dados", level: "ok", detail: "Responde em 4 ms" },
        { key: "redis", label: "Redis", level: "ok", detail: "Responde em 1 ms" },
        { key: "disk", label: "Disco", level: "warning", detail: "71% em uso" },
        {
          key: "queues",
          label: "Filas de trabalho",
          level: "ok",
          detail: "Nenhum atraso",
          value: [
            { label: "Campanhas", waiting: 3, active: 1, delayed: 12, failed: 0 },
            { label: "Cobrança", waiting: 0, active: 0, delayed: 40, failed: 2 },
            { label: "Exportações", error: "timeout" },
          ],
        },
        {
          key: "servers",
          label: "Servidores",
          level: away.length ? "warning" : "ok",
          detail: `${servers.length - away.length} de ${servers.length} online`,
          value: servers.map((server) => ({
            id: server.id,
            name: server.name,
            type: server.type,
            channel: server.updateChannel,
            version: server.currentVersion,
            online: server.statusOnline,
            lastSyncAt: server.lastSyncAt,
          })),
        },
      ],
    };
  });

  app.get("/platform/voip-dns", async (request) => {
    operator(request);
    return publicDns();
  });
  app.put<{ Body: VoipDnsValues }>("/platform/voip-dns", async (request) => {
    operator(request);
    const { apiToken, ...fields } = request.body;
    // Without a new token the last argument is falsy and Object.assign ignores it, so the stored
    // token and its check result stay. A new token clears the status, which belonged to the former
    // one.
    Object.assign(dns, fields, apiToken && { token: apiToken, lastCheckStatus: null });
    return publicDns();
  });
  app.post("/platform/voip-dns/check", async (request) => {
    operator(request);
    // A token of ten characters or more passes as valid here; nothing is asked of a provider. A
    // short one gives an error whether or not the zone is set, and a missing zone only a warning.
    const known = dns.token.length >= 10;
    const status = dns.zoneId ? "ok" : "warning";
    Object.assign(dns, {
      lastCheckAt: new Date().toISOString(),
      lastCheckStatus: known ? status : "error",
      lastCheckMessage: known
        ? dns.zoneId
          ? "O token pode editar a zona."
          : "O token é válido, mas falta o ID da zona."
        : "O provedor recusou o token.",
    });
    return publicDns();
  });
  app.post<{ Body: { name: string } }>("/platform/voip-dns/records", async (request) => {
    operator(request);
    const { name } = request.body;
    // The dot belongs to the test: loja.voz.exemplo.com.br passes, while lojavoz.exemplo.com.br
    // and the bare base domain don't.
    if (!name.endsWith(`.${dns.baseDomain}`)) {
      return { ok: false, name, message: `O nome não pertence a ${dns.baseDomain}.`, content: null };
    }
    // Read before the new value is stored, since the message depends on it: no former record means
    // created, the same content already right, and different content corrected.
    const former = dnsRecords.get(name);
    const content = dns.publicHost ?? "";
    dnsRecords.set(name, content);
    const found = former === content ? "O registro já estava certo." : "O registro foi corrigido.";
    return { ok: true, name, message: former ? found : "O registro foi criado.", content };
  });

  app.get<{ Querystring: CapacityProfile & { refresh?: string } }>("/platform/capacity", async (request) => {
    operator(request);
    // The refresh flag is no part of the profile, so it is taken out before the rest is merged and
    // returned.
    const { refresh: _refresh, ...profile } = request.query;
    return capacity(profile);
  });
  app.post("/platform/capacity/benchmark", async (request) => {
    operator(request);
    // A call during a running test answers at once, while the one that started it waits for the
    // 800 ms to pass.
    if (testing) return { running: true };
    testing = true;
    await new Promise((done) => setTimeout(done, 800));
    testing = false;
    benchmark = {
      ok: true,
      databaseMs: 214,
      diskWriteMBs: 388,
      diskReadMBs: 910,
      redisPingMs: 0.4,
      voiceSynthesisMs: 1240,
      at: new Date().toISOString(),
    };
    return { running: false };
  });

  app.get("/platform/capacity/docker", async (asked): Promise<DockerStorageReport> => {
    operator(asked);
    // The fixed 71% is held against the current alerts, critical first. With 70 and 85 it gives a
    // warning; lowering critical to 71 makes it critical.
    return {
      available: true,
      level: 71 >= alerts.critical ? "critical" : 71 >= alerts.warning ? "warning" : "ok",
      disk: { usedPct: 71 },
      generatedAt: new Date().toISOString(),
      stale: false,
      docker: [
        { type: "Images", total: "14", active: "6", size: "11.2GB", reclaimable: "4.8GB (42%)" },
        { type: "Containers", total: "8", active: "8", size: "310MB", reclaimable: "0B (0%)" },
        { type: "Local Volumes", total: "5", active: "5", size: "96GB", reclaimable: "0B (0%)" },
        { type: "Build Cache", total: "60", active: "0", size: "2.1GB", reclaimable: "2.1GB" },
      ],
      lastCleanup,
      request,
      alerts,
    };
  });
  app.post("/platform/capacity/docker/cleanup", async (asked) => {
    operator(asked);
    request = { status: "pending" };
    // The cleanup moves on by itself after the answer: pending at once, running after 1.5 seconds
    // and done after 3, when the new summary appears too. Neither timer keeps the process alive.
    setTimeout(() => {
      request = { status: "running" };
    }, 1500).unref();
    setTimeout(() => {
      request = { status: "done" };
      lastCleanup = { at: new Date().toISOString(), summary: "LIMPEZA: cache de build, 2,1 GB liberados" };
    }, 3000).unref();
    return {};
  });
  app.put<{ Body: DiskAlerts }>("/platform/capacity/disk-alerts", async (asked) => {
    operator(asked);
    // The body replaces the alerts as a whole and isn't merged, so both thresholds have to be
    // sent.
    alerts = asked.body;
    return alerts;
  });
};

export default platformCare;
