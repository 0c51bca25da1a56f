/*
 * Lists the campaigns page by page, with search, and starts the work that can be done on each row:
 * stop, restart, report, edit and delete. The search text feeds the list request, and list events
 * named "campaign" are tied to the same list. Stop, restart and delete pass through run, and only
 * a truthy result leads to the toast and the change in the list. Creating and editing happen in
 * the dialog, which hands a saved campaign back through list.showSaved.
 */
import ReportIcon from "@mui/icons-material/DescriptionOutlined";
import RestartIcon from "@mui/icons-material/PlayCircleOutlined";
import StopIcon from "@mui/icons-material/StopCircleOutlined";
import Button from "@mui/material/Button";
import { useNavigate } from "react-router";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { datetimeToClient } from "../../core/format/dates";
import { textsOf } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowAction } from "../../core/kit/table/RowAction";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { type Campaign, campaignStatusLabel } from "../campaign";
import { commandCampaign, listCampaigns, removeCampaign } from "../campaignService";
import { removeDraft, restartCampaign } from "../startCampaign";
import { CampaignModal } from "./CampaignModal";

const text = textsOf("campaigns");

/** The company's campaigns with all their settings; the campaign centre shows the same ones for every day. */
export default function CampaignsPage() {
  const [search, setSearch, clearSearch] = useSearchText();
  // The value tells three cases apart: nothing means closed, an empty object means a new campaign,
  // and an object with a campaignId means that one is edited.
  const [dialog, setDialog, closeDialog] = useOpened<{ campaignId?: number }>();
  const navigate = useNavigate();
  const ask = useAsk();
  const { run } = useSave();
  // The request is made with the current search text, and the signal is handed on so that a
  // request which is no longer wanted can be aborted.
  const list = usePagedList<Campaign>(search, (pageNumber, signal) =>
    listCampaigns({ searchParam: search, pageNumber }, signal),
  );
  useListEvents(list, "campaign");

  // The status wanted decides everything else: "CANCELADA" gives the action "cancel",
  // "EM_ANDAMENTO" gives "restart". The action then picks the request, the key under which run
  // knows the work, and the toast text.
  const turn = async (campaign: Campaign, status: "CANCELADA" | "EM_ANDAMENTO") => {
    const { id } = campaign;
    const action = status === "CANCELADA" ? "cancel" : "restart";
    const work = () => (action === "cancel" ? commandCampaign(id, action) : restartCampaign(id));
    // Without a truthy result the row keeps its status and no success is announced.
    if (!(await run(work, { record: id, action }))) return;
    toast.success(text(`toasts.${action}`));
    // The row gets its new status first, so that its button changes without waiting for the reload
    // that follows. The put status is the one asked for; the reload brings what the server has.
    list.put({ ...campaign, status });
    list.reload();
  };
  const remove = async ({ id, name, status }: Campaign) => {
    // The name stands in the question, so that a click on the wrong row can be noticed before
    // anything is removed.
    const question = `${text("confirmationModal.deleteTitle")} ${name}?`;
    // Nothing has been sent up to here, so a refusal leaves no trace.
    if (!(await ask(question, text("confirmationModal.deleteMessage")))) return;
    // A draft, with status "INATIVA", is removed by another call than a campaign that has been
    // planned, started, stopped or finished. The choice rests on the status in the row, which may
    // be older than the one on the server.
    const work = () => (status === "INATIVA" ? removeDraft(id) : removeCampaign(id));
    if (!(await run(work, { record: id, action: "remove" }))) {
      // The row may be out of date when removing doesn't succeed, so the list is fetched again,
      // and the campaign isn't dropped from it.
      list.reload("background");
      return;
    }
    toast.success(text("toasts.deleted"));
    // Reached only after the removal went through; dropping earlier would hide a campaign that
    // still exists.
    list.drop(id);
    clearSearch();
  };

  // The dialog stands beside the table and is always rendered; it draws nothing until dialog has a
  // value. The add button sets an empty object, which is truthy, so the dialog opens without an
  // id.
  return (
    <MainContainer>
      <MainHeader
        title={text("title")}
        right={
          <>
            <SearchField value={search} onChange={setSearch} placeholder={text("searchPlaceholder")} />
            <Button variant="contained" onClick={() => setDialog({})}>
              {text("buttons.add")}
            </Button>
          </>
        }
      />
      <AdminTable
        list={list}
        label={text("title")}
        searching={search !== ""}
        empty={{
          titulo: "Nenhuma campanha cadastrada",
          descricao: "Crie uma campanha para escrever a muitos clientes de uma vez.",
        }}
        columns={[
          { key: "name", label: text("table.name"), cell: ({ name }) => name },
          { key: "status", label: text("table.status"), cell: ({ status }) => campaignStatusLabel(status) },
          {
            key: "contactList",
            label: text("table.contactList"),
            wideOnly: true,
            // The id decides whether a list was chosen. With an id but no contactList in the row
            // the cell stays empty, rather than claiming that none is defined.
            cell: ({ contactListId, contactList }) => (contactListId ? contactList?.name : "Não definida"),
          },
          {
            key: "whatsapp",
            label: text("table.whatsapp"),
            wideOnly: true,
            // Decided by the id as well, so a connection that is set but didn't come along in the
            // row isn't shown as undefined.
            cell: ({ whatsappId, whatsapp }) => (whatsappId ? whatsapp?.name : "Não definido"),
          },
          {
            key: "scheduledAt",
            label: text("table.scheduledAt"),
            wideOnly: true,
            cell: ({ scheduledAt }) => (scheduledAt ? datetimeToClient(scheduledAt) : "Sem agendamento"),
          },
          {
            key: "completedAt",
            label: text("table.completedAt"),
            wideOnly: true,
            cell: ({ completedAt }) => (completedAt ? datetimeToClient(completedAt) : "Não concluída"),
          },
          {
            key: "actions",
            label: text("table.actions"),
            tight: true,
            // Stop and restart exclude each other, since each needs its own status; a draft, a
            // planned or a finished campaign shows neither. Report, edit and delete are there for
            // every status, and the dialog decides by its own lock what can be changed.
            cell: (campaign) => {
              const { id, name, status } = campaign;
              return (
                <>
                  {status === "EM_ANDAMENTO" && (
                    <RowAction
                      icon={StopIcon}
                      label={`Parar Campanha ${name}`}
                      onClick={() => void turn(campaign, "CANCELADA")}
                    />
                  )}
                  {status === "CANCELADA" && (
                    <RowAction
                      icon={RestartIcon}
                      label={`${text("dialog.buttons.restart")} ${name}`}
                      onClick={() => void turn(campaign, "EM_ANDAMENTO")}
                    />
                  )}
                  <RowAction
                    icon={ReportIcon}
                    label={`Relatório de ${name}`}
                    onClick={() => void navigate(paths.campaignReport(id))}
                  />
                  <RowActions
                    name={name}
                    onEdit={() => setDialog({ campaignId: id })}
                    onDelete={() => void remove(campaign)}
                  />
                </>
              );
            },
          },
        ]}
      />
      <CampaignModal
        onSaved={list.showSaved}
        open={Boolean(dialog)}
        campaignId={dialog?.campaignId}
        onClose={closeDialog}
      />
    </MainContainer>
  );
}
