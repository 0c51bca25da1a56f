import AttachFile from "@mui/icons-material/AttachFile";
import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import DraftsOutlined from "@mui/icons-material/DraftsOutlined";
import InboxOutlined from "@mui/icons-material/InboxOutlined";
import ListAlt from "@mui/icons-material/ListAlt";
import SendOutlined from "@mui/icons-material/SendOutlined";
import Sync from "@mui/icons-material/Sync";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSearchParams } from "react-router";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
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
  sendTestEmail,
  syncFolder,
  testAccount,
} from "./email";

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
  const ticketId = useSearchParams()[0].get("ticketId") ?? "";
  const [chosenId, setChosenId] = useState<number>();
  const [folder, setFolder] = useState<FolderKey>("INBOX");
  const [typed, setTyped] = useState("");
  const [search, setSearch] = useState("");
  const [edited, setEdited] = useState<{ account?: EmailAccount } | null>(null);
  const [composing, setComposing] = useState(Boolean(ticketId));
  const [draft, setDraft] = useState<EmailDraft>(() => emptyDraft(ticketId));
  const [files, setFiles] = useState<File[]>([]);
  const testing = useSave();
  const syncing = useSave();
  const sending = useSave();

  const accounts = useLoad("accounts", listAccounts);
  const account = accounts.data?.find(({ id }) => id === chosenId) ?? accounts.data?.[0];
  const showsLogs = folder === "LOGS";
  const logs = useLoad(`logs:${ticketId}`, (signal) => listEmailLogs(ticketId, signal));
  const messages = useLoad(
    account && !showsLogs ? JSON.stringify([account.id, folder, search]) : null,
    (signal) => listEmails(account?.id ?? 0, folder, search, signal),
  );

  const open = (key: FolderKey) => {
    setFolder(key);
    if (key === "LOGS") logs.reload();
  };
  const look = () => {
    if (typed === search) messages.reload();
    setSearch(typed);
  };
  const compose = (next: EmailDraft, held: File[] = []) => {
    setDraft(next);
    setFiles(held);
    setComposing(true);
  };

  const check = ({ id }: EmailAccount, work: () => Promise<{ message?: string }>, fallback: string) =>
    testing.run(
      async () => {
        toast.success((await work()).message ?? fallback);
        logs.reload();
      },
      { record: id, action: "test" },
    );
  const test = (one: EmailAccount) =>
    void check(one, () => testAccount(one.id), "Conexao IMAP/SMTP validada com sucesso.");
  const sendTest = (one: EmailAccount) =>
    void check(one, () => sendTestEmail(one), "E-mail de teste enviado.");

  const sync = () =>
    syncing.run(
      async () => {
        if (!account) return;
        toast.success(`${await syncFolder(account.id, folder)} e-mails sincronizados.`);
        messages.reload();
        logs.reload();
      },
      { action: "sync" },
    );

  const send = async () => {
    if (!account) return toast.error("Cadastre e selecione uma conta de e-mail antes de enviar.");
    if (!(await sending.run(() => sendEmail(account.id, draft, files)))) return;
    toast.success("E-mail entrou na fila de envio.");
    setDraft(emptyDraft(ticketId));
    setFiles([]);
    setComposing(false);
    open("SENT");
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
            <Chip label={account?.email ?? "Nenhuma conta"} />
            <IconButton
              title="Sincronizar pasta atual"
              aria-label="Sincronizar pasta atual"
              disabled={!account || syncing.saving || showsLogs || folder === "ATTACHMENTS"}
              onClick={() => void sync()}
            >
              <Sync />
            </IconButton>
          </div>
        }
      />
      <div className={styles.mailbox}>
        <aside className={styles.side}>
          <Button variant="contained" disabled={!account} onClick={() => setComposing(true)}>
            Novo e-mail
          </Button>
          <Button variant="outlined" onClick={() => setEdited({})}>
            Adicionar conta
          </Button>
          <TextField
            select
            size="small"
            label="Conta"
            disabled={!account}
            value={account?.id ?? ""}
            onChange={({ target }) => setChosenId(Number(target.value))}
          >
            {(accounts.data ?? []).map(({ id, name, email }) => (
              <MenuItem key={id} value={id}>
                {name} - {email}
              </MenuItem>
            ))}
          </TextField>
          <Button disabled={!account} onClick={() => setEdited({ account })}>
            Editar conta
          </Button>
          <Button disabled={!account || testing.saving} onClick={() => account && test(account)}>
            Testar conexão
          </Button>
          <Button disabled={!account || testing.saving} onClick={() => account && sendTest(account)}>
            Enviar teste
          </Button>
          <nav className={styles.folders} aria-label="Pastas">
            {emailFolders.map(({ key, label: name }) => {
              const Icon = icons[key];
              return (
                <button
                  key={key}
                  type="button"
                  aria-current={key === folder ? "page" : undefined}
                  onClick={() => open(key)}
                >
                  <Icon fontSize="small" />
                  {name}
                </button>
              );
            })}
          </nav>
        </aside>
        <section className={styles.pane} aria-label={label}>
          <header>
            <div>
              <strong>{label}</strong>
              <span className={styles.under}>{account?.email ?? "Nenhuma conta selecionada"}</span>
            </div>
            {!showsLogs && (
              <form
                role="search"
                onSubmit={(event) => {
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
          {showsLogs && Boolean(logs.error) && !logs.data && <LoadFailure onRetry={logs.reload} />}
          {showsLogs && logs.data?.length === 0 && (
            <p className={styles.nothing}>Nenhum log de e-mail encontrado.</p>
          )}
          {showsLogs && (
            <ul className={styles.logs}>
              {logs.data?.map(({ id, action, status, subject, recipient, error }) => (
                <li key={id}>
                  {action} - {status} - {subject || "sem assunto"}
                  <span className={styles.under}>
                    {recipient} {error && `Erro: ${error}`}
                  </span>
                </li>
              ))}
            </ul>
          )}
          {!showsLogs && !account && accounts.data && (
            <p className={styles.nothing}>
              Cadastre ou selecione uma conta de e-mail para visualizar as mensagens.
            </p>
          )}
          {!showsLogs && Boolean(accounts.error) && !accounts.data && (
            <LoadFailure onRetry={accounts.reload} />
          )}
          {!showsLogs && account && (
            <EmailMessages
              key={`${account.id}:${folder}`}
              messages={messages}
              onReply={(message) => compose(replyTo(message, draft, ticketId))}
              onForward={(message) => compose(forward(message, ticketId))}
            />
          )}
        </section>
      </div>
      {edited && (
        <EmailAccountDialog
          record={edited.account}
          userId={user.id}
          testing={testing.saving}
          onTest={test}
          onSendTest={sendTest}
          onClose={() => setEdited(null)}
          onSaved={(id) => {
            setChosenId(id);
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
