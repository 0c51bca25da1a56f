import { identified } from "../../core/data/records";
import { api, body } from "../../core/http/api";
import type { TelephonyCall, TelephonyDashboard } from "../calls/telephonyCall";
import { type ReceivedExtension, withoutSecret } from "../extensions/extensionService";
import type { TelephonyExtension } from "../extensions/telephonyExtension";
import { readTrunks, type TelephonyTrunk } from "../trunks/trunk";

interface Health {
  stats?: { activeChannels?: number; onlineExtensions?: number };
  services?: { name: string; status: string }[];
}

/** What could not be read is missing. */
export interface OverviewData {
  health?: Health;
  trunks?: TelephonyTrunk[];
  dashboard?: TelephonyDashboard;
  calls?: TelephonyCall[];
  extensions?: TelephonyExtension[];
  /** Something could not be read. */
  incomplete: boolean;
  updatedAt: Date;
}

/**
 * Asks five questions at once. An exchange may be slow or partly down: each answer has ten seconds, and the others
 * count without it.
 */
export async function readOverview(signal: AbortSignal): Promise<OverviewData> {
  let incomplete = false;
  const orNothing = <T>(asked: Promise<T | null>): Promise<T | undefined> =>
    asked.then(
      (answer) => answer ?? undefined,
      () => {
        incomplete = true;
        return undefined;
      },
    );
  const ask = <T>(address: string, params?: object) =>
    orNothing(api.get<T | null>(address, { params, signal, timeout: 10_000, __skipToast: true }).then(body));
  const [health, trunks, dashboard, calls, extensions] = await Promise.all([
    ask<Health>("/telephony/health"),
    orNothing(readTrunks()),
    ask<TelephonyDashboard>("/telephony/dashboard"),
    ask<{ records?: TelephonyCall[] }>("/telephony/calls", { limit: 8 }),
    ask<ReceivedExtension[]>("/telephony/extensions"),
  ]);
  return {
    health,
    // What belongs to a former exchange is no line of this one.
    trunks: trunks && identified(trunks).filter(({ liveStatus }) => liveStatus !== "legacy"),
    dashboard,
    calls: calls?.records && identified(calls.records),
    extensions: extensions && identified(extensions).map(withoutSecret),
    incomplete,
    updatedAt: new Date(),
  };
}

/** Whose number or name holds the text, as it was typed. */
export const matchingExtensions = (extensions: TelephonyExtension[], search: string) =>
  extensions.filter(({ extension, displayName }) =>
    `${extension} ${displayName ?? ""}`.toLowerCase().includes(search.toLowerCase()),
  );
