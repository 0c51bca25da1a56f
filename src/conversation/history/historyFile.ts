import { api, body } from "../../core/http/api";
import { toastError } from "../../core/http/toastError";

/** The bytes of a file or recording of a past attendance. A failure is told to the user before it is passed on. */
export async function loadHistoryFile(path: string, signal?: AbortSignal): Promise<Blob> {
  try {
    return await api.get<Blob>(path, { responseType: "blob", ...(signal && { signal }) }).then(body);
  } catch (failure) {
    if (!signal?.aborted) toastError(failure);
    throw failure;
  }
}
