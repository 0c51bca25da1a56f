import { api, body } from "../../core/http/api";

/** The signed-in agent's extension, and how their browser becomes its telephone. Nothing of it is ever stored. */
export interface SoftphoneConfig {
  connection?: { id?: number | string } | null;
  /** Missing while no extension is linked to the user. */
  extension?: string | null;
  displayName?: string | null;
  enabled?: boolean;
  /** This browser may be the extension's telephone. */
  canRegister?: boolean;
  status?: string | null;
  extensionStatus?: string | null;
  /** Why it can't be used. */
  message?: string | null;
  sipUri?: string;
  webSocketUrl?: string;
  authorizationUsername?: string;
  /** Stands for the password, which then isn't needed. */
  authorizationHa1?: string;
  sipPassword?: string;
  /** Where dialled numbers live. */
  sipDomain?: string;
  iceServers?: RTCIceServer[] | null;
  /** "ami_callback" and "callback": the exchange makes the call and rings this telephone. */
  dialMode?: string | null;
  permissions?: { dial?: boolean; transfer?: boolean } | null;
  canDialExternal?: boolean;
  /** What the administrator still has to set up. */
  missingRequirements?: string[] | null;
  webRtc?: {
    enabled?: boolean;
    hasWebSocketUrl?: boolean;
    hasSipDomain?: boolean;
    sipDomain?: string | null;
  } | null;
  hasSipSecret?: boolean;
}

export const unreadConfig: SoftphoneConfig = {
  enabled: false,
  status: "error",
  message: "Nao foi possivel carregar a telefonia.",
};

export const isUsable = (config: SoftphoneConfig | null): boolean =>
  Boolean(config?.canRegister || config?.enabled);

/** What makes a new telephone of it when it changes. */
export const configurationIdentity = (config: SoftphoneConfig): string =>
  JSON.stringify([
    config.connection?.id,
    config.extension,
    config.canRegister,
    config.enabled,
    config.sipUri,
    config.webSocketUrl,
    config.authorizationUsername,
    config.authorizationHa1,
    config.sipPassword,
  ]);

export const isCallbackDialMode = (mode: string | null | undefined): boolean =>
  ["ami_callback", "callback"].includes((mode ?? "").toLowerCase());

/** What can be dialled: digits, "*", "#" and "+". */
export const sanitizeDialString = (text: string): string => text.replace(/[^\d*#+]/g, "");

const local = ["localhost", "127.0.0.1"];

/** Browsers give the microphone only to pages that nobody could have changed on the way. */
export const isSecure = (): boolean => window.isSecureContext || local.includes(window.location.hostname);

export type SoftphoneStatus =
  | "desconectado"
  | "registrando"
  | "registrado"
  | "reconectando"
  | "erro"
  | "chamada"
  | "recebendo"
  | "completando chamada"
  | "em chamada"
  | "originando"
  | "originando via PABX";

/** It tries to get through to the exchange, or waits for the next attempt. */
export const isConnecting = (status: SoftphoneStatus): boolean =>
  status === "registrando" || status === "reconectando";

export function softphoneStatusTitle(
  config: SoftphoneConfig | null,
  { registered, status }: { registered: boolean; status: SoftphoneStatus },
): string {
  if (!config) return "Carregando telefonia...";
  if (!config.extension) return "Nenhum ramal vinculado";
  const state = () => {
    if (registered) return "Online";
    if (isConnecting(status)) return "Conectando...";
    if (status === "erro") return "Erro de registro";
    return isUsable(config) ? "Offline" : "Indisponivel";
  };
  return `Ramal ${config.extension} — ${state()}`;
}

type StatusTone = "ok" | "warning" | "error";
export function statusTone(config: SoftphoneConfig | null): StatusTone {
  if (config?.enabled) return "ok";
  return config?.status === "missing_extension" ? "warning" : "error";
}

export const readSoftphoneConfig = (signal?: AbortSignal) =>
  api.get<SoftphoneConfig>("/telephony/softphone/config", { signal }).then(body);

type SoftphoneEvent = "registered" | "register_failed" | "unregistered" | "transfer" | "transfer_failed";

/** For the back end's records; the telephone never waits for it. */
export function reportSoftphoneEvent(
  event: SoftphoneEvent,
  details: { reason?: string; target?: string } = {},
): void {
  api
    .post("/telephony/softphone/events", { event, ...details }, { __skipToast: true })
    .catch(() => undefined);
}

/** Has the exchange make a call and ring this telephone. */
export const originateCall = (phone: string) =>
  api.post<{ message?: string }>("/telephony/softphone/originate", { phone }).then(body);
