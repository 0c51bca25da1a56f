/*
 * Lists the company's quick messages with a text search and a category filter, and opens the
 * dialog that adds or edits them. Search and category together form the key of the paged list, so
 * a change of either one asks for other pages. Three sources then alter the loaded rows: realtime
 * events, saves from the dialog and deletions. The first two use belongs to respect the chosen
 * category; for saves it matters only when the reply is new.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import { useState } from "react";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { textsOf } from "../../core/i18n/t";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { QuickMessageModal } from "./QuickMessageModal";
import { mayChangeReply, type QuickMessage, quickMessageCategories } from "./quickMessage";
import { useQuickMessages } from "./useQuickMessages";

/**
 * Bound to the "quickMessages" texts, which the dialog uses too; labels written out in Portuguese
 * here don't pass through it.
 */
const text = textsOf("quickMessages");

/** The messages that the company keeps ready for its agents. */
export default function QuickMessagesPage() {
  const { user } = useSession();
  const { page, deleteRecord } = useQuickMessages();
  const [search, setSearch, clearSearch] = useSearchText();
  // An empty text stands for all categories, the value of the "Todas" choice; belongs then accepts
  // every reply.
  const [category, setCategory] = useState("");
  // An empty object opens the dialog for a new reply, one with an id for that reply, and undefined
  // keeps it closed.
  const [dialog, openDialog, closeDialog] = useOpened<{ id?: number }>();
  const ask = useAsk();
  const { run } = useSave();
  // JSON keeps the two parts of the key apart. Joined plainly, search "ab" without a category and
  // search "a" with category "b" would share one key.
  const list = usePagedList<QuickMessage>(JSON.stringify([search, category]), (pageNumber, signal) =>
    page({ searchParam: search, pageNumber, category }, signal),
  );
  // Replies that leave the chosen category leave the list too.
  const belongs = (reply?: QuickMessage) => !category || (reply?.category || "Geral") === category;
  // Deletions carry just an id, other events the whole record, so the id is taken from a different
  // place in each case. With "Suporte" chosen, a reply that a colleague moves to "Financeiro"
  // fails belongs and is dropped, although it still exists.
  useRealtime("quickmessage", (event) => {
    if (event.action !== "delete" && belongs(event.record)) list.put(event.record);
    else list.drop(event.action === "delete" ? event.id : event.record.id);
  });

  // Asks first, then deletes, and touches the list only after run has answered truthy; a refusal
  // or a failed request leaves row and search as they are.
  const remove = async ({ id, shortcode }: QuickMessage) => {
    const title = `${text("confirmationModal.deleteTitle")} ${shortcode}?`;
    if (!(await ask(title, text("confirmationModal.deleteMessage")))) return;
    if (!(await run(() => deleteRecord(id), { record: id, action: "remove" }))) return;
    // Takes the row out at once, without waiting for the realtime event of the same deletion.
    list.drop(id);
    toast.success(text("toasts.deleted"));
    // Emptying the search changes the list's key, so the user returns to the replies of the chosen
    // category instead of the remains of a search.
    clearSearch();
  };

  return (
    <MainContainer>
      <MainHeader
        title={text("title")}
        right={
          <>
            <SearchField value={search} onChange={setSearch} placeholder={text("searchPlaceholder")} />
            <Choice
              fullWidth={false}
              label="Categoria"
              value={category}
              options={[
                { value: "", label: "Todas" },
                ...quickMessageCategories.map((name) => ({ value: name, label: name })),
              ]}
              onChange={setCategory}
              sx={{ minWidth: 160 }}
            />
            <Button variant="contained" onClick={() => openDialog({})}>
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
          titulo: "Nenhuma resposta rapida",
          descricao: "Crie respostas prontas para agilizar o atendimento.",
        }}
        columns={[
          { key: "shortcode", label: text("table.shortcode"), cell: ({ shortcode }) => shortcode },
          {
            key: "category",
            label: "Categoria",
            // A reply without a category shows as "Geral", the same fallback that belongs uses;
            // the two have to stay alike, or a row would carry a label under which the filter
            // doesn't find it.
            cell: (reply) => <Chip size="small" color="primary" label={reply.category || "Geral"} />,
          },
          {
            key: "file",
            label: text("table.mediaName"),
            wideOnly: true,
            // An empty name counts as no attachment too, since the test is for truth and not for
            // null.
            cell: ({ mediaName }) => mediaName || text("noAttachment"),
          },
          {
            key: "everybody",
            label: "Disponível para todos",
            wideOnly: true,
            // React draws nothing for false or undefined, so only replies for everybody get the
            // mark.
            cell: ({ geral }) => geral && <CheckCircle color="success" titleAccess="Sim" />,
          },
          { key: "uses", label: "Usos", wideOnly: true, cell: ({ usageCount }) => usageCount ?? 0 },
          {
            key: "actions",
            label: text("table.actions"),
            tight: true,
            // The buttons depend on the row as well as on the user: with profile "user", a reply
            // whose geral is true gets none, while an administrator or supervisor gets them on
            // every row.
            cell: (reply) =>
              mayChangeReply(user, reply) && (
                <RowActions
                  name={reply.shortcode}
                  onEdit={() => openDialog({ id: reply.id })}
                  onDelete={() => void remove(reply)}
                />
              ),
          },
        ]}
      />
      <QuickMessageModal
        onSaved={(reply, isNew) => list.showSaved(reply, isNew && belongs(reply))}
        open={Boolean(dialog)}
        quickemessageId={dialog?.id}
        onClose={closeDialog}
      />
    </MainContainer>
  );
}
