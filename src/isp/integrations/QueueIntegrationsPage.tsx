/*
 * Shows the integrations of the company: the ERP panel, a card with hints, and a searchable table
 * of queue integrations with a dialog to add or edit them. The table's list changes in four ways:
 * by loading pages, by realtime events, by a deletion here and by a save in the dialog. Records
 * that come from events or the dialog lose their credentials before they enter the list, as loaded
 * ones already have in the service. The page itself keeps just the search text and what the dialog
 * was opened for.
 */
import Button from "@mui/material/Button";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { textsOf } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { ErpConnectionPanel } from "./ErpConnectionPanel";
import { IntegrationLogo } from "./IntegrationLogo";
import { NextIntegrationsCard } from "./NextIntegrationsCard";
import { QueueIntegrationModal } from "./QueueIntegrationModal";
import { type QueueIntegration, withoutCredentials } from "./queueIntegration";
import { listQueueIntegrations, removeQueueIntegration } from "./queueIntegrationService";

const text = textsOf("queueIntegration");

/** Where a company connects the systems of others. */
export default function QueueIntegrationsPage() {
  const [search, setSearch, clearSearch] = useSearchText();
  // Three states: nothing while closed, an empty object for a new integration, and an object with
  // an id for an existing one. The empty object is truthy, which is why Boolean(dialog) opens the
  // dialog for a new record too.
  const [dialog, openDialog, closeDialog] = useOpened<{ id?: number }>();
  const ask = useAsk();
  const { run } = useSave();
  // The search text goes in twice: as the first argument for the paged list, and inside the
  // request. The signal is passed on so that a request can be aborted.
  const list = usePagedList<QueueIntegration>(search, (pageNumber, signal) =>
    listQueueIntegrations(search, pageNumber, signal),
  );
  // An event carries a whole record under "queueIntegration" or an id under "integrationId". The
  // record is stripped first, because an event may bring jsonContent along.
  useListEvents<QueueIntegration, "queueIntegration">(
    { put: (record) => list.put(withoutCredentials(record)), drop: list.drop },
    "queueIntegration",
    { record: "queueIntegration", id: "integrationId" },
  );

  // The order matters: ask, delete on the server, and then touch the list. A refusal or a failed
  // request returns early, so the row and the search text stay as they were.
  const remove = async ({ id, name }: QueueIntegration) => {
    const title = `${text("confirmationModal.deleteTitle")} ${name}?`;
    if (!(await ask(title, text("confirmationModal.deleteMessage")))) return;
    if (!(await run(() => removeQueueIntegration(id), { record: id }))) return;
    // Taken out by id without loading the list again.
    list.drop(id);
    toast.success(text("toasts.deleted"));
    clearSearch();
  };

  // The number in the title counts the records held by the list, not a total from the server. It
  // is left out until there are records or the list is known to be empty, so "(0)" doesn't flash
  // up during the first load.
  return (
    <MainContainer>
      <MainHeader
        title={
          list.records.length || list.empty ? `${text("title")} (${list.records.length})` : text("title")
        }
        right={
          <>
            <SearchField value={search} onChange={setSearch} placeholder={text("searchPlaceholder")} />
            <Button variant="contained" onClick={() => openDialog({})}>
              {text("buttons.add")}
            </Button>
          </>
        }
      />
      <ErpConnectionPanel />
      <NextIntegrationsCard />
      {/* The page scrolls anyway, so the table keeps its whole height. */}
      <div>
        <AdminTable
          list={list}
          label={text("title")}
          searching={search !== ""}
          empty={{
            titulo: "Nenhuma integração cadastrada",
            descricao: "Conecte um bot ou um fluxo externo para atender as suas filas.",
          }}
          columns={[
            {
              key: "logo",
              label: "Tipo",
              unseen: true,
              tight: true,
              cell: ({ type }) => <IntegrationLogo type={type} />,
            },
            { key: "id", label: text("table.id"), cell: ({ id }) => id },
            { key: "name", label: text("table.name"), cell: ({ name }) => name },
            {
              key: "actions",
              label: "Ações",
              unseen: true,
              tight: true,
              // The rest of the row is collected so that `remove` gets a complete QueueIntegration
              // again, although it reads just the id and name. Editing passes the id alone; the
              // dialog reads the record itself, since the row lacks the credentials.
              cell: ({ id, name, ...others }) => (
                <RowActions
                  name={name}
                  onEdit={() => openDialog({ id })}
                  onDelete={() => void remove({ id, name, ...others })}
                />
              ),
            },
          ]}
        />
      </div>
      <QueueIntegrationModal
        onSaved={(record, isNew) => list.showSaved(record && withoutCredentials(record), isNew)}
        open={Boolean(dialog)}
        integrationId={dialog?.id}
        onClose={closeDialog}
      />
    </MainContainer>
  );
}
