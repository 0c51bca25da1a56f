import { type Day, localDay } from "../../core/format/days";
import type { RecordEvent } from "../../core/realtime/realtimeEvents";

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    task: RecordEvent<Task, "task", "taskId">;
  }
}

export type TaskStatus = "pending" | "in_progress" | "done" | "archived";
export type TaskPriority = "low" | "medium" | "high" | "urgent";

/** Something to do, for the whole staff to see. */
export interface Task {
  id: number;
  title?: string | null;
  description?: string | null;
  status?: string | null;
  priority?: string | null;
  /** A day, whether or not a time stands behind it. */
  dueDate?: string | null;
  assignedUserId?: number | null;
  assignedUser?: { name?: string | null } | null;
}

interface Choice<Value extends string> {
  value: Value;
  label: string;
  color: string;
}

export const taskStatuses: Choice<TaskStatus>[] = [
  { value: "pending", label: "Pendente", color: "#f59e0b" },
  { value: "in_progress", label: "Em andamento", color: "#0ea5e9" },
  { value: "done", label: "Concluida", color: "#22c55e" },
  { value: "archived", label: "Arquivada", color: "#64748b" },
];

export const taskPriorities: Choice<TaskPriority>[] = [
  { value: "low", label: "Baixa", color: "#64748b" },
  { value: "medium", label: "Media", color: "#0ea5e9" },
  { value: "high", label: "Alta", color: "#f59e0b" },
  { value: "urgent", label: "Urgente", color: "#ef4444" },
];

/** A value that we don't know shows as the first one. */
export const choiceOf = <Value extends string>(choices: Choice<Value>[], value: string | null | undefined) =>
  choices.find((choice) => choice.value === value) ?? choices[0]!;

/** The calendar day of a task, in whatever form and time zone it is stored. */
export function dueDay({ dueDate }: Pick<Task, "dueDate">): Day {
  const date = new Date(dueDate ?? "");
  return Number.isNaN(date.getTime()) ? "" : date.toISOString().slice(0, 10);
}

export function isOverdue(task: Task, today: Day = localDay()): boolean {
  const due = dueDay(task);
  return due !== "" && due < today && task.status !== "done" && task.status !== "archived";
}
