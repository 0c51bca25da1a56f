import { identified } from "../../core/data/records";
import { withoutBlanks } from "../../core/data/withoutBlanks";
import { api, body } from "../../core/http/api";
import { shareReading } from "../../core/http/shareReading";

/** A SIP account at a carrier, over which calls leave and arrive. */
export interface TelephonyTrunk {
  id: number;
  name: string;
  host?: string | null;
  port?: number | null;
  username?: string | null;
  /** For carriers that want another name than the account's. */
  authUsername?: string | null;
  callerIdNumber?: string | null;
  maxChannels?: number | null;
  codecs?: string | null;
  /** Only false makes it inactive. */
  active?: boolean;
  /** What the engine says of it; "legacy" belongs to a former exchange. */
  liveStatus?: string | null;
  registrationState?: string | null;
  /** The server that telephones are given. */
  sipDomain?: string | null;
}

/** Whether the engine has taken over what was saved. */
export interface TrunkProvisioning {
  applied?: boolean;
  message?: string | null;
}

export interface TrunkForm {
  name: string;
  host: string;
  port: number | string;
  username: string;
  authUsername: string;
  /** Only ever written; empty keeps the stored one. */
  password: string;
  callerIdNumber: string;
  maxChannels: number | string;
  codecs: string;
  active: boolean;
}

const standardCodecs = "alaw,ulaw";

export const emptyTrunkForm: TrunkForm = {
  name: "",
  host: "",
  port: 5060,
  username: "",
  authUsername: "",
  password: "",
  callerIdNumber: "",
  maxChannels: 2,
  codecs: standardCodecs,
  active: true,
};

export const trunkToForm = (trunk: TelephonyTrunk): TrunkForm => ({
  name: trunk.name ?? "",
  host: trunk.host ?? "",
  port: trunk.port || 5060,
  username: trunk.username ?? "",
  authUsername: trunk.authUsername ?? "",
  password: "",
  callerIdNumber: trunk.callerIdNumber ?? "",
  maxChannels: trunk.maxChannels || 1,
  codecs: trunk.codecs || standardCodecs,
  active: trunk.active !== false,
});

export const findTrunks = (trunks: TelephonyTrunk[], search: string): TelephonyTrunk[] =>
  trunks.filter(({ name, host, username }) =>
    [name, host, username].join(" ").toLowerCase().includes(search.trim().toLowerCase()),
  );

const path = "/telephony/trunks";

/** All lines, as quietly as a page needs it that asks to learn who administers the telephony, or can do without. */
export const readTrunks = (): Promise<TelephonyTrunk[] | null> => {
  const quietly = { timeout: 10_000, __skipToast: true };
  return shareReading(path, () => api.get<TelephonyTrunk[] | null>(path, quietly).then(body));
};

/** The lines of this exchange; those of a former one are no longer the company's to change. */
export const listTrunks = async (signal?: AbortSignal): Promise<TelephonyTrunk[]> => {
  const trunks = await api.get<TelephonyTrunk[] | null>(path, { signal }).then(body);
  return identified(trunks).filter(({ liveStatus }) => liveStatus !== "legacy");
};

export function saveTrunk(form: TrunkForm, id: number | undefined) {
  const sent = { ...withoutBlanks(form), port: Number(form.port), maxChannels: Number(form.maxChannels) };
  const request = id ? api.put : api.post;
  return request<{ id?: number; provisioning?: TrunkProvisioning } | null>(
    id ? `${path}/${id}` : path,
    sent,
  ).then(body);
}

export const removeTrunk = (id: number) => api.delete(`${path}/${id}`);
