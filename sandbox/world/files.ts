import type { Company } from "./company";

export interface StoredFile {
  bytes: Buffer;
  type: string;
}

/** What people have uploaded, by its address. */
export const uploads = new Map<string, StoredFile>();

let last = 0;

/** Keeps an upload and gives the address under which it is served. */
export function storeFile(company: Pick<Company, "id">, name: string, file: StoredFile, folder = ""): string {
  last = Math.max(Date.now(), last + 1);
  const safe = name.replace(/[^\p{L}\p{N}._-]+/gu, "-");
  const path = `/public/company${company.id}/${folder}${last}_${safe}`;
  uploads.set(path, file);
  return path;
}
