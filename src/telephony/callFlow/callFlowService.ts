/*
 * Carries the requests about a company's call flow between the screens and the back end. A kind
 * picks its address from callFlowEndpoints, and listing, saving and removing records of that kind
 * share it. Reading for a screen gathers the kind's own records together with the records that a
 * form can refer to. Saving, publishing and simulating each send one request and hand back a
 * promise; no result is kept here between calls.
 */
import { identified } from "../../core/data/records";
import { withoutBlanks } from "../../core/data/withoutBlanks";
import { api, body, formOf, longWork, traceless } from "../../core/http/api";
import type { TelephonyTrunk } from "../trunks/trunk";
import {
  type CallDestination,
  type CallFlowForm,
  type CallFlowKind,
  type CallFlowRecord,
  type ConfigPublication,
  callFlowAddress,
  callFlowEndpoints,
  type Destination,
  type TelephonyAudio,
} from "./callFlow";

/** What the records refer to, for the choices of a form. */
export interface CallFlowLookups {
  audios: TelephonyAudio[];
  schedules: CallFlowRecord[];
  music: CallFlowRecord[];
  trunks: TelephonyTrunk[];
  destinations: CallDestination[];
}

interface CallFlowData extends CallFlowLookups {
  records: CallFlowRecord[];
  /** The newest first. */
  publications: ConfigPublication[];
}

/**
 * An answer of null becomes an empty list, so callers can go through it without a check. A failed
 * request still rejects: an empty list doesn't stand for an error.
 */
const read = <T>(address: string, signal?: AbortSignal) =>
  api.get<T[] | null>(address, { signal }).then(({ data }) => data ?? []);

export const listCallFlow = (kind: CallFlowKind, signal?: AbortSignal): Promise<CallFlowRecord[]> =>
  read<CallFlowRecord>(callFlowEndpoints[kind], signal).then(identified);

export async function readCallFlow(kind: CallFlowKind, signal: AbortSignal): Promise<CallFlowData> {
  // Binds the signal once, so that aborting it cancels these requests together. The destinations
  // go through read alone and skip identified.
  const records = <T extends { id: number }>(address: string) => read<T>(address, signal).then(identified);
  // The requests run side by side, and the names on the left must keep the order of the calls. If
  // one fails, the whole reading rejects, so a screen never gets half of its lookups. For the kind
  // "audios" the same address is asked twice: once for the records, once for the choices.
  const [own, audios, schedules, music, trunks, destinations, publications] = await Promise.all([
    listCallFlow(kind, signal),
    records<TelephonyAudio>(callFlowEndpoints.audios),
    records<CallFlowRecord>(callFlowEndpoints.schedules),
    records<CallFlowRecord>(callFlowEndpoints.music),
    records<TelephonyTrunk>("/telephony/trunks"),
    read<CallDestination>(callFlowAddress("destinations"), signal),
    records<ConfigPublication>(callFlowAddress("publications")),
  ]);
  return { records: own, audios, schedules, music, trunks, destinations, publications };
}

/**
 * Chooses between three requests. A form with id 7 is put to the kind's address plus "/7"; a new
 * audio with a file goes to the upload address; whatever else is new is posted as it is.
 */
export function saveCallFlow(kind: CallFlowKind, typed: CallFlowForm, file: File | null) {
  const address = callFlowEndpoints[kind];
  const form = withoutBlanks(typed);
  if (form.id) return api.put(`${address}/${form.id}`, form);
  if (kind !== "audios" || !file) return api.post(address, form);
  const { name, description, category, active } = form;
  // Form data carries text, so the boolean is turned into "true" or "false" first.
  const upload = formOf({ file, name, description, category, active: String(active) });
  return api.post(callFlowAddress("audios/upload"), upload);
}

export const removeCallFlow = (kind: CallFlowKind, id: number) =>
  api.delete(`${callFlowEndpoints[kind]}/${id}`);

/**
 * Without the blob response type the sound's bytes would be read as text and spoiled.
 */
export const readAudio = (id: number | string, signal: AbortSignal) =>
  api.get<Blob>(callFlowAddress(`audios/${id}/preview`), { responseType: "blob", signal }).then(body);

/**
 * The headers come after the spread, so they replace any that longWork might hold.
 */
export const publishCallFlow = (content: { restoreId?: number }, headers: Record<string, string>) =>
  api.post<ConfigPublication>(callFlowAddress("publications"), content, { ...longWork, headers }).then(body);

/** Where a route would lead a call at some moment. */
export interface RouteSimulation {
  routeId: number;
  warning?: string | null;
  decision?: {
    open?: boolean;
    timezone?: string;
    date?: string;
    time?: string;
    /** The rule that decided. */
    source?: string;
  } | null;
  destination?: Destination | null;
}

export const simulateRoute = (routeId: number, instant: string, signal: AbortSignal) => {
  // An empty instant leaves the field out instead of sending "": routeId 4 without an instant
  // sends just { routeId: 4 }.
  const wanted = { routeId, ...(instant && { instant }) };
  return api.post<RouteSimulation>(callFlowAddress("simulate"), wanted, { ...traceless, signal }).then(body);
};

export interface CallTimelineEvent {
  id: number | string;
  createdAt?: string | null;
  status?: string | null;
  linkedId?: string | null;
  uniqueId?: string | null;
  payload?: { RouteId?: string | number | null; Digit?: string | null } | null;
}

/**
 * An empty callId sends no parameter at all, which asks for the timeline without naming a call.
 */
export const readCallTimeline = (callId: string, signal: AbortSignal) =>
  api
    .get<CallTimelineEvent[] | null>(callFlowAddress("call-timeline"), {
      params: callId ? { callId } : {},
      signal,
    })
    .then(({ data }) => data ?? []);
