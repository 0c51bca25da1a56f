import { api } from "../http/api";
import { saveFile } from "../http/saveFile";

/** Fetches a file of the back end as the signed-in user and hands it to the browser. */
export async function downloadFile(
  path: string,
  name: string,
  params?: Record<string, unknown>,
): Promise<void> {
  const { data } = await api.get<Blob>(path, { params, responseType: "blob" });
  saveFile(data, name);
}
