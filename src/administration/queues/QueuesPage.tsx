/*
 * Lists the queues in a table and lets the user add, edit and delete them. One list object joins
 * the parts: the first load fills it, realtime events update it, the dialog hands saved queues to
 * its showSaved, and a deletion drops the row. Whether the dialog is open, and for which queue, is
 * held in a single opened value.
 */
import Button from "@mui/material/Button";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { textsOf } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { safeColor } from "../../core/theme/chosenColor";
import { QueueModal } from "./QueueModal";
import styles from "./QueuesPage.module.css";
import type { Queue } from "./queue";
import { listQueues, removeQueue } from "./queueService";

const text = textsOf("queues");

/** The company's sectors, and the menus with which customers reach them. */
export default function QueuesPage() {
  // Three states in one value: undefined is closed, an empty object opens the dialog for a new
  // queue, and an object with queueId opens it for that one. Boolean of an empty object is true,
  // so the add button needs no flag of its own.
  const [dialog, openDialog, closeDialog] = useOpened<{ queueId?: number }>();
  const ask = useAsk();
  const { run } = useSave();
  // The service answers all queues at once, so the page number is ignored and hasMore is false;
  // otherwise the list would ask for further pages and get the same queues again.
  const list = usePagedList<Queue>("queues", async (_page, signal) => ({
    records: await listQueues(signal),
    hasMore: false,
  }));
  // Queue events carry the record under "queue" and a deleted id under "queueId", as the
  // RealtimeEvents declaration in queue.ts says. Both names have to agree with it.
  useListEvents(list, "queue", { record: "queue", id: "queueId" });

  // Each step depends on the one before: a refused question sends nothing, and a falsy answer of
  // run leaves the row in place without the success notice.
  const remove = async ({ id, name }: Queue) => {
    const question = `${text("confirmationModal.deleteTitle")} ${name}?`;
    if (!(await ask(question, text("confirmationModal.deleteMessage")))) return;
    if (!(await run(() => removeQueue(id), { record: id, action: "remove" }))) return;
    list.drop(id);
    toast.success("Queue deleted successfully!");
  };

  return (
    <MainContainer>
      <MainHeader
        title={text("title")}
        right={
          <Button variant="contained" onClick={() => openDialog({})}>
            {text("buttons.add")}
          </Button>
        }
      />
      <AdminTable
        list={list}
        label={text("title")}
        empty={{
          titulo: "Nenhuma fila cadastrada",
          descricao: "As filas organizam para onde cada atendimento vai.",
        }}
        columns={[
          { key: "id", label: text("table.id"), wideOnly: true, cell: ({ id }) => id },
          { key: "name", label: text("table.name"), cell: ({ name }) => name },
          {
            key: "color",
            label: text("table.color"),
            // The colour is text from a form field, so it passes through safeColor before it
            // becomes an inline style.
            cell: ({ color }) => <span className={styles.color} style={{ background: safeColor(color) }} />,
          },
          {
            key: "order",
            label: text("table.orderQueue"),
            wideOnly: true,
            cell: ({ orderQueue }) => orderQueue,
          },
          {
            key: "greeting",
            label: text("table.greeting"),
            wideOnly: true,
            cell: ({ greetingMessage }) => <span className={styles.greeting}>{greetingMessage}</span>,
          },
          {
            key: "actions",
            label: text("table.actions"),
            tight: true,
            // The handler starts remove without waiting for it; void marks the dropped promise as
            // intended.
            cell: (queue) => (
              <RowActions
                name={queue.name}
                onEdit={() => openDialog({ queueId: queue.id })}
                onDelete={() => void remove(queue)}
              />
            ),
          },
        ]}
      />
      <QueueModal
        onSaved={list.showSaved}
        open={Boolean(dialog)}
        queueId={dialog?.queueId}
        onClose={closeDialog}
      />
    </MainContainer>
  );
}
