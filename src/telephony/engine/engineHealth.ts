import { api } from "../../core/http/api";

export interface EngineComponent {
  name: string;
  /** "online", "warning", and whatever else for what is down. */
  status?: string | null;
  category?: string | null;
  details?: string | null;
}

/** What the telephony engine says of itself. */
export interface TelephonyHealth {
  engine?: { name?: string | null; internalHostname?: string | null; rtpPortRange?: string | null } | null;
  services?: EngineComponent[] | null;
  stats?: { activeChannels?: number; onlineExtensions?: number } | null;
}

export const readTelephonyHealth = (signal: AbortSignal) =>
  api.get<TelephonyHealth | null>("/telephony/health", { signal }).then(({ data }) => data ?? {});

/** Where the platform's engine is found; other deployments name theirs. */
export const engineHost = import.meta.env.TELEPHONY_ENGINE_HOST || "telephony-core";
export const engineWebSocket = import.meta.env.TELEPHONY_WEBSOCKET_URL || "wss://voz.exemplo.com.br/ws";

const looks = {
  online: { text: "🟢 Online", background: "#d1fae5", color: "#065f46" },
  warning: { text: "🟡 Atenção", background: "#fef3c7", color: "#92400e" },
  offline: { text: "🔴 Offline", background: "#fee2e2", color: "#991b1b" },
};

export const componentLook = (status: string | null | undefined) =>
  status === "online" || status === "warning" ? looks[status] : looks.offline;

/** The worst part speaks for the whole; without a reading nothing does. */
export function engineStatusText(services: EngineComponent[]): string {
  if (services.length === 0) return "Sem leitura do motor.";
  const found = services.map(({ status }) => componentLook(status));
  const worst = [looks.offline, looks.warning].find((look) => found.includes(look));
  return worst?.text ?? "🟢 100% Operacional";
}
