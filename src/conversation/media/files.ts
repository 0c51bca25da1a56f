import { api, body } from "../../core/http/api";
import { saveFile } from "../../core/http/saveFile";

const rasterType = /^image\/(?:png|jpe?g|gif|webp|bmp|avif|hei[cf])$/i;
const playableType = /^(?:audio|video)\//i;

/**
 * Bytes as they may get an address in this page. Such an address belongs to the application: whoever opens it in
 * a tab of its own must see a picture or a film at most, never a page that a customer has written.
 */
export function shownBytes(bytes: Blob): Blob {
  const type = rasterType.test(bytes.type) || playableType.test(bytes.type) ? bytes.type : "image/jpeg";
  return type === bytes.type ? bytes : bytes.slice(0, bytes.size, type);
}

/** The bytes of a file that may be for signed-in people only. */
export const readMedia = (address: string, signal: AbortSignal) =>
  api.get<Blob>(address, { responseType: "blob", signal }).then(body);

/** Fetches a file without the session's token and hands it to the browser as a download. */
export async function saveMedia(address: string, name: string): Promise<void> {
  const answer = await fetch(address, { headers: { Accept: "*/*" } }).catch(() => undefined);
  if (!answer?.ok) throw new Error("Erro ao baixar arquivo");
  saveFile(await answer.blob(), name);
}
