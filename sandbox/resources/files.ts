/*
 * Finds stored files by path and serves them under /public, whole or in part. An upload is looked
 * up by its full path first; failing that, the file name alone is looked for among the sandbox's
 * own media. readStored is exported because other resources send such files under addresses of
 * their own.
 */
import { readFile } from "node:fs/promises";
import { basename, extname } from "node:path";
import type { Resource } from "../server";
import { type StoredFile, uploads } from "../world/files";

const types: Record<string, string> = {
  ".gif": "image/gif",
  ".jpg": "image/jpeg",
  ".png": "image/png",
  ".webp": "image/webp",
  ".ogg": "audio/ogg",
  ".mp3": "audio/mpeg",
  ".wav": "audio/wav",
  ".webm": "video/webm",
  ".mp4": "video/mp4",
  ".pdf": "application/pdf",
};

const media = new URL("../media/", import.meta.url);

/** An upload, or one of the sandbox's own files, which every company finds in every folder. */
export async function readStored(path: string): Promise<StoredFile | undefined> {
  const upload = uploads.get(path);
  const name = basename(path);
  const type = types[extname(name)];
  // An upload wins even if its extension isn't in the table. Without an upload, an unknown
  // extension ends the search here, before the disk is read.
  if (upload || !type) return upload;
  try {
    // Encoded so that a character such as # or ? stays part of the name instead of ending the path
    // of the URL.
    return { bytes: await readFile(new URL(encodeURIComponent(name), media)), type };
  } catch {
    return undefined;
  }
}

const files: Resource = (app) => {
  app.get<{ Params: { "*": string } }>("/public/*", async (request, reply) => {
    const file = await readStored(`/public/${request.params["*"]}`);
    if (!file) return reply.code(404).send({ error: "ERR_NOT_FOUND" });
    const size = file.bytes.length;
    reply.header("Content-Type", file.type).header("Accept-Ranges", "bytes");
    // Browsers need ranges to jump within sound and film.
    const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(request.headers.range ?? "") ?? [];
    // The whole file is sent when there is no range, when it has another form, such as
    // "bytes=-500", or when it starts past the end.
    if (from === undefined || Number(from) >= size) return reply.send(file.bytes);
    // The end of a range is inclusive. For 1000 bytes, "bytes=200-" ends at 999, and
    // "bytes=900-2000" is cut to 999 too. subarray leaves its end out, hence the + 1 below.
    const end = Math.min(to ? Number(to) : size - 1, size - 1);
    return reply
      .code(206)
      .header("Content-Range", `bytes ${from}-${end}/${size}`)
      .send(file.bytes.subarray(Number(from), end + 1));
  });
};

export default files;
