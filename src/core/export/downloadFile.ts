import { api } from "../http/api";
import { AxiosError } from "../http/axios";
import { saveFile } from "../http/saveFile";

/** Fetches a file of the back end as the signed-in user and hands it to the browser. */
export async function downloadFile(
  path: string,
  name: string,
  params?: Record<string, unknown>,
): Promise<void> {
  const { data } = await api.get<Blob>(path, { params, responseType: "blob" });
  // A page in the place of a backup or an export comes from something else than the back end.
  if (data.type.startsWith("text/html")) throw new AxiosError("Network Error", "ERR_NETWORK");
  saveFile(data, name);
}
