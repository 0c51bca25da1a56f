import { api, body, longWork, outward, repeatable, traceless } from "../../core/http/api";
import type { Whatsapp } from "./whatsapp";

/** How a connection's session stands: its state, the code to scan, and what went wrong. */
export type ConnectionSession = Partial<Pick<Whatsapp, "status" | "qrcode" | "lastError" | "statusReason">>;

export const readSession = (id: number, signal: AbortSignal): Promise<ConnectionSession> =>
  api.get<Whatsapp>(`/whatsapp/${id}`, { signal }).then(body);

const address = (id: number) => `/whatsappsession/${id}`;

/** Begins a new session, for which the telephone has to scan a new code. */
export const startPairing = (id: number) => api.put(address(id));

/** Tries to take up the session that there was. */
export const resumeSession = (id: number) => api.post(address(id), undefined, repeatable);

export const endSession = (id: number) => api.delete(address(id), outward);

/** A code that the telephone of this number takes instead of a scan. */
export const requestPairingCode = (id: number, phoneNumber: string) =>
  api
    .post<{ pairingCode: string; expiresIn?: number }>(
      `${address(id)}/pairing-code`,
      { phoneNumber },
      traceless,
    )
    .then(body);

/** Starts every session of the company anew. */
export const restartConnections = () => api.post("/whatsapp-restart/", undefined, longWork);
