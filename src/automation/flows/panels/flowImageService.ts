/*
 * Lists, reads, uploads and prepares library images over HTTP, each call unwrapping its response
 * with body.
 */
import { api, body, formOf, longWork, repeatable } from "../../../core/http/api";
import type { FlowImage } from "./blockMedia";

interface ImagePage {
  items?: { id: number; name: string }[];
  hasMore?: boolean;
  limits?: { maxBytes?: number };
}

const images = "/files/images";

/**
 * An empty search is left out of the query, since spreading an empty string adds no parameter.
 */
export const listImages = (page: number, search: string, signal: AbortSignal) =>
  api.get<ImagePage>(images, { params: { page, ...(search && { search }) }, signal }).then(body);

export async function readImage(id: number, signal: AbortSignal): Promise<{ image: FlowImage; bytes: Blob }> {
  // Both requests run at once and share the signal, so one abort cancels both; if either fails,
  // the whole read rejects.
  const [image, bytes] = await Promise.all([
    api.get<FlowImage>(`${images}/${id}`, { signal }).then(body),
    api.get<Blob>(`${images}/${id}/content`, { responseType: "blob", signal }).then(body),
  ]);
  return { image, bytes };
}

export const uploadImage = (file: File) => api.post<FlowImage>(images, formOf({ image: file })).then(body);

/** Makes a file of the library one that a block can send. */
export const prepareImage = (id: number) =>
  api.post<FlowImage>(`${images}/${id}/prepare`, undefined, { ...repeatable, ...longWork }).then(body);
