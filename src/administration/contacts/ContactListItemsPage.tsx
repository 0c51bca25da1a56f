/*
 * Shows the entries of one contact list, with search, adding, editing, deleting and import from a
 * sheet. The rows are loaded page by page for the current list and search text, and realtime
 * events then change them in place. Since events may concern other lists, records are compared
 * with the list in the address before they enter the table. Deleting and importing both ask first
 * and run through the same saver.
 */
import Cancel from "@mui/icons-material/Cancel";
import CheckCircle from "@mui/icons-material/CheckCircle";
import Button from "@mui/material/Button";
import { useRef } from "react";
import { useNavigate, useParams } from "react-router";
import { identified, mergePage } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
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
import { useRealtime } from "../../core/realtime/useRealtime";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { can } from "../../core/session/roles";
import { ContactListItemModal } from "./ContactListItemModal";
import type { ContactListItem } from "./contactListItem";
import { pageOfItems, removeItem, uploadItems } from "./contactListItemService";
import { SheetInput } from "./SheetInput";
import { useContactLists } from "./useContactLists";

const text = textsOf("contactListItems");

/** The contacts of one list, to whom its campaigns go. */
export default function ContactListItemsPage() {
  const { contactListId = "" } = useParams();
  // Decides below whether a row gets a delete handler at all.
  const mayDelete = can(useSession().user.profile, "contacts-page:deleteContact");
  const [search, setSearch, clearSearch] = useSearchText();
  // An empty object opens the dialog for a new entry, one with a contactId opens it for editing,
  // and no value keeps it closed. The object matters: a bare id couldn't tell "new" from "closed".
  const [dialog, openDialog, closeDialog] = useOpened<{ contactId?: number }>();
  // The file input is reached through this ref, so that the import button in the header can open
  // the file chooser.
  const sheet = useRef<HTMLInputElement>(null);
  const navigate = useNavigate();
  const ask = useAsk();
  const { run } = useSave();
  const { findById } = useContactLists();
  // Needed only for the list's name in the heading; until it is there, or if it is missing, the
  // general title stands in.
  const { data: contactList } = useLoad(contactListId, () => findById(contactListId), { report: false });
  // The key holds the list and the search text, so a change of either starts another list. JSON
  // keeps the two apart: list 1 with "23" and list 12 with "3" would both be "123" if simply
  // joined.
  const list = usePagedList<ContactListItem>(JSON.stringify([contactListId, search]), (pageNumber, signal) =>
    pageOfItems({ searchParam: search, pageNumber, contactListId }, signal),
  );

  // The address gives the id as text while a record may hold a number, so 7 is turned into "7"
  // before comparing. A record without a list id counts as belonging here.
  const belongs = (item: ContactListItem) => String(item.contactListId ?? contactListId) === contactListId;
  // Records of other lists are dropped before the merge, so they never mix with the rows already
  // held.
  const merge = (items: ContactListItem[]) =>
    list.change((held) => mergePage(held, identified(items).filter(belongs)));
  // A single record is put in only if it belongs to this list. A delete event is handled by its id
  // alone, with no list to compare.
  useRealtime("ContactListItem", (event) => {
    if (event.action === "reload") merge(event.records);
    else if (event.action === "delete") list.drop(event.id);
    else if (belongs(event.record)) list.put(event.record);
  });
  // The event name contains the list id, so it changes with the address. Only the reload action is
  // used here.
  useRealtime(`ContactListItem-${contactListId}`, ({ action, records }) => {
    if (action === "reload") merge(records);
  });

  // Two gates come before the row goes: the user's yes and the server's success. If either is
  // missing, the table, the toast and the search stay as they are.
  const remove = async ({ id, name }: ContactListItem) => {
    const question = `${text("confirmationModal.deleteTitle")} ${name}?`;
    if (!(await ask(question, text("confirmationModal.deleteMessage")))) return;
    if (!(await run(() => removeItem(id), { record: id, action: "remove" }))) return;
    // Takes the row out at once instead of waiting for the realtime event.
    list.drop(id);
    toast.success(text("toasts.deleted"));
    // Emptying the search changes the list's key, so after a deletion among search results the
    // unfiltered list is shown again.
    clearSearch();
  };

  // Runs after a file was chosen, so the question with its link to a sample sheet comes between
  // choosing and sending. A no sends nothing.
  const importSheet = async (file: File) => {
    const question = (
      <>
        {text("confirmationModal.importMessage")}
        <a href="/planilha.xlsx" download="planilha.xlsx">
          Clique aqui para baixar planilha exemplo.
        </a>
      </>
    );
    if (await ask(text("confirmationModal.importTitlte"), question)) {
      // The file name marks which record is being saved, since the new entries have no id yet. No
      // rows are added to the table at this point.
      await run(() => uploadItems(contactListId, file), { record: file.name, action: "import" });
    }
  };

  return (
    <MainContainer>
      <MainHeader
        title={contactList?.name || text("title")}
        right={
          <>
            <SearchField value={search} onChange={setSearch} placeholder={text("searchPlaceholder")} />
            <Button variant="contained" onClick={() => void navigate(paths.campaignLists)}>
              {text("buttons.lists")}
            </Button>
            <Button variant="contained" onClick={() => sheet.current?.click()}>
              {text("buttons.import")}
            </Button>
            <Button variant="contained" onClick={() => openDialog({})}>
              {text("buttons.add")}
            </Button>
          </>
        }
      />
      <SheetInput ref={sheet} onChoose={(file) => void importSheet(file)} />
      <AdminTable
        list={list}
        label={text("title")}
        searching={search !== ""}
        columns={[
          {
            key: "whatsapp",
            label: "#",
            tight: true,
            // A missing value is treated like false, so an entry whose number was not confirmed
            // shows the grey mark.
            cell: ({ isWhatsappValid }) =>
              isWhatsappValid ? (
                <CheckCircle color="success" titleAccess={text("tooltips.validWhatsapp")} />
              ) : (
                <Cancel color="disabled" titleAccess={text("tooltips.invalidWhatsapp")} />
              ),
          },
          { key: "name", label: text("table.name"), cell: ({ name }) => name },
          { key: "number", label: text("table.number"), cell: ({ number }) => number },
          { key: "email", label: text("table.email"), wideOnly: true, cell: ({ email }) => email },
          {
            key: "actions",
            label: text("table.actions"),
            tight: true,
            // Editing is open to everybody who sees the page; without the right to delete,
            // undefined is passed in place of the handler.
            cell: (item) => (
              <RowActions
                name={item.name}
                onEdit={() => openDialog({ contactId: item.id })}
                onDelete={mayDelete ? () => void remove(item) : undefined}
              />
            ),
          },
        ]}
      />
      <ContactListItemModal
        onSaved={list.showSaved}
        open={Boolean(dialog)}
        contactId={dialog?.contactId}
        onClose={closeDialog}
      />
    </MainContainer>
  );
}
