/*
 * Reads, saves and checks one set of DNS settings under a single platform address, and shapes the
 * answer for display. The loaded config becomes form values through `voipDnsValues`, those values
 * go back through `saveVoipDns`, and the check's outcome travels in the config's `lastCheck…`
 * fields, from which the badge is picked.
 */
import { api, body, longWork, repeatable, traceless } from "../../core/http/api";

/** Where the companies' telephones find the exchange. The provider's token never comes back. */
export interface VoipDnsConfig {
  baseDomain?: string | null;
  publicHost?: string | null;
  zoneId?: string | null;
  hasToken?: boolean;
  lastCheckStatus?: "ok" | "warning" | "error" | (string & {}) | null;
  lastCheckAt?: string | null;
  lastCheckMessage?: string | null;
}

export interface VoipDnsValues {
  baseDomain: string;
  publicHost: string;
  zoneId: string;
  /** An empty one keeps the stored token. */
  apiToken: string;
}

export interface VoipDnsRecordResult {
  ok: boolean;
  name: string;
  message: string;
  content?: string | null;
}

const address = "/platform/voip-dns";

/**
 * An answer without a body becomes an empty config, so callers can read its fields without a null
 * test.
 */
export const readVoipDns = (signal?: AbortSignal) =>
  api.get<VoipDnsConfig>(address, { signal }).then((answer) => body(answer) ?? {});

export const saveVoipDns = (values: VoipDnsValues) => api.put<VoipDnsConfig>(address, values).then(body);

export const checkVoipDns = () =>
  api.post<VoipDnsConfig>(`${address}/check`, undefined, { ...traceless, ...longWork }).then(body);

/** Looks after one subdomain: it is made, or pointed to the exchange again. */
export const checkRecord = (name: string) =>
  api.post<VoipDnsRecordResult>(`${address}/records`, { name }, repeatable).then(body);

export const voipDnsValues = (config: VoipDnsConfig): VoipDnsValues => ({
  baseDomain: config.baseDomain ?? "",
  publicHost: config.publicHost ?? "",
  zoneId: config.zoneId ?? "",
  apiToken: "",
});

/**
 * Partial, because the status may be any string: one that isn't listed, say "pending", finds
 * nothing here and `voipDnsCheckBadge` falls back to the neutral badge, as it does for null.
 */
const badges: Partial<Record<string, { text: string; tone: "success" | "warning" | "danger" }>> = {
  ok: { text: "Token válido", tone: "success" },
  warning: { text: "Atenção", tone: "warning" },
  error: { text: "Falhou", tone: "danger" },
};

export const voipDnsCheckBadge = ({ lastCheckStatus }: VoipDnsConfig) =>
  badges[lastCheckStatus ?? ""] ?? ({ text: "Sem verificação", tone: "neutral" } as const);
