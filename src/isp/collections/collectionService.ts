/*
 * Gathers the HTTP requests about collection titles, all of them below one base path. Placing a
 * call, to a customer or as a test, answers with a callId that placed turns into a VoiceCall; its
 * id is what readVoiceCall needs to ask for the state, and the recordingId found there is what
 * readRecording needs. Reads take an abort signal, so that a caller can drop a request it no
 * longer wants.
 */
import { asList } from "../../core/data/records";
import { api, body, repeatable, traceless } from "../../core/http/api";
import type { VoiceCall, VoiceCollectionConfig, VoiceConfigAnswer } from "./voiceCollection";

interface PlacedCall {
  callId: number;
  status: string;
}

interface CollectionFigures {
  buckets: { bucket: string; count: number; amount: number; contacted: number }[];
  /** By month, "YYYY-MM". */
  paid: { month: string; paid: number; paidAfterContact: number; amount: number }[];
}

const titles = "/operations/cobranca";
/**
 * An answer { callId: 12, status: "dialing" } becomes { id: 12, status: "dialing" }. Result,
 * digits and recording stay unset until the call is read by its id.
 */
const placed = ({ data: { callId, status } }: { data: PlacedCall }): VoiceCall => ({ id: callId, status });

export const readCollectionFigures = (signal: AbortSignal) =>
  api
    .get<Partial<CollectionFigures> | null>(`${titles}/analytics`, { signal })
    .then(({ data }): CollectionFigures => ({ buckets: asList(data?.buckets), paid: asList(data?.paid) }));

/** Asks the ERP for the contract's telephone numbers. */
export const refreshPhones = (id: number) =>
  api
    .post<{ phones?: string[]; fromErp?: boolean }>(`${titles}/${id}/phones/refresh`, undefined, repeatable)
    .then(body);

/** Makes a number the one that is called and written to. */
export const savePhone = (id: number, phone: string) =>
  api.put<{ phones?: string[] }>(`${titles}/${id}/phones`, { phone }).then(body);

export const callCustomer = (id: number, phone: string) =>
  api.post<PlacedCall>(`${titles}/${id}/voice-call`, { phone }).then(placed);

export const settleTitle = (id: number, status: "pago" | "cancelado") =>
  api.post(`${titles}/${id}/manual-status`, { status });

export const readVoiceConfig = (signal?: AbortSignal) =>
  api.get<VoiceConfigAnswer>(`${titles}/voice/config`, { signal }).then(body);

/**
 * Sends the whole configuration, with null in the fields that have no choice.
 */
export const saveVoiceConfig = (config: VoiceCollectionConfig) => api.put(`${titles}/voice/config`, config);

/** Calls only this number, with the data of a title, or of the oldest open one. */
export const placeTestCall = (number: string, titleId?: number) =>
  api
    .post<PlacedCall>(`${titles}/voice/test-call`, { number, ...(titleId && { titleId }) }, traceless)
    .then(placed);

export const readVoiceCall = (id: number, signal: AbortSignal) =>
  api.get<VoiceCall>(`${titles}/voice/calls/${id}`, { signal }).then(body);

/**
 * The id may be a text, so it is encoded to remain one segment of the path: "a/b" becomes "a%2Fb".
 * The response type makes the answer a Blob, as an object URL needs, and not decoded text.
 */
export const readRecording = (id: number | string, signal: AbortSignal) =>
  api
    .get<Blob>(`${titles}/voice/recordings/${encodeURIComponent(id)}`, { responseType: "blob", signal })
    .then(body);
