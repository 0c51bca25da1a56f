import { api, shownBody } from "../../core/http/api";

type HealthLevel = "ok" | "warning" | "critical";

interface QueueReading {
  label: string;
  waiting?: number;
  active?: number;
  delayed?: number;
  failed?: number;
  /** The queue could not be read. */
  error?: unknown;
}

interface ServerReading {
  id: number;
  name: string;
  type: string;
  channel?: string | null;
  version?: string | null;
  online?: string | null;
  lastSyncAt?: string | null;
}

/** What the back end looked at, and what it thinks of it. */
export interface PlatformHealthReport {
  status: HealthLevel;
  checkedAt: string;
  alerts?: { key: string; level: HealthLevel; message: string }[];
  checks?: { key: string; label: string; level: HealthLevel; detail?: string | null; value?: unknown }[];
}

export const readHealth = (signal: AbortSignal) =>
  api.get<PlatformHealthReport>("/platform/health", { signal }).then(shownBody);

/** Some checks bring a list of what they looked at. */
const listOf = <T>({ checks }: PlatformHealthReport, key: string): T[] | undefined => {
  const value = checks?.find((check) => check.key === key)?.value;
  return Array.isArray(value) ? (value as T[]) : undefined;
};

export const queuesOf = (report: PlatformHealthReport) => listOf<QueueReading>(report, "queues");
export const serversOf = (report: PlatformHealthReport) => listOf<ServerReading>(report, "servers");

const levels: Record<HealthLevel, { label: string; color: string }> = {
  ok: { label: "Normal", color: "var(--success)" },
  warning: { label: "Atenção", color: "var(--warning)" },
  critical: { label: "Crítico", color: "var(--danger)" },
};

/** How a level is called, and the colour of its lines and words. */
export const healthLevel = (level: string) =>
  levels[level as HealthLevel] ?? { label: level, color: "var(--muted)" };
