/*
 * Carries the requests for extensions, user links, call groups, queues and the return status of
 * calls. Reads unwrap the answer's body and pass the records through `identified`, and
 * `readExtensionsScreen` joins seven of them into one result. Extensions also go through
 * `withoutSecret` on the way in, so callers hold a boolean in place of the password. Writes return
 * the bare request, so whoever calls them has to read the data again to see the effect.
 */
import { listUserNames } from "../../administration/users/userService";
import { identified } from "../../core/data/records";
import { api, body, longWork, repeatable, traceless } from "../../core/http/api";
import type { TelephonyCall } from "../calls/telephonyCall";
import { listTelephonyConnections } from "../connection/telephonyConnectionService";
import type { CallGroup, PbxQueue } from "./callGroup";
import type { ExtensionForm, LinkForm } from "./extensionForms";
import type { TelephonyDiagnostic } from "./telephonyDiagnostic";
import type { TelephonyExtension, UserExtensionLink } from "./telephonyExtension";

const extensions = "/telephony/extensions";
const links = "/telephony/user-extensions";

/**
 * The server may answer null instead of an array; `identified` receives the answer as it came.
 */
const list = <T extends { id: number }>(address: string, signal?: AbortSignal): Promise<T[]> =>
  api
    .get<T[] | null>(address, { signal })
    .then(body)
    .then((records) => identified(records));

/**
 * The wire type leaves `sipSecret` unknown, so an extension can't pass as a `TelephonyExtension`
 * before `withoutSecret` has reduced it.
 */
export type ReceivedExtension = Omit<TelephonyExtension, "sipSecret"> & { sipSecret?: unknown };

/** Of a stored password only its being there matters, so nothing else of it is kept. */
export const withoutSecret = (extension: ReceivedExtension): TelephonyExtension => ({
  ...extension,
  sipSecret: Boolean(extension.sipSecret),
});

export const listExtensions = (signal?: AbortSignal): Promise<TelephonyExtension[]> =>
  list<ReceivedExtension>(extensions, signal).then((records) => records.map(withoutSecret));

export const listLinks = (signal?: AbortSignal) => list<UserExtensionLink>(links, signal);

/**
 * Asks for at most 50 calls. Here the records sit inside an envelope, which is why the shared
 * `list` doesn't fit.
 */
const latestCalls = (signal?: AbortSignal) =>
  api
    .get<{ records?: TelephonyCall[] } | null>("/telephony/calls", { params: { limit: 50 }, signal })
    .then(body)
    .then((answer) => identified(answer?.records));

/** Everything that the screens of extensions, groups, queues and returns show. */
export async function readExtensionsScreen(signal: AbortSignal) {
  // The reads run side by side, and one that rejects makes the whole screen's read reject. Names
  // are matched to results by position, so a new read must take the same place in both lists.
  const [connections, allExtensions, allLinks, users, calls, groups, queues] = await Promise.all([
    listTelephonyConnections(signal),
    listExtensions(signal),
    listLinks(signal),
    listUserNames(signal),
    latestCalls(signal),
    list<CallGroup>("/telephony/call-groups", signal),
    list<PbxQueue>("/telephony/pbx-queues", signal),
  ]);
  return { connections, extensions: allExtensions, links: allLinks, users, calls, groups, queues };
}

/**
 * Derived from the function, so a list added to its result appears in this type without a second
 * edit.
 */
export type ExtensionsScreenData = Awaited<ReturnType<typeof readExtensionsScreen>>;

export const saveExtension = (
  id: number | undefined,
  form: ExtensionForm,
  telephonyConnectionId: number | "",
) => {
  // An unselected user, "", is sent as null, which also lets an edit clear the link. The
  // connection id goes out unchanged, even when it is "".
  const sent = { ...form, linkedUserId: form.linkedUserId || null, telephonyConnectionId };
  // Without an id the extension is created; with one, its record is replaced by PUT.
  return id ? api.put(`${extensions}/${id}`, sent) : api.post(extensions, sent);
};

/**
 * Gives the number the server reports as `total`, or 0 when the answer is null or leaves it out.
 */
export const importExtensions = (connectionId: number | "") =>
  api
    .post<{ total?: number } | null>(`${extensions}/sync`, { connectionId }, { ...repeatable, ...longWork })
    .then(body)
    .then((answer) => answer?.total ?? 0);

/**
 * Shared by extensions and links, whose diagnostic addresses differ only in the part before
 * `/diagnostic`. The POST has no body, and the signal lets the caller abandon it.
 */
const diagnose = (address: string, signal: AbortSignal) =>
  api
    .post<TelephonyDiagnostic | null>(`${address}/diagnostic`, undefined, { ...traceless, signal })
    .then(body);

export const diagnoseExtension = (id: number, signal: AbortSignal) => diagnose(`${extensions}/${id}`, signal);
export const diagnoseLink = (id: number, signal: AbortSignal) => diagnose(`${links}/${id}`, signal);

export const regenerateSecret = (id: number) => api.post(`${extensions}/${id}/regenerate-secret`);

export const allowExternalCalls = (id: number, canDialExternal: boolean) =>
  api.patch(`${extensions}/${id}/dial-external`, { canDialExternal });

export const activateExtension = (id: number, active: boolean) =>
  api.patch(`${extensions}/${id}/active`, { active });

/** One that somebody is linked to goes only by force. */
export const removeExtension = (id: number, force = false) =>
  api.delete(`${extensions}/${id}`, force ? { params: { force } } : undefined);

export const saveLink = (id: number | undefined, form: LinkForm) =>
  id ? api.put(`${links}/${id}`, form) : api.post(links, form);

export const makeLinkPrimary = (id: number) => api.patch(`${links}/${id}/primary`);

export const activateLink = (id: number, active: boolean) => api.patch(`${links}/${id}/active`, { active });

export const removeLink = (id: number) => api.delete(`${links}/${id}`);

export const createCallGroup = (group: Omit<CallGroup, "id">) => api.post("/telephony/call-groups", group);

export const createPbxQueue = (queue: Omit<PbxQueue, "id">) => api.post("/telephony/pbx-queues", queue);

export const setReturnStatus = (callId: number, returnStatus: string) =>
  api.patch(`/telephony/calls/${callId}/return-status`, { returnStatus });
