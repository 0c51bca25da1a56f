/*
 * Gets the file of a ready reply from its stored path and wraps it in a `File` with a usable name
 * and type. One way fetches it plainly and names it by the time, for sending as it stands. The
 * other goes through the API client, falls back to a plain fetch, and keeps the stored name for a
 * preview.
 */
import { mediaUrl } from "../../core/http/addresses";
import { api, isBackendAddress } from "../../core/http/api";
import { asFailure } from "../../core/http/failure";
import { readStoredToken } from "../../core/http/storedToken";

/**
 * Used only when the answer names no type. Keys are lower case without a dot, as `extensionOf`
 * gives them.
 */
const types: Record<string, string> = {
  jpg: "image/jpeg",
  jpeg: "image/jpeg",
  png: "image/png",
  gif: "image/gif",
  webp: "image/webp",
  bmp: "image/bmp",
  svg: "image/svg+xml",
  mp4: "video/mp4",
  avi: "video/x-msvideo",
  mov: "video/quicktime",
  wmv: "video/x-ms-wmv",
  flv: "video/x-flv",
  mkv: "video/x-matroska",
  webm: "video/webm",
  pdf: "application/pdf",
  doc: "application/msword",
  docx: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
  xls: "application/vnd.ms-excel",
  xlsx: "application/vnd.openxmlformats-officedocument.spreadsheetml.sheet",
  ppt: "application/vnd.ms-powerpoint",
  pptx: "application/vnd.openxmlformats-officedocument.presentationml.presentation",
  zip: "application/zip",
  rar: "application/x-rar-compressed",
  txt: "text/plain",
  mp3: "audio/mpeg",
  ogg: "audio/ogg",
  wav: "audio/wav",
};

const extensionOf = (name: string) => /\.([^./]+)$/.exec(name)?.[1]?.toLowerCase() ?? "";

/** Some records were saved with the port written twice. */
const replyFileUrl = (mediaPath: string): string => mediaUrl(mediaPath.replace(/(:\d+):\d+/, "$1"));

/**
 * "files/a.pdf?v=2" gives "a.pdf"; a path ending in a slash gets a name made from the time.
 */
const nameOf = (mediaPath: string) =>
  (mediaPath.split("/").at(-1) || `media_${Date.now()}`).split("?")[0] || `media_${Date.now()}`;

async function fetchFile(mediaPath: string, headers?: HeadersInit): Promise<Blob> {
  const answer = await fetch(replyFileUrl(mediaPath), { credentials: "omit", ...(headers && { headers }) });
  // `fetch` resolves for a 404 too; without this the error page would become the file.
  if (!answer.ok) throw new Error(`HTTP error! status: ${answer.status}`);
  return answer.blob();
}

/** The file of a reply that is sent as it stands. */
export async function downloadReplyFile(mediaPath: string): Promise<File> {
  const bytes = await fetchFile(mediaPath);
  // "audio/mpeg" gives "mpeg". "image/svg+xml" gives "svg+xml", which fails the test below, so the
  // ending comes from the path.
  const subtype = bytes.type.split(/[/;]/)[1] ?? "";
  // Office documents have types that no telephone would know as a file's ending.
  const ending = /^\w+$/.test(subtype) ? subtype : extensionOf(nameOf(mediaPath)) || subtype;
  return new File([bytes], `${Date.now()}.${ending}`, { type: bytes.type });
}

async function loadBytes(mediaPath: string, signal: AbortSignal): Promise<Blob> {
  const address = replyFileUrl(mediaPath);
  try {
    return (await api.get<Blob>(address, { responseType: "blob", signal })).data;
  } catch (failure) {
    // A cancelled load ends here instead of starting a second download.
    signal.throwIfAborted();
    console.warn("Erro ao carregar com api.get, tentando fetch:", asFailure(failure).message);
    // The token goes along only to the back end's own address; other hosts get no such header.
    const token = isBackendAddress(address) ? readStoredToken() : "";
    return fetchFile(mediaPath, token ? { Authorization: `Bearer ${token}` } : undefined);
  }
}

/** The file of a reply that is looked at first, under its own name. */
export async function loadReplyFile(mediaPath: string, signal: AbortSignal): Promise<File> {
  try {
    const bytes = await loadBytes(mediaPath, signal);
    const name = nameOf(mediaPath);
    const type = bytes.type || types[extensionOf(name)] || "application/octet-stream";
    return new File([bytes], name, { type });
  } catch (failure) {
    // Cancelling isn't logged, but the caller still gets the rejection.
    if (!signal.aborted) {
      console.error("Erro ao carregar mídia:", asFailure(failure).message);
      console.error("URL tentada:", mediaPath);
    }
    throw failure;
  }
}
