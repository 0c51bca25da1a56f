/*
 * Requests the platform's capacity figures and turns them into texts and colours. The request
 * functions share one base address and, where they read or run something, hand back the body of
 * the answer. The rest is pure: bytes become a short text, and a usage figure becomes a tone by
 * comparing it with a warning and a critical bound. Whether a value exactly at a bound already
 * counts differs between memory or load and disk.
 */
import { api, body, longWork, traceless } from "../../core/http/api";
import { isPlatformOwner } from "../../core/session/roles";
import type { User } from "../../core/session/user";

/** What one more customer is reckoned to need, as somebody typed it. */
export type CapacityProfile = Partial<Record<string, string | number>>;

/**
 * One resource that restricts the number of customers.
 */
interface CapacityLimit {
  key: string;
  label: string;
  /** How many more customers this resource allows; null without a limit. */
  extra: number | null;
  detail?: string | null;
}

/**
 * Check `ok` before reading further: a failed test carries just its error, and the measured times
 * and speeds exist only on the other branch.
 */
export type BenchmarkResult =
  | { ok: false; error: string }
  | {
      ok: true;
      databaseMs: number;
      diskWriteMBs: number;
      diskReadMBs: number;
      redisPingMs: number | null;
      voiceSynthesisMs: number | null;
      at: string;
    };

export interface CompanyUsage {
  id: number;
  name: string;
  active: boolean;
  connected: number;
  whatsapps: number;
  users: number;
  messages30d: number;
  tickets30d: number;
  mediaBytes: number;
  recordingBytes: number;
  exportBytes: number;
  dbBytesEstimated: number;
  totalBytes: number;
}

/**
 * The optional parts of `server` can be missing or null, so a reader has to cope with a server
 * that reports no disk, database or Redis figure.
 */
export interface CapacityReport {
  server: {
    memory: { usedPct: number; available: number; total: number; backendRss: number };
    load: { load1: number; load5: number; load15: number; cores: number };
    disk?: { usedPct: number; free: number; total: number } | null;
    database?: number | null;
    redis?: number | null;
    sharedHostNote?: string | null;
  };
  measured: { activeClients: number; connectedSessions: number };
  capacity: {
    profile: CapacityProfile;
    limits: CapacityLimit[];
    bottleneck?: string | null;
    additionalClients: number | null;
    totalClients: number | null;
  };
  benchmark?: BenchmarkResult | null;
  companies: CompanyUsage[];
}

export interface DiskAlerts {
  warning: number;
  critical: number;
}

export interface DockerStorageReport {
  available: boolean;
  message?: string | null;
  level?: string | null;
  disk?: { usedPct: number } | null;
  generatedAt?: string | null;
  /** The server's own script hasn't measured for a while. */
  stale?: boolean;
  docker?: { type: string; total: string; active: string; size: string; reclaimable: string }[];
  lastCleanup?: { at?: string | null; summary?: string | null } | null;
  request?: { status: string } | null;
  alerts?: DiskAlerts | null;
}

/**
 * Shared by the report and by the Docker, benchmark and bounds requests below, so changing it
 * moves them together.
 */
const address = "/platform/capacity";

/** With `refresh` the disks are measured anew, which takes its time. */
export const readCapacity = (profile: CapacityProfile, refresh: boolean, signal?: AbortSignal) =>
  api
    .get<CapacityReport>(address, {
      params: { ...profile, ...(refresh && { refresh: "1" }) },
      signal,
    })
    .then(body);

export const readDockerStorage = (signal?: AbortSignal) =>
  api.get<DockerStorageReport>(`${address}/docker`, { signal }).then(body);

export const runBenchmark = () =>
  api
    .post<{ running?: boolean }>(`${address}/benchmark`, undefined, { ...traceless, ...longWork })
    .then(body);
export const cleanDocker = () => api.post(`${address}/docker/cleanup`, undefined, longWork);
export const saveDiskAlerts = (alerts: DiskAlerts) => api.put(`${address}/disk-alerts`, alerts);

/**
 * In percent of the disk. The page uses them for as long as the Docker report has brought no
 * bounds, which includes the time it is still loading.
 */
export const standardAlerts: DiskAlerts = { warning: 70, critical: 85 };

/**
 * Each key serves three times: as the name in the profile, as the query parameter sent to the
 * server and as part of the input's id. Renaming one here therefore changes the request as well.
 */
export const capacityProfileFields = [
  { key: "whatsappPerClient", label: "Conexões WhatsApp por cliente" },
  { key: "usersPerClient", label: "Atendentes por cliente" },
  { key: "mediaMbPerDay", label: "Mídia por dia (MB)" },
  { key: "callMinutesPerDay", label: "Minutos de ligação gravada por dia" },
  { key: "retentionDays", label: "Guardar mídia/gravações (dias)" },
  { key: "peakConcurrentCalls", label: "Ligações simultâneas no pico" },
];

const units = ["B", "KB", "MB", "GB", "TB"];

/** "1.5 KB", "100 KB": a decimal only where it says something. */
export function formatCapacityBytes(value: number | string | null | undefined): string {
  // Only a missing value becomes a dash. A real 0 goes on and reads "0 B".
  if (value === null || value === undefined) return "—";
  // The database tells large numbers as texts.
  let size = Number(value);
  // Index into `units`, raised once per division by 1024.
  let unit = 0;
  // 1536 is divided once and gives 1.5 with unit 1, so "1.5 KB"; 102400 gives 100 and "100 KB".
  // The second condition stops at the last unit, so 2048 TB stays "2048 TB" instead of running
  // past the list.
  while (size >= 1024 && unit < units.length - 1) {
    size /= 1024;
    unit++;
  }
  // Whole bytes and numbers from 100 up get no decimal, everything else gets one: 1024 reads "1.0
  // KB".
  return `${size.toFixed(size >= 100 || unit === 0 ? 0 : 1)} ${units[unit]}`;
}

/** How much room a number of further customers leaves. */
export function headroomColor(extra: number | null | undefined): string {
  // No limit is no shortage, so it gets a neutral colour and must be caught before the
  // comparisons.
  if (extra === null || extra === undefined) return "var(--muted-text)";
  // The bounds belong to the better colour: 4 is danger, 5 and 19 are warning, 20 is success.
  if (extra < 5) return "var(--danger-text)";
  return extra < 20 ? "var(--warning-text)" : "var(--success-text)";
}

type MetricTone = "success" | "warning" | "danger" | "info";

/** `above` tells a value beyond a bound from one at it. */
const toneAt = (isBeyond: (bound: number) => boolean, warning: number, critical: number): MetricTone => {
  // The critical bound is asked first, because a value beyond it is normally beyond the warning
  // too and would otherwise stop at that.
  if (isBeyond(critical)) return "danger";
  return isBeyond(warning) ? "warning" : "success";
};

/**
 * Strictly above the bounds: 70 is still success, 71 warning, 85 still warning and 86 danger.
 */
export const memoryTone = (usedPct: number) => toneAt((bound) => usedPct > bound, 70, 85);
/**
 * The bounds grow with the cores. With 8 cores they are 4 and 6.4, so a load of 4 is success, 5 is
 * warning and 7 is danger.
 */
export const loadTone = (load: number, cores: number) =>
  toneAt((bound) => load > bound, 0.5 * cores, 0.8 * cores);
/**
 * Here reaching a bound is enough: with 70 and 85, a disk at 70 is warning and at 85 danger.
 * Without a figure the tone is neutral rather than success.
 */
export const diskTone = (usedPct: number | undefined, { warning, critical }: DiskAlerts): MetricTone =>
  usedPct === undefined ? "info" : toneAt((bound) => usedPct >= bound, warning, critical);

/**
 * Either condition suffices. A user without a permission list counts as lacking the permission.
 */
export const mayManageStorage = (user: User): boolean =>
  isPlatformOwner(user) || Boolean(user.permissions?.includes("platform.manage_updates"));
