import { pbxProviderFor } from "./pbxProviders";

export interface TelephonyConnectionSettings {
  /** The channel that reaches an agent; "{{extension}}" stands for the number. */
  agentChannelTemplate: string;
  extensionTech: string;
  callTimeoutMs: number;
  timeoutMs: number;
  /** The company's own SIP domain: the server that desk phones are given in place of an address. */
  sipDomain?: string;
  webRtcEnabled: boolean | string;
  webRtcWebSocketUrl: string;
  webRtcSipDomain: string;
  /** STUN and TURN addresses, separated by commas. */
  webRtcIceServers: string;
  webRtcAuthUsername: string;
  defaultTestExtension: string;
  outboundPrefix: string;
}

/** How the back end reaches the company's telephone exchange. */
export interface TelephonyConnection {
  id: number;
  name: string;
  provider?: string | null;
  host: string;
  port: number;
  /** The exchange's credentials stay with the back end: here they are always empty. */
  username: string;
  password: string;
  defaultContext: string;
  defaultOutboundPrefix: string;
  transport: string;
  /** Only false makes it inactive. */
  active?: boolean;
  isDefault?: boolean;
  status?: string;
  settings?: Partial<TelephonyConnectionSettings> | null;
}

/** The connection that new extensions, groups and queues belong to. Without an id there is none yet. */
type WorkingConnection = Omit<TelephonyConnection, "id" | "settings"> & {
  id?: number;
  settings: TelephonyConnectionSettings;
};

export function defaultConnectionSettings(key?: string | null): TelephonyConnectionSettings {
  const { channelTemplate, extensionTech } = pbxProviderFor(key);
  return {
    agentChannelTemplate: channelTemplate,
    extensionTech,
    callTimeoutMs: 30_000,
    timeoutMs: 5000,
    webRtcEnabled: false,
    webRtcWebSocketUrl: "",
    webRtcSipDomain: "",
    webRtcIceServers: "stun:stun.cloudflare.com:3478",
    webRtcAuthUsername: "{{extension}}",
    defaultTestExtension: "",
    outboundPrefix: "",
  };
}

export function defaultConnection(key = "velora_core"): WorkingConnection {
  const { provider, defaultName } = pbxProviderFor(key);
  return {
    name: defaultName,
    provider,
    host: "",
    port: 5038,
    username: "",
    password: "",
    defaultContext: "from-internal",
    defaultOutboundPrefix: "",
    transport: "tcp",
    active: true,
    isDefault: false,
    settings: defaultConnectionSettings(key),
  };
}

/** The default connection, active or not, with what its record leaves open. */
export function workingConnection(connections: TelephonyConnection[]): WorkingConnection {
  const record = connections.find(({ isDefault }) => isDefault) ?? connections[0];
  if (!record) return defaultConnection("freepbx");
  const key = record.provider || "issabel";
  return {
    ...defaultConnection(key),
    ...record,
    username: "",
    password: "",
    settings: { ...defaultConnectionSettings(key), ...record.settings },
  };
}

/** The connection over which telephones reach the exchange: the default one of those that are active. */
export function activeConnection(connections: TelephonyConnection[]): TelephonyConnection | undefined {
  const active = connections.filter((connection) => connection.active !== false);
  return active.find(({ isDefault }) => isDefault) ?? active[0];
}

/** What a desk phone is given as its server; empty while nobody has set it. */
export const sipDomainOf = (connections: TelephonyConnection[]): string =>
  activeConnection(connections)?.settings?.sipDomain?.trim() ?? "";
