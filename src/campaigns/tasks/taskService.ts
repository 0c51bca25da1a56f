import { identified, sameId } from "../../core/data/records";
import { api } from "../../core/http/api";
import type { Task } from "./task";

interface TaskFilters {
  searchParam: string;
  status: string;
  priority: string;
}

export const listTasks = async (filters: TaskFilters, signal: AbortSignal): Promise<Task[]> => {
  const { data } = await api.get<{ records?: Task[] }>("/tasks", {
    params: { ...filters, pageNumber: 1 },
    signal,
  });
  return identified(data?.records);
};

/** A task as it is now. Only the list tells, and only its first page; a task that has left that is taken as it is known. */
export const readTask = async (known: Task, signal: AbortSignal): Promise<Task> => {
  const found = await listTasks({ searchParam: known.title ?? "", status: "all", priority: "all" }, signal);
  return found.find(({ id }) => sameId(id, known.id)) ?? known;
};

export const saveTask = (task: Partial<Task>, id?: number) =>
  id ? api.put(`/tasks/${id}`, task) : api.post("/tasks", task);

export const removeTask = (id: number) => api.delete(`/tasks/${id}`);
