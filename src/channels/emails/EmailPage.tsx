/*
 * Ties one mailbox together: the account, the folder and the search decide which messages are
 * loaded, and the draft lives here so that closing the compose dialog does not lose it. Replies,
 * forwards and new e-mails all pass through the same draft, which is compared with its starting
 * state to tell whether somebody has written in it. Sending clears it, moves to the sent folder
 * and reloads the logs. Synchronising, testing and editing accounts share one Save, while sending
 * has its own.
 */
import AttachFile from "@mui/icons-material/AttachFile";
import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import DraftsOutlined from "@mui/icons-material/DraftsOutlined";
import InboxOutlined from "@mui/icons-material/InboxOutlined";
import ListAlt from "@mui/icons-material/ListAlt";
import SendOutlined from "@mui/icons-material/SendOutlined";
import Sync from "@mui/icons-material/Sync";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSearchParams } from "react-router";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { putRecord, sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { known } from "../../core/format/known";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { BelowList } from "../../core/kit/page/BelowList";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { useAsk } from "../../core/kit/page/useAsk";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { AccountTests } from "./AccountTests";
import { EmailAccountDialog } from "./EmailAccountDialog";
import { EmailComposeDialog } from "./EmailComposeDialog";
import { EmailMessages } from "./EmailMessages";
import styles from "./EmailPage.module.css";
import {
  type EmailAccount,
  type EmailDraft,
  emailFolders,
  emptyDraft,
  type FolderKey,
  forward,
  listAccounts,
  listEmailLogs,
  listEmails,
  replyTo,
  sendEmail,
  syncFolder,
} from "./email";

/**
 * Typed by FolderKey, so a folder added there without an icon here fails to compile.
 */
const icons: Record<FolderKey, typeof Sync> = {
  INBOX: InboxOutlined,
  SENT: SendOutlined,
  Drafts: DraftsOutlined,
  Trash: DeleteOutline,
  ATTACHMENTS: AttachFile,
  LOGS: ListAlt,
};

/** The company's mailboxes: read, answer, write, and see what became of it. */
export default function EmailPage() {
  const { user } = useSession();
  // An empty string means that the page was opened without a conversation.
  const ticketId = useSearchParams()[0].get("ticketId") ?? "";
  const [chosenId, setChosenId] = useState<number>();
  const [folder, setFolder] = useState<FolderKey>("INBOX");
  // What stands in the search field; typing alone loads nothing.
  const [typed, setTyped] = useState("");
  // What the list is loaded with. It takes over the typed text on a search and on a change of
  // folder or account.
  const [search, setSearch] = useState("");
  // The wrapping object tells three cases apart: undefined is closed, an object without an account
  // adds one, and an object with an account edits it.
  const [edited, edit, closeEdited] = useOpened<{ account?: EmailAccount }>();
  // Coming from a conversation opens the dialog at once.
  const [composing, setComposing] = useState(Boolean(ticketId));
  const [draft, setDraft] = useState<EmailDraft>(() => emptyDraft(ticketId));
  /** What the draft was before somebody wrote in it. */
  const [begun, setBegun] = useState(draft);
  /** The message that it answers or forwards, if any. */
  const [about, setAbout] = useState("");
  const [files, setFiles] = useState<File[]>([]);
  const below = useOpensBelow();
  const ask = useAsk();
  const work = useSave();
  // Kept apart from work so that a running synchronisation or account test does not make the
  // compose dialog busy.
  const sending = useSave();
  // Compared by content, so typing a letter and deleting it again counts as nothing written. This
  // relies on the keys keeping their order, which they do because the dialog changes a draft by
  // spreading it.
  const written = files.length > 0 || JSON.stringify(draft) !== JSON.stringify(begun);
  // The draft outlives its dialog.
  useKeepPage(written);

  const accounts = useLoad("accounts", listAccounts);
  // Empty while the accounts are loading, so nothing is chosen before there is a list.
  const [first] = accounts.data ?? [];
  // E-mails go on leaving from the same account, whatever order they are listed in.
  if (first && !chosenId) setChosenId(first.id);
  // A chosen id that is not in the list gives no account, which disables writing, editing and
  // synchronising.
  const account = accounts.data?.find(({ id }) => sameId(id, chosenId ?? first?.id));
  const address = accounts.data ? account?.email : known(undefined);
  const showsLogs = folder === "LOGS";
  // Loaded in whichever folder the page stands, with a key that names only the conversation.
  const logs = useLoad(`logs:${ticketId}`, (signal) => listEmailLogs(ticketId, signal));
  // The key is null without an account and while the logs are shown, so the 0 is there for the
  // type only. Otherwise it names all that the list depends on, such as [3,"INBOX","boleto"], and
  // a change to one part asks for another list. JSON keeps the parts apart whatever is typed in
  // the search.
  const messages = useLoad(
    account && !showsLogs ? JSON.stringify([account.id, folder, search]) : null,
    (signal) => listEmails(account?.id ?? 0, folder, search, signal),
  );

  const open = (key: FolderKey) => {
    setFolder(key);
    // What stands in the field is what the list answers.
    setSearch(typed);
    // The logs' key does not change with the folder, so opening them has to ask for fresh ones.
    if (key === "LOGS") logs.reload();
  };
  const look = () => {
    // The same search again leaves the key as it was and would load nothing, so it is reloaded by
    // hand. A different text changes the key and loads by itself.
    if (typed === search) messages.reload();
    setSearch(typed);
  };
  // Draft and starting state are set together, which is what makes the draft count as unwritten.
  // Setting only one of them would bring up the question about discarding for an e-mail nobody has
  // touched.
  const begin = (next: EmailDraft, of = "") => {
    setDraft(next);
    setBegun(next);
    setAbout(of);
    setFiles([]);
  };
  // Whoever comes back without the conversation writes of none.
  const [addressed, setAddressed] = useState(ticketId);
  // Runs during rendering when the address names another conversation; storing the new id first
  // ends the repetition.
  if (addressed !== ticketId) {
    setAddressed(ticketId);
    // An e-mail that somebody has written in stays, along with the conversation it was begun for.
    if (!written) begin(emptyDraft(ticketId));
  }
  /** Goes on with what was written; an answer that nobody has written in keeps its customer out of the next e-mail. */
  const write = () => {
    if (!written) begin(emptyDraft(ticketId));
    setComposing(true);
  };
  // Opens the dialog for a reply or a forward. If message 12 is being answered and the dialog was
  // closed, "reply 12" again matches and the written draft is shown as it was. "forward 12" does
  // not match and begins anew.
  const compose = async (next: EmailDraft, of: string) => {
    // Whoever has closed it to look at the message again goes on writing.
    const goesOn = written && of === about;
    // There is something to ask about only if the draft has text and the new one would not hold
    // the same text.
    const loses = written && !goesOn && draft.text.trim() && draft.text !== next.text;
    // Refusing leaves the draft, its files and the dialog as they are.
    if (loses && !(await ask("Descartar o e-mail começado?", "O que foi escrito nele será perdido."))) return;
    if (!goesOn) begin(next, of);
    setComposing(true);
  };

  // Names what is being synchronised, such as "3 INBOX", so the button spins only while that
  // account and folder are in view.
  const synced = `${account?.id} ${folder}`;
  const sync = async () => {
    if (!account) return;
    // The toast waits for the count, so it appears only after the folder has been read.
    const read = async () => {
      toast.success(`${await syncFolder(account.id, folder)} e-mails sincronizados.`);
    };
    // After a failure the lists are not loaded again.
    if (!(await work.run(read, { record: synced, action: "sync" }))) return;
    messages.reload();
    logs.reload();
  };

  const send = async () => {
    // Accounts that are not loaded are told apart from having none: the first is worth another
    // try, the second needs an account to be added.
    if (!accounts.data) {
      accounts.reload();
      return toast.error("As contas de e-mail ainda não foram carregadas. Tente de novo em instantes.");
    }
    if (!account) return toast.error("Cadastre e selecione uma conta de e-mail antes de enviar.");
    // A failed sending returns before anything is cleared, so the dialog stays open with the draft
    // and the files.
    if (!(await sending.run(() => sendEmail(account.id, draft, files)))) return;
    toast.success("E-mail entrou na fila de envio.");
    // Also empties the files, after which the page no longer counts as holding something written.
    begin(emptyDraft(ticketId));
    setComposing(false);
    open("SENT");
    // Needed besides open, which reloads the logs only when it goes to them.
    logs.reload();
  };

  const label = emailFolders.find(({ key }) => key === folder)?.label;
  return (
    <MainContainer>
      <PageHeader
        title="E-mails"
        description="Atendimento por e-mail com IMAP/SMTP, filas, anexos e historico vinculado ao rare."
        right={
          <div className={styles.files}>
            <Chip label={address ?? "Nenhuma conta"} />
            <IconButtonWithSpinner
              title="Sincronizar pasta atual"
              aria-label="Sincronizar pasta atual"
              loading={work.isSaving({ record: synced })}
              disabled={!account || showsLogs || folder === "ATTACHMENTS"}
              onClick={() => void sync()}
            >
              <Sync />
            </IconButtonWithSpinner>
          </div>
        }
      />
      <div className={styles.mailbox}>
        <aside className={styles.side}>
          <Button variant="contained" disabled={!account} onClick={write}>
            Novo e-mail
          </Button>
          <Button variant="outlined" onClick={() => edit({})}>
            Adicionar conta
          </Button>
          <TextField
            select
            size="small"
            label="Conta"
            disabled={!account}
            value={account?.id ?? ""}
            onChange={({ target }) => {
              // The id is stored as a number, whatever form the select field hands it over in.
              setChosenId(Number(target.value));
              // As with a folder, the other account's list answers to the text that stands in the
              // field.
              setSearch(typed);
            }}
          >
            {(accounts.data ?? []).map(({ id, name, email }) => (
              <MenuItem key={id} value={id}>
                {name} - {email}
              </MenuItem>
            ))}
          </TextField>
          <Button disabled={!account} onClick={() => edit({ account })}>
            Editar conta
          </Button>
          <AccountTests account={account} sendText="Enviar teste" work={work} onTested={logs.reload} />
          <nav className={styles.folders} aria-label="Pastas">
            {emailFolders.map(({ key, label: name }) => {
              // Held under a capitalised name because JSX would take a lowercase one for an HTML
              // tag.
              const Icon = icons[key];
              return (
                <button
                  key={key}
                  type="button"
                  aria-current={key === folder ? "page" : undefined}
                  onClick={() => {
                    open(key);
                    below.show();
                  }}
                >
                  <Icon fontSize="small" />
                  {name}
                </button>
              );
            })}
          </nav>
        </aside>
        <BelowList below={below} label={label ?? ""} backText="Voltar às pastas" className={styles.pane}>
          <header>
            <div>
              <strong>{label}</strong>
              <span className={styles.under}>{address ?? "Nenhuma conta selecionada"}</span>
            </div>
            {!showsLogs && (
              <form
                role="search"
                onSubmit={(event) => {
                  // Without this the browser would submit the form itself and load the page anew.
                  event.preventDefault();
                  look();
                }}
              >
                <TextField
                  type="search"
                  size="small"
                  placeholder="Pesquisar e-mails"
                  value={typed}
                  onChange={({ target }) => setTyped(target.value)}
                  slotProps={{ htmlInput: { "aria-label": "Pesquisar e-mails" } }}
                />
                <Button type="submit" disabled={!account}>
                  Buscar
                </Button>
              </form>
            )}
          </header>
          {showsLogs && <LoadNotice of={logs} rows={6} />}
          {showsLogs && logs.data?.length === 0 && (
            <p className={styles.nothing}>Nenhum log de e-mail encontrado.</p>
          )}
          {showsLogs && (
            <ul className={styles.logs}>
              {logs.data?.map((log) => {
                const { id, action, status, subject, recipient, error } = log;
                // The frame puts the replacement text in a list item too, since it stands directly
                // in the list.
                return (
                  <RowBoundary key={id} record={log} frame={(text) => <li>{text}</li>}>
                    <li>
                      {action} - {status} - {subject || "sem assunto"}
                      <span className={styles.under}>
                        {recipient} {error && `Erro: ${error}`}
                      </span>
                    </li>
                  </RowBoundary>
                );
              })}
            </ul>
          )}
          {!showsLogs && !account && accounts.data && (
            <p className={styles.nothing}>
              Cadastre ou selecione uma conta de e-mail para visualizar as mensagens.
            </p>
          )}
          {!showsLogs && (
            <LoadNotice of={accounts} rows={6} unread="Não foi possível carregar as contas de e-mail." />
          )}
          {!showsLogs && account && (
            <EmailMessages
              key={`${account.id}:${folder}`}
              messages={messages}
              onReply={(message) =>
                void compose(replyTo(message, draft, { ticketId, own: account.email }), `reply ${message.id}`)
              }
              onForward={(message) => void compose(forward(message, ticketId), `forward ${message.id}`)}
            />
          )}
        </BelowList>
      </div>
      {edited && (
        <EmailAccountDialog
          record={edited.account}
          userId={user.id}
          work={work}
          onTested={logs.reload}
          onClose={closeEdited}
          onSaved={(saved) => {
            // An account that was just added or edited becomes the one in view.
            setChosenId(saved.id);
            // Puts the account into the list at once, so that its id is found there before the
            // reload answers. A list that has not been loaded stays unloaded, rather than seeming
            // to consist of this one account.
            accounts.setData((held) => held && putRecord(held, saved));
            // Replaces the record assembled from the form with what the server holds.
            accounts.reload();
          }}
        />
      )}
      {composing && (
        <EmailComposeDialog
          draft={draft}
          files={files}
          sending={sending.saving}
          onChange={setDraft}
          onFiles={setFiles}
          onClose={() => setComposing(false)}
          onSend={() => void send()}
        />
      )}
    </MainContainer>
  );
}
