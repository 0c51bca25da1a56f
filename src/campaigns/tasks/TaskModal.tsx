/*
 * Creates a task or edits a given one in a dialog form. With a task, its id and a loader that
 * looks it up again through readTask go to the dialog; without one the form starts from defaults,
 * pending and of medium priority. The form holds plain strings and a nullable user id, and the
 * save step turns these into what the service takes before it calls saveTask.
 */
import { Controller } from "react-hook-form";
import { z } from "zod";
import { UserSelect } from "../../administration/users/UserSelect";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { dueDay, type Task, taskPriorities, taskStatuses } from "./task";
import { readTask, saveTask } from "./taskService";

interface Props {
  open: boolean;
  /** None for a new one. */
  task?: Task | null;
  onClose: () => void;
  /** For the list that shows it. */
  onSaved: SavedHandler<Task>;
}

/**
 * Only the title is held to a rule: it is tested trimmed, so a title of three spaces is refused,
 * but the text stays as typed until it is saved. An empty dueDate passes and stands for no date.
 */
const schema = z.object({
  title: z.string().refine((text) => text.trim() !== "", "Informe o titulo da tarefa."),
  description: z.string(),
  status: z.string(),
  priority: z.string(),
  dueDate: z.string(),
  assignedUserId: z.number().nullable(),
});
type Values = z.infer<typeof schema>;

export function TaskModal({ open, task, onClose, onSaved }: Props) {
  // The present assignee is handed to the user field apart from the chosen value. If the name is
  // missing, id 7 shows as "Usuário 7".
  return (
    <RecordDialog<Task, number, Values>
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={task ? "Editar tarefa" : "Nova tarefa"}
      recordId={task?.id}
      load={(_id, signal) => readTask(task!, signal)}
      schema={schema}
      values={(record) => ({
        title: record?.title ?? "",
        description: record?.description ?? "",
        status: record?.status ?? "pending",
        priority: record?.priority ?? "medium",
        dueDate: record ? dueDay(record) : "",
        assignedUserId: record?.assignedUserId ?? null,
      })}
      save={async ({ title, description, dueDate, ...values }, record) => {
        // A title of " Ligar " goes out as "Ligar", and a date left empty goes out as null.
        // Status, priority and assignedUserId pass through unchanged.
        const sent = {
          ...values,
          title: title.trim(),
          description: description.trim(),
          dueDate: dueDate || null,
        };
        // Without a record the id is undefined and saveTask posts a new task; with one it puts to
        // that id.
        await saveTask(sent, record?.id);
      }}
      savedText={task ? "Tarefa atualizada." : "Tarefa criada."}
    >
      {({ control, record: { assignedUserId, assignedUser } = {} as Partial<Task> }) => (
        <>
          <FormText control={control} name="title" label="Titulo" />
          <FormText control={control} name="description" label="Descricao" multiline rows={3} />
          <FieldRow>
            <FormSelect control={control} name="status" label="Status" options={taskStatuses} />
            <FormSelect control={control} name="priority" label="Prioridade" options={taskPriorities} />
          </FieldRow>
          <FieldRow>
            <FormDate control={control} name="dueDate" label="Prazo" />
            <Controller
              control={control}
              name="assignedUserId"
              render={({ field: { value, onChange } }) => (
                <UserSelect
                  label="Responsavel"
                  emptyText="Sem responsavel"
                  held={
                    assignedUserId
                      ? { id: assignedUserId, name: assignedUser?.name || `Usuário ${assignedUserId}` }
                      : undefined
                  }
                  value={value}
                  onChange={onChange}
                />
              )}
            />
          </FieldRow>
        </>
      )}
    </RecordDialog>
  );
}
