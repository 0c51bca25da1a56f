import { identified } from "../../core/data/records";
import { api } from "../../core/http/api";
import type { Task } from "./task";

export interface TaskFilters {
  searchParam: string;
  status: string;
  priority: string;
}

export const listTasks = async (filters: TaskFilters, signal: AbortSignal): Promise<Task[]> => {
  const { data } = await api.get<{ records?: Task[] }>("/tasks", {
    params: { ...filters, pageNumber: 1 },
    signal,
  });
  return identified(data?.records ?? []);
};

export const saveTask = (task: Partial<Task>, id?: number) =>
  id ? api.put(`/tasks/${id}`, task) : api.post("/tasks", task);

export const removeTask = (id: number) => api.delete(`/tasks/${id}`);
