/*
 * Lists the tags page by page, narrowed by a search text, and lets the user add, edit and delete
 * them. The search text feeds the paged list, which the table draws. The same list takes in "tag"
 * events, what the dialog saved and the removal of a row, so these paths meet in one place.
 */
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { chosenGround } from "../../core/theme/chosenColor";
import { TagModal } from "./TagModal";
import type { Tag } from "./tag";
import { removeTag, searchTags } from "./tagService";

/** The company's tags, with how many conversations carry each. */
export default function TagsPage() {
  const [search, setSearch, clearSearch] = useSearchText();
  // Holds both whether the dialog is open and what it edits. `{}` opens it for a new tag and `{
  // tagId: 7 }` for tag 7; an empty object is truthy, so `Boolean(dialog)` holds for both.
  const [dialog, openDialog, closeDialog] = useOpened<{ tagId?: number }>();
  const ask = useAsk();
  const { run } = useSave();
  // The signal goes on to the request, so that a page which is no longer needed can be aborted.
  const list = usePagedList<Tag>(search, (pageNumber, signal) =>
    searchTags({ searchParam: search, pageNumber }, signal),
  );
  // The two keys are the ones that tag.ts declares for the "tag" event, so they must change
  // together.
  useListEvents(list, "tag", { record: "tags", id: "tagId" });

  // Asks first, then deletes. A refusal, or a falsy answer from `run`, returns before the list is
  // touched, so a row disappears only after its request went through.
  const remove = async ({ id }: Tag) => {
    if (!(await ask(t("tags.confirmationModal.deleteTitle"), t("tags.confirmationModal.deleteMessage"))))
      return;
    if (!(await run(() => removeTag(id), { record: id, action: "remove" }))) return;
    list.drop(id);
    toast.success(t("tags.toasts.deleted"));
    clearSearch();
  };

  return (
    <MainContainer>
      <MainHeader
        title={t("tags.title")}
        right={
          <>
            <SearchField value={search} onChange={setSearch} />
            <Button variant="contained" onClick={() => openDialog({})}>
              {t("tags.buttons.add")}
            </Button>
          </>
        }
      />
      <AdminTable
        list={list}
        label={t("tags.title")}
        searching={search !== ""}
        empty={{
          titulo: "Nenhuma tag cadastrada",
          descricao: "Crie tags para classificar atendimentos e clientes.",
        }}
        columns={[
          {
            key: "name",
            label: t("tags.table.name"),
            cell: ({ name, color }) => (
              <Chip size="small" label={name} style={{ fontWeight: 700, ...chosenGround(color) }} />
            ),
          },
          { key: "tickets", label: t("tags.table.tickets"), cell: ({ ticketsCount }) => ticketsCount },
          {
            key: "actions",
            label: t("tags.table.actions"),
            tight: true,
            // Edit passes on only the id, and the dialog reads the tag itself. `void` marks that
            // the handler doesn't wait for the deletion.
            cell: (tag) => (
              <RowActions
                name={tag.name}
                onEdit={() => openDialog({ tagId: tag.id })}
                onDelete={() => void remove(tag)}
              />
            ),
          },
        ]}
      />
      <TagModal onSaved={list.showSaved} open={Boolean(dialog)} tagId={dialog?.tagId} onClose={closeDialog} />
    </MainContainer>
  );
}
