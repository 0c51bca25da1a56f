/*
 * Gives each company a task list that starts with three samples, and has `collection` serve it
 * under /tasks. A task stores just the id of its user; the person is looked up for each listing,
 * so a changed name shows there.
 */
import type { Task } from "../../src/campaigns/tasks/task";
import { collection } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

/**
 * Gives the UTC date alone, as YYYY-MM-DD: on the 10th, day(-1) is the 9th and day(3) the 13th.
 */
const day = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);

/**
 * A company with fewer than two users still gets all three tasks, with null where the user is
 * lacking.
 */
const tasksOf = companyState<Task[]>(({ users }) => {
  const tasks: Omit<Task, "id">[] = [
    {
      title: "Ligar para o condomínio Bela Vista",
      description: "Confirmar o horário da vistoria da fibra no bloco B.",
      status: "pending",
      priority: "high",
      dueDate: day(-1),
      assignedUserId: users[0]?.id ?? null,
    },
    {
      title: "Revisar respostas rápidas do financeiro",
      description: "",
      status: "in_progress",
      priority: "medium",
      dueDate: day(3),
      assignedUserId: users[1]?.id ?? null,
    },
    {
      title: "Atualizar a tabela de planos",
      description: "",
      status: "done",
      priority: "low",
      dueDate: null,
      assignedUserId: null,
    },
  ];
  return tasks.map((task) => ({ ...task, id: nextId("task") }));
});

const tasks: Resource = (app) =>
  collection<Task>(app, {
    path: "/tasks",
    name: "task",
    plural: "records",
    of: tasksOf,
    searched: ({ title, description }) => [title, description],
    // A filter that is absent or "all" lets every task through; when both are set, both must
    // match.
    filtered: (task, { status, priority }) =>
      (!status || status === "all" || task.status === status) &&
      (!priority || priority === "all" || task.priority === priority),
    listed: ({ assignedUserId }, { users }) => ({
      assignedUser: users.find(({ id }) => id === assignedUserId) ?? null,
    }),
    validate: ({ title }) => {
      // An absent title passes, so a change of status alone needn't repeat it. Null or blanks are
      // refused.
      if (title !== undefined && !title?.trim()) refuse(400, "Informe o titulo da tarefa.");
    },
  });

export default tasks;
