import { api, body } from "../../core/http/api";

/** The bytes of a file or recording of a past attendance. */
export const loadHistoryFile = (path: string, signal?: AbortSignal): Promise<Blob> =>
  api.get<Blob>(path, { responseType: "blob", signal }).then(body);
