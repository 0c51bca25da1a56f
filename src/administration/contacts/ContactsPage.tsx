/*
 * Lists contacts page by page and starts what can be done with them: search, edit, delete, import,
 * export, look at the history or begin a conversation. The search text feeds `usePagedList`, and
 * the table, the ticks and the live contact events work on that one list. Deleting goes through
 * `run` and touches the list only after the request has succeeded, while an import ends with a
 * restart of the list. The dialogs hang on two `useOpened` states, one shared by editing and
 * history, the other for a new conversation.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import ForumOutlined from "@mui/icons-material/ForumOutlined";
import Timeline from "@mui/icons-material/Timeline";
import Button from "@mui/material/Button";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useRef } from "react";
import { useSearchParams } from "react-router";
import { NewTicketModal } from "../../attendance/newTicket/lazyNewTicketModal";
import type { Ticket } from "../../attendance/tickets/ticket";
import { putRecord, sameId } from "../../core/data/records";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useSearchText } from "../../core/data/useSearchText";
import { useTicks } from "../../core/data/useTicks";
import { textsOf } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowAction } from "../../core/kit/table/RowAction";
import { RowActions } from "../../core/kit/table/RowActions";
import { tickColumn } from "../../core/kit/table/tickColumn";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { useGo } from "../../core/routes/useGo";
import { useSession } from "../../core/session/AuthContext";
import { can } from "../../core/session/roles";
import { ContactAvatar } from "./ContactAvatar";
import { ContactCounters } from "./ContactCounters";
import { ContactModal } from "./ContactModal";
import styles from "./ContactsPage.module.css";
import { ContactTimelineDialog } from "./ContactTimelineDialog";
import type { Contact } from "./contact";
import { contactDisplayName } from "./contactDisplay";
import { importPhoneBook, pageOfContacts, removeContact, uploadContacts } from "./contactService";
import { exportContacts, formatLastInteraction } from "./contactsTable";
import { ImportExportMenu } from "./ImportExportMenu";
import { SheetInput } from "./SheetInput";

const text = textsOf("contacts");

/** What is done to all ticked contacts at once. */
const removal = "remove chosen";

/**
 * An edit without `id` adds a contact, while a history needs one. As both share one state, the two
 * dialogs exclude each other.
 */
type Opened = { dialog: "edit"; id?: number } | { dialog: "history"; id: number };

/** What a row is called has to stand in it, in the question before it is deleted too. */
const nameInList = (contact: Contact) => contact.name || contactDisplayName(contact);

/** Everybody with whom the company talks. */
export default function ContactsPage() {
  // Without this right the button for ticked contacts is not drawn and the rows get no `onDelete`.
  const mayDelete = can(useSession().user.profile, "contacts-page:deleteContact");
  const [address, setAddress] = useSearchParams();
  // The address gives the starting text in lower case: `?search=Maria` begins as "maria".
  const [search, setSearch, clearSearch] = useSearchText(address.get("search")?.toLowerCase());
  /** The address brought only the first search. */
  const forgetAddress = () => {
    // The empty object removes every parameter, not just `search`. Replacing the history entry
    // keeps the back button from returning to the old search, and the check avoids a navigation at
    // each further keystroke.
    if (address.has("search")) setAddress({}, { replace: true });
  };
  const [opened, open, close] = useOpened<Opened>();
  const [talkTo, openTalk, closeTalk] = useOpened<Contact>();
  // Beside the menu there is room for what is looked for most.
  const roomy = useMediaQuery("(width >= 1200px)");
  const sheet = useRef<HTMLInputElement>(null);
  const go = useGo();
  const ask = useAsk();
  const { isSaving, run } = useSave();
  const list = usePagedList<Contact>(search, (pageNumber, signal) =>
    pageOfContacts({ searchParam: search, pageNumber }, signal),
  );
  // What is told of a changed contact holds no conversations; those that the list knows stay.
  const put = (contact: Contact) =>
    list.change((held) => putRecord(held, { ...held.find(({ id }) => sameId(id, contact.id)), ...contact }));
  // `put` comes after the spread so that it wins over one of the same name in the list. When an
  // event tells `{ id: 7, name: "Ana" }`, a held contact 7 changes its name and keeps its
  // `tickets`, because the told fields are spread last; a field told as `undefined` would
  // overwrite as well.
  useListEvents({ ...list, put }, "contact", { record: "contact", id: "contactId" });
  const ticks = useTicks(list);

  // Asks, deletes, then updates the page, each step only when the one before went through; the row
  // thus stays when the question is declined or the request fails.
  const remove = async (contact: Contact) => {
    const { id } = contact;
    const question = `${text("confirmationModal.deleteTitle")} ${nameInList(contact)}?`;
    if (!(await ask(question, text("confirmationModal.deleteMessage")))) return;
    if (!(await run(() => removeContact(id), { record: id, action: "remove" }))) return;
    list.drop(id);
    toast.success(text("toasts.deleted"));
    clearSearch();
  };

  const removeTicked = async () => {
    // Rows that move up meanwhile were chosen by nobody, also when the rest has to be deleted with another press.
    ticks.endAll();
    // One `run` covers all the deletions, which are made one after another. With 3, 5 and 8 ticked
    // and a failure at 5, contact 3 has already left the list, 8 is not requested, and the return
    // below skips the message and the clearing of the ticks.
    const removeEach = async () => {
      for (const { id } of ticks.records) {
        await removeContact(id);
        list.drop(id);
      }
    };
    if (!(await run(removeEach, { action: removal }))) return;
    toast.success(text("toasts.deleted"));
    ticks.clear();
    clearSearch();
    // Fewer contacts shift what the later pages hold, so the list starts again.
    list.restart();
  };

  /** Each source is imported for itself: one may take minutes, and the next was asked about and confirmed too. */
  const importFrom = async (name: string, source: () => Promise<unknown>) => {
    if (!(await ask(text("confirmationModal.importTitlte"), text("confirmationModal.importMessage")))) return;
    // The source is a function, so that no request starts before the question is confirmed. Its
    // answer is not put into the list; the restart is what brings the new contacts in.
    if (await run(source, { record: name, action: "import" })) list.restart();
  };

  const onTalkClose = (ticket?: Ticket) => {
    closeTalk();
    // The dialog may close with a ticket or without one; only a ticket with a `uuid` leads on to
    // its page.
    if (ticket?.uuid) go(paths.tickets(ticket.uuid));
  };

  // The counters get `undefined` until there are records or the list is known to be empty, which
  // keeps "not loaded yet" apart from "none". The export takes the records held at that moment,
  // not everything the server has. `ContactModal` stays mounted and follows `open`, whereas the
  // history is mounted only while it is open, as it needs an id.
  return (
    <MainContainer>
      <PageHeader
        title="Contatos"
        description="Cadastro comercial e operacional dos clientes com visão 360, atendimento e importação."
        right={
          <Button variant="contained" onClick={() => open({ dialog: "edit" })}>
            {text("buttons.add")}
          </Button>
        }
      />
      <ContactCounters
        contacts={list.records.length > 0 || list.empty ? list.records : undefined}
        ticked={ticks.records.length}
      />
      <div className={styles.toolbar}>
        <SearchField
          value={search}
          onChange={(wanted) => {
            setSearch(wanted);
            // Otherwise the address would go on naming a search that the field no longer holds.
            forgetAddress();
          }}
        />
        <Button onClick={ticks.toggleAll}>{ticks.all ? "Desmarcar todos" : "Selecionar todos"}</Button>
        {mayDelete && (
          <ButtonWithSpinner
            color="error"
            loading={isSaving({ action: removal })}
            disabled={ticks.records.length === 0}
            onClick={() => void removeTicked()}
          >
            Excluir selecionados
          </ButtonWithSpinner>
        )}
        <ImportExportMenu
          onPhoneBook={() => void importFrom("phone book", importPhoneBook)}
          onSheet={() => sheet.current?.click()}
          onExport={() => exportContacts(list.records)}
        />
        <SheetInput ref={sheet} onChoose={(file) => void importFrom(file.name, () => uploadContacts(file))} />
      </div>
      <AdminTable
        list={list}
        label="Contatos"
        searching={search !== ""}
        columns={[
          tickColumn(ticks, nameInList),
          {
            key: "contact",
            label: "Contato",
            align: "left",
            // The avatar falls back to "TX" when the name is empty, while the text beside it falls
            // back to `contactDisplayName`.
            cell: (contact) => (
              <span className={styles.contact}>
                <ContactAvatar contact={contact} name={contact.name || "TX"} />
                <span>
                  <strong>{nameInList(contact)}</strong>
                  <small>ID #{contact.id}</small>
                </span>
              </span>
            ),
          },
          { key: "number", label: text("table.whatsapp"), wideOnly: true, cell: ({ number }) => number },
          ...(roomy
            ? [
                { key: "email", label: text("table.email"), cell: ({ email }: Contact) => email || "-" },
                { key: "last", label: "Última Interação", cell: formatLastInteraction },
              ]
            : []),
          {
            key: "status",
            label: "Status",
            wideOnly: true,
            // `active` is optional, and a contact that comes without it is shown as "Inativo".
            cell: ({ active }) => (
              <StatusBadge tone={active ? "success" : "danger"}>
                {active && <CheckCircle sx={{ fontSize: "0.875rem", mr: 0.5 }} />}
                {active ? "Ativo" : "Inativo"}
              </StatusBadge>
            ),
          },
          {
            key: "actions",
            label: text("table.actions"),
            tight: true,
            // The labels carry the row's name, so that the same button can be told apart from row
            // to row without seeing the table.
            cell: (contact) => (
              <>
                <RowAction
                  icon={ForumOutlined}
                  label={`Nova conversa com ${nameInList(contact)}`}
                  onClick={() => openTalk(contact)}
                />
                <RowAction
                  icon={Timeline}
                  label={`Visão 360 de ${nameInList(contact)}`}
                  onClick={() => open({ dialog: "history", id: contact.id })}
                />
                <RowActions
                  name={nameInList(contact)}
                  onEdit={() => open({ dialog: "edit", id: contact.id })}
                  onDelete={mayDelete ? () => void remove(contact) : undefined}
                />
              </>
            ),
          },
        ]}
      />
      <ContactModal
        onSaved={list.showSaved}
        open={opened?.dialog === "edit"}
        contactId={opened?.id}
        onClose={close}
      />
      {opened?.dialog === "history" && <ContactTimelineDialog contactId={opened.id} onClose={close} />}
      <NewTicketModal modalOpen={Boolean(talkTo)} initialContact={talkTo} onClose={onTalkClose} />
    </MainContainer>
  );
}
