/*
 * Holds the shape of outgoing routes, their texts for the table and the requests that change them.
 * In the form 0 and empty text mean "not chosen"; createOutboundRoute turns them into what is
 * sent.
 */
import { identified, sameId } from "../../core/data/records";
import { withoutBlanks } from "../../core/data/withoutBlanks";
import { api } from "../../core/http/api";
import type { TelephonyTrunk } from "../trunks/trunk";

/** By which line a dialled number leaves. */
export interface OutboundRoute {
  id: number;
  name: string;
  /** In the exchange's own notation, such as "_[1-9][1-9]9XXXXXXXX". */
  dialPattern: string;
  prependDigits?: string | null;
  stripDigits?: number | null;
  primaryTrunkId?: number | null;
  backupTrunkId?: number | null;
  active?: boolean;
}

/**
 * The number of digits starts as 0 but comes back from the text field as text, hence the wider
 * type. The page and the panel compare with this very object, so a reset must use it and not a
 * copy.
 */
export const outboundRouteDefaults = {
  name: "",
  dialPattern: "",
  prependDigits: "",
  stripDigits: 0 as number | string,
  primaryTrunkId: 0,
  backupTrunkId: 0,
};
export type OutboundRouteForm = typeof outboundRouteDefaults;

/** What becomes of a number on its way out. */
export const adjustmentText = ({ stripDigits, prependDigits }: OutboundRoute): string =>
  [stripDigits ? `-${stripDigits}` : "", prependDigits ? `+${prependDigits}` : ""]
    .filter(Boolean)
    .join(" ") || "-";

/**
 * An id that is not among the lines stays visible: 7 becomes "#7 (legado)".
 */
export function trunkName(trunks: TelephonyTrunk[], id: number | null | undefined): string {
  if (!id) return "-";
  return trunks.find((trunk) => sameId(trunk.id, id))?.name ?? `#${id} (legado)`;
}

const path = "/telephony/outbound-routes";

export const listOutboundRoutes = (signal: AbortSignal) =>
  api.get<OutboundRoute[] | null>(path, { signal }).then(({ data }) => identified(data));

/**
 * "2" is sent as 2, and an emptied field as 0. No backup line goes out as null instead of 0.
 */
export const createOutboundRoute = ({ stripDigits, backupTrunkId, ...form }: OutboundRouteForm) =>
  api.post(path, {
    ...withoutBlanks(form),
    stripDigits: Number(stripDigits) || 0,
    backupTrunkId: backupTrunkId || null,
  });

/**
 * Sends the opposite of the present state; a missing active counts as on, so it is switched off.
 */
export const switchOutboundRoute = ({ id, active }: OutboundRoute) =>
  api.put(`${path}/${id}`, { active: active === false });

export const removeOutboundRoute = (id: number) => api.delete(`${path}/${id}`);
