/*
 * Reads, stores and deletes file lists at the back end, and uploads the files for their entries.
 * An upload needs the ids of saved entries, so saveFileList first creates or updates the list and
 * then hands uploadListedFiles the ids from the answer.
 */
import { api, body, repeatable } from "../../core/http/api";
import type { FilesList } from "./filesList";

const address = (id: number) => `/files/${id}`;

export const pageOfFileLists = (params: { searchParam: string; pageNumber: number }, signal: AbortSignal) =>
  api
    .get<{ files: FilesList[]; hasMore: boolean }>("/files/", { params, signal })
    .then(({ data: { files, hasMore } }) => ({ records: files, hasMore }));

/** The company's lists, for choosing one. */
export const listFileLists = (companyId: number | null | undefined, signal: AbortSignal) =>
  api
    .get<{ files: FilesList[] }>("/files/", { params: { companyId }, signal })
    .then(({ data }) => data.files);

export const readFileList = (id: number, signal: AbortSignal) =>
  api.get<FilesList>(address(id), { signal }).then(body);

/**
 * An update names the list in its address, and a new one has no id yet.
 */
type Sent = Omit<FilesList, "id">;

export const createFileList = (list: Sent) => api.post<FilesList>("/files", list).then(body);

export const updateFileList = (id: number, list: Sent) => api.put<FilesList>(address(id), list).then(body);

export const removeFileList = (id: number) => api.delete(address(id));

export interface ListedFile {
  /** The saved entry that it belongs to. */
  id: number;
  name: string;
  file: File;
}

/**
 * An empty array still sends a request, with the list's own fields and no file.
 */
export function uploadListedFiles(listId: number, files: ListedFile[]) {
  const form = new FormData();
  form.append("fileId", String(listId));
  form.append("typeArch", "fileList");
  // The four fields repeat for each file and belong together by position only. Leaving one out for
  // a single file would shift the ones after it.
  for (const { id, name, file } of files) {
    form.append("files", file);
    form.append("mediaType", file.type);
    form.append("name", name);
    form.append("id", String(id));
  }
  // Each file takes the place of its entry's former one.
  return api.post(`/files/uploadList/${listId}`, form, repeatable);
}
