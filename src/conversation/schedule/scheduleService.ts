/*
 * Reads, lists, saves and removes schedules through the shared HTTP client. Reads take an abort
 * signal, so a caller can drop an answer it no longer needs.
 */
import type { Page } from "../../core/data/pagedListState";
import { api, body, formOf } from "../../core/http/api";
import type { Schedule } from "./schedule";
import type { scheduleData } from "./scheduleForm";

export const findSchedule = (id: number, signal: AbortSignal) =>
  api.get<Schedule>(`/schedules/${id}`, { signal }).then(body);

/** Creates a schedule, or changes the one of this id. */
export function saveSchedule(
  id: number | undefined,
  data: ReturnType<typeof scheduleData>,
  file: File | null,
): Promise<unknown> {
  // Both parts go out on each save: a missing file as the text "null", and the schedule as one
  // JSON text.
  const form = formOf({ file: file ?? "null", scheduleData: JSON.stringify(data) });
  // Without an id, as for a new schedule, it posts instead of putting.
  return id ? api.put(`/schedules/${id}`, form) : api.post("/schedules", form);
}

export async function listSchedules(
  params: { searchParam: string; pageNumber: number },
  signal: AbortSignal,
): Promise<Page<Schedule>> {
  const answer = await api.get<{ schedules: Schedule[]; hasMore: boolean }>("/schedules/", {
    params,
    signal,
  });
  return { records: answer.data.schedules, hasMore: answer.data.hasMore };
}

export const removeSchedule = (id: number) => api.delete(`/schedules/${id}`);
