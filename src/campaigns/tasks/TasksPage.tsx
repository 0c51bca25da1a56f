/*
 * Shows the first page of tasks under a search and two filters, with figures above the cards and
 * one dialog for creating and editing. All of it draws on the list held by useLoad. Realtime
 * events and the user's own changes are written into that list at once, and after an own change or
 * a reconnect it is also read again, since only the server can tell which tasks match the filters.
 */
import DoneAllIcon from "@mui/icons-material/CheckCircleOutlined";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import DoneIcon from "@mui/icons-material/Done";
import EditIcon from "@mui/icons-material/EditOutlined";
import PendingIcon from "@mui/icons-material/PendingActionsOutlined";
import ProgressIcon from "@mui/icons-material/PlayCircleOutlined";
import ClockIcon from "@mui/icons-material/Schedule";
import WarningIcon from "@mui/icons-material/WarningAmber";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import { useRef, useState } from "react";
import { dropRecord, numericId, putRecord, sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { formatDate } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { RowAction } from "../../core/kit/table/RowAction";
import { useKeptFocus } from "../../core/kit/table/useKeptFocus";
import { toast } from "../../core/notify/toast";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import { groundOfWhite } from "../../core/theme/chosenColor";
import { TaskModal } from "./TaskModal";
import styles from "./TasksPage.module.css";
import { choiceOf, dueDay, isOverdue, type Task, taskPriorities, taskStatuses } from "./task";
import { listTasks, removeTask, saveTask } from "./taskService";

interface CardProps {
  task: Task;
  onDone: () => void;
  onEdit: () => void;
  onDelete: () => void;
}

/**
 * Draws one task and leaves all the work to its callbacks. The button for completing is missing
 * once the status is "done"; editing and deleting stay.
 */
function TaskCard({ task, onDone, onEdit, onDelete }: CardProps) {
  const { title, description, assignedUser } = task;
  const late = isOverdue(task);
  // choiceOf falls back to the first choice, so a null or unknown status shows as "Pendente" and
  // such a priority as "Baixa". The labels serve as keys of the chips, so no status may share its
  // label with a priority.
  const choices = [choiceOf(taskStatuses, task.status), choiceOf(taskPriorities, task.priority)];
  return (
    <article className={styles.card}>
      <div>
        <h2>{title}</h2>
        {description && <p>{description}</p>}
      </div>
      <div className={styles.actions}>
        {task.status !== "done" && <RowAction icon={DoneIcon} label={`Concluir ${title}`} onClick={onDone} />}
        <RowAction icon={EditIcon} label={`Editar ${title}`} onClick={onEdit} />
        <RowAction icon={DeleteIcon} label={`Excluir ${title}`} onClick={onDelete} />
      </div>
      <div className={styles.chips}>
        {choices.map(({ label, color }) => (
          <Chip
            key={label}
            size="small"
            label={label}
            style={{ color: "#fff", background: groundOfWhite(color) }}
          />
        ))}
        <Chip
          size="small"
          variant="outlined"
          className={late ? styles.late : undefined}
          icon={late ? <WarningIcon titleAccess="Atrasada" /> : <ClockIcon />}
          label={formatDate(dueDay(task), "Sem prazo")}
        />
        <Chip size="small" variant="outlined" label={assignedUser?.name || "Sem responsavel"} />
      </div>
    </article>
  );
}

/** What the staff has to do, for everybody to see. */
export default function TasksPage() {
  const [search, setSearch] = useState("");
  const [status, setStatus] = useState("all");
  const [priority, setPriority] = useState("all");
  // Null means closed, an empty object opens the dialog for a new task, and one with a task opens
  // it for editing. This is why open tests the object and not the task.
  const [dialog, setDialog, closeDialog] = useOpened<{ task?: Task }>();
  const ask = useAsk();
  const { run } = useSave();
  // "all" is a value like the others here and is sent to the service as it stands.
  const filters = { searchParam: search, status, priority };
  // The filters object is new on each render, so its JSON serves as the key: it changes only when
  // the search, the status or the priority does.
  const list = useLoad(JSON.stringify(filters), (signal) => listTasks(filters, signal), {
    delay: 350,
    report: false,
  });
  const { data, error, reload, setData } = list;
  const area = useRef<HTMLUListElement>(null);
  const keptFocus = useKeptFocus(area, data);
  // Changes made while the connection was down may have sent no event here, so the list is read
  // afresh.
  useReconnect(reload);
  // A delete carries just the id, any other action the task itself, which is put into the list
  // only if its id is numeric. A list that has not loaded stays undefined, so one event can't pass
  // for the whole list.
  useRealtime("task", (event) => {
    if (event.action === "delete") setData((tasks) => tasks && dropRecord(tasks, event.taskId));
    else if (numericId(event.task?.id)) setData((tasks) => tasks && putRecord(tasks, event.task));
  });

  // Sends the status alone, so the other fields a colleague may have changed are not overwritten
  // with this page's copy.
  const complete = async (task: Task) => {
    const done = { status: "done" };
    // A falsy result ends it here: no message, and the card stays as it was.
    if (!(await run(() => saveTask(done, task.id), { record: task.id, action: "done" }))) return;
    toast.success("Tarefa concluida.");
    // The card changes at once, without waiting for the reload. The reload is still needed, as a
    // finished task may no longer belong under a filter such as "pending".
    setData((tasks) => tasks?.map((one) => (one.id === task.id ? { ...one, ...done } : one)));
    reload();
  };
  const remove = async (task: Task) => {
    if (!(await ask("Excluir tarefa", `Deseja excluir a tarefa "${task.title}"?`))) return;
    // Runs only after the question is confirmed; a failed removal leaves the card in the list.
    if (!(await run(() => removeTask(task.id), { record: task.id, action: "remove" }))) return;
    toast.success("Tarefa excluida.");
    setData((tasks) => tasks && dropRecord(tasks, task.id));
    reload();
  };

  // Counts within the loaded list, thus the first page under the present filters, not all tasks
  // there are. Before the first load the count is undefined, not 0, and known decides how that
  // shows.
  const count = (test: (task: Task) => boolean) => known(data?.filter(test).length);
  // The figures overlap and need not add up to the list: a pending task due yesterday counts under
  // both "Pendentes" and "Atrasadas", an archived one under none.
  const figures = [
    {
      label: "Pendentes",
      tone: "warning",
      Icon: PendingIcon,
      value: count((task) => task.status === "pending"),
    },
    {
      label: "Em andamento",
      tone: "#0ea5e9",
      Icon: ProgressIcon,
      value: count((task) => task.status === "in_progress"),
    },
    {
      label: "Concluidas",
      tone: "success",
      Icon: DoneAllIcon,
      value: count((task) => task.status === "done"),
    },
    { label: "Atrasadas", tone: "danger", Icon: WarningIcon, value: count((task) => isOverdue(task)) },
  ];
  // Puts an "all" entry before the given choices. Its value must match the starting state of both
  // filters, or the field would open with nothing chosen.
  const choice = (
    label: string,
    all: string,
    value: string,
    choices: { value: string; label: string }[],
    onChange: (value: string) => void,
  ) => (
    <Choice
      fullWidth={false}
      label={label}
      value={value}
      options={[{ value: "all", label: all }, ...choices]}
      onChange={onChange}
    />
  );

  return (
    <MainContainer>
      <MainHeader
        title="Tarefas"
        right={
          <Button variant="contained" onClick={() => setDialog({})}>
            Nova tarefa
          </Button>
        }
      />
      <div className={styles.figures}>
        {figures.map(({ Icon, ...figure }) => (
          <MetricCard key={figure.label} {...figure} icon={<Icon />} loading={!data && error === undefined} />
        ))}
      </div>
      <div className={styles.tools}>
        <SearchField value={search} onChange={setSearch} placeholder="Buscar tarefa" />
        {choice("Status", "Todos", status, taskStatuses, setStatus)}
        {choice("Prioridade", "Todas", priority, taskPriorities, setPriority)}
      </div>
      <LoadNotice of={list} rows={6} />
      {data?.length === 0 && (
        <EmptyState
          title="Nenhuma tarefa encontrada"
          text="Crie tarefas reais para acompanhar responsabilidades da equipe."
        />
      )}
      <ul ref={area} tabIndex={-1} {...keptFocus} className={styles.list}>
        {data?.map((task) => (
          <li key={task.id}>
            <RowBoundary record={task}>
              <TaskCard
                task={task}
                onDone={() => void complete(task)}
                onEdit={() => setDialog({ task })}
                onDelete={() => void remove(task)}
              />
            </RowBoundary>
          </li>
        ))}
      </ul>
      <TaskModal
        open={dialog !== null}
        // By its present name: a colleague may rename it meanwhile, and only so can it be read again.
        task={dialog?.task && (data?.find(({ id }) => sameId(id, dialog.task?.id)) ?? dialog.task)}
        onClose={closeDialog}
        onSaved={(task) => {
          // Merges what was saved over the row with the same id and keeps fields the saved task
          // lacks. A new task matches no row here and comes in with the reload.
          setData((tasks) => tasks?.map((one) => (one.id === task?.id ? { ...one, ...task } : one)));
          reload();
        }}
      />
    </MainContainer>
  );
}
