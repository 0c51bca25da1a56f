/*
 * Lists the sets of files page by page, with a search, and opens one dialog for adding and
 * editing. The paged list is the shared state: the table reads it, list events and saved records
 * update it, and a deletion drops its row from it. The number in the title counts the records
 * loaded so far; with none loaded it is 0 only once the list is known to be empty.
 */
import Button from "@mui/material/Button";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { known } from "../../core/format/known";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { FileListModal } from "./FileListModal";
import type { FilesList } from "./filesList";
import { pageOfFileLists, removeFileList } from "./filesListService";

/** The sets of files that campaigns send along. */
export default function FilesPage() {
  const [search, setSearch, clearSearch] = useSearchText();
  // Three states in one value: nothing while closed, an empty object for a new list, and an object
  // with an id for editing. That is why the dialog's open depends on the object and not on the id.
  const [dialog, setDialog, closeDialog] = useOpened<{ fileListId?: number }>();
  const ask = useAsk();
  const { run } = useSave();
  // The search text is passed twice: to the hook as what the list depends on, and to the request
  // as its searchParam. The signal lets a request be given up.
  const list = usePagedList<FilesList>(search, (pageNumber, signal) =>
    pageOfFileLists({ searchParam: search, pageNumber }, signal),
  );
  useListEvents(list, "file", { record: "files", id: "fileId" });

  // Asks first, deletes second and touches the screen last. Declining ends it before any request
  // is made.
  const remove = async ({ id }: FilesList) => {
    const agreed = await ask(
      t("files.confirmationModal.deleteTitle"),
      t("files.confirmationModal.deleteMessage"),
    );
    if (!agreed) return;
    // If run doesn't report success, the function ends here: the row stays in the table and no
    // success message appears.
    if (!(await run(() => removeFileList(id), { record: id }))) return;
    toast.success(t("files.toasts.deleted"));
    // Takes the row out at once, without waiting for an event or another read.
    list.drop(id);
    // Comes last, so the search is kept when the deletion was declined or failed.
    clearSearch();
  };

  return (
    <MainContainer>
      <MainHeader
        title={`${t("files.title")} (${known(list.records.length || (list.empty ? 0 : undefined))})`}
        right={
          <>
            <SearchField value={search} onChange={setSearch} />
            <Button variant="contained" onClick={() => setDialog({})}>
              {t("files.buttons.add")}
            </Button>
          </>
        }
      />
      <AdminTable
        list={list}
        label={t("files.title")}
        searching={search !== ""}
        empty={{
          titulo: "Nenhuma lista de arquivos",
          descricao: "Junte aqui os arquivos que vão com as suas campanhas.",
        }}
        columns={[
          { key: "name", label: t("files.table.name"), cell: ({ name }) => name },
          {
            key: "actions",
            label: t("files.table.actions"),
            tight: true,
            // The whole record goes to remove, which needs its id, while editing hands over only
            // the id and leaves the reading to the dialog.
            cell: (files) => (
              <RowActions
                name={files.name}
                onEdit={() => setDialog({ fileListId: files.id })}
                onDelete={() => void remove(files)}
              />
            ),
          },
        ]}
      />
      <FileListModal
        onSaved={list.showSaved}
        open={Boolean(dialog)}
        fileListId={dialog?.fileListId}
        onClose={closeDialog}
      />
    </MainContainer>
  );
}
