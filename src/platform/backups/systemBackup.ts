/*
 * Holds the requests behind the backups page: list, start, download and delete, each addressed by
 * the archive's id where one is needed.
 */
import { identified } from "../../core/data/records";
import { downloadFile } from "../../core/export/downloadFile";
import { api, body, longWork } from "../../core/http/api";

/** One archive of the whole system. */
export interface SystemBackup {
  id: number;
  name?: string | null;
  size?: number | string | null;
  createdAt?: string | null;
}

export async function listBackups(searchParam: string, signal: AbortSignal) {
  // Only the first page is ever asked for, while the count is taken from the server as it stands.
  const params = { searchParam, pageNumber: 1 };
  const answer = await api
    .get<{ backups?: SystemBackup[]; count?: number }>("/backups", { params, signal })
    .then(body);
  return { backups: identified(answer?.backups), count: answer?.count ?? 0 };
}

export const startBackup = () => api.post("/backups", undefined, longWork);
/**
 * An archive with id 7 and no name is saved as "7.zip".
 */
export const downloadBackup = ({ id, name }: SystemBackup) =>
  downloadFile(`/backups/${id}/download`, name || `${id}.zip`);
export const removeBackup = (id: number) => api.delete(`/backups/${id}`);
