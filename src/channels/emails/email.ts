/*
 * Turns received messages into new drafts and carries mailboxes, messages and logs to and from the
 * `/emails` routes. The draft helpers are pure: a message goes in, and an `EmailDraft` laid over
 * `emptyDraft` comes out, which `sendEmail` later converts to form data. No mailbox is remembered
 * here, so callers pass the account id or their own address each time. The functions that read
 * lists also take an `AbortSignal`, with which a caller can give up a request it no longer needs.
 */
import { asList } from "../../core/data/records";
import { api, body, longWork, repeatable, traceless } from "../../core/http/api";

/** A mailbox that belongs to one of the company's people. */
export interface EmailAccount {
  id: number;
  userId?: number | string | null;
  name: string;
  fromName?: string | null;
  email: string;
  username: string;
  imapHost: string;
  imapPort?: number | string | null;
  imapSecure?: boolean;
  smtpHost: string;
  smtpPort?: number | string | null;
  smtpSecure?: boolean;
  signature?: string | null;
  active?: boolean;
}

export interface EmailMessage {
  id: number;
  subject?: string | null;
  from?: string | null;
  /**
   * Comes in several shapes, even mixed within one list; `recipientsOf` evens them out.
   */
  to?: (string | { address?: string })[] | string | null;
  textBody?: string | null;
  attachments?: { filename?: string; name?: string }[] | null;
  receivedAt?: string | null;
  sentAt?: string | null;
  createdAt?: string | null;
  account?: { email?: string } | null;
}

export interface EmailLog {
  id: number;
  action: string;
  status: string;
  subject?: string | null;
  recipient?: string | null;
  error?: string | null;
}

/** The back end's own spelling of its mailboxes. */
export type FolderKey = "INBOX" | "SENT" | "Drafts" | "Trash" | "ATTACHMENTS" | "LOGS";

export const emailFolders: { key: FolderKey; label: string }[] = [
  { key: "INBOX", label: "Recebidos" },
  { key: "SENT", label: "Enviados" },
  { key: "Drafts", label: "Rascunhos" },
  { key: "Trash", label: "Lixeira" },
  { key: "ATTACHMENTS", label: "Anexos" },
  { key: "LOGS", label: "Logs" },
];

export const senderOf = ({ from, account }: EmailMessage): string => from || account?.email || "";

/**
 * Wrapping and flattening lets one path serve all shapes: a single text becomes a list of one, a
 * list loses its extra level, and null ends as an empty list and so as "". Records without an
 * address are dropped before joining, so no stray comma is left.
 */
export const recipientsOf = ({ to }: EmailMessage): string =>
  [to ?? []]
    .flat()
    .map((one) => (typeof one === "string" ? one : one.address))
    .filter(Boolean)
    .join(", ");

export const dateOf = ({ receivedAt, sentAt, createdAt }: EmailMessage) => receivedAt || sentAt || createdAt;

export interface EmailDraft {
  to: string;
  cc: string;
  bcc: string;
  subject: string;
  text: string;
  ticketId: string;
}

/**
 * An empty `ticketId` stands for a mail without a ticket; `sendEmail` then leaves the field out.
 */
export const emptyDraft = (ticketId: string): EmailDraft => ({
  to: "",
  cc: "",
  bcc: "",
  subject: "",
  text: "",
  ticketId,
});

/** "Ana <ana@a.example>" and "ana@a.example" are the same. */
const addressIn = (text: string | null | undefined) =>
  (/<([^<>]+)>/.exec(text ?? "")?.[1] ?? text ?? "").trim().toLowerCase();

/** What the company has sent itself is answered to whoever got it. */
const answeredTo = (message: EmailMessage, own: string): string => {
  const isOwn = message.from && addressIn(message.from) === addressIn(own);
  // An own message without usable recipients yields "" from `recipientsOf` and falls through to
  // its sender.
  return (isOwn && recipientsOf(message)) || message.from || "";
};

/** An answer goes to the sender alone. It keeps a text that was written for nobody yet. */
export const replyTo = (
  message: EmailMessage,
  held: EmailDraft,
  { ticketId, own }: { ticketId: string; own: string },
): EmailDraft => ({
  ...emptyDraft(ticketId),
  to: answeredTo(message, own),
  subject: `Re: ${message.subject ?? ""}`,
  text: held.to ? "" : held.text,
});

/**
 * The recipient stays empty for the user to fill in. The blank lines at the start leave room to
 * write above the quoted text. The draft has no place for files, so attachments of the message do
 * not come along.
 */
export const forward = ({ subject, textBody }: EmailMessage, ticketId: string): EmailDraft => ({
  ...emptyDraft(ticketId),
  subject: `Enc: ${subject ?? ""}`,
  text: `\n\n---- Mensagem encaminhada ----\n${textBody ?? ""}`,
});

const path = "/emails";
const account = (id: number, rest = "") => `${path}/accounts/${id}${rest}`;

export const listAccounts = (signal: AbortSignal) =>
  api.get<EmailAccount[]>(`${path}/accounts`, { signal }).then(({ data }) => asList(data));

/**
 * "ATTACHMENTS" is not sent as a mailbox: it becomes "ALL" with `hasAttachments: true`. For
 * "INBOX" the spread of `false` adds nothing, so that parameter is absent rather than false.
 */
export const listEmails = (accountId: number, folder: FolderKey, search: string, signal: AbortSignal) =>
  api
    .get<EmailMessage[]>(`${path}/messages`, {
      signal,
      params: {
        accountId,
        mailbox: folder === "ATTACHMENTS" ? "ALL" : folder,
        search,
        ...(folder === "ATTACHMENTS" && { hasAttachments: true }),
      },
    })
    .then(({ data }) => asList(data));

/**
 * Without a ticket the parameter is omitted altogether instead of being sent empty.
 */
export const listEmailLogs = (ticketId: string, signal: AbortSignal) =>
  api
    .get<EmailLog[]>(`${path}/logs`, { signal, params: ticketId ? { ticketId } : {} })
    .then(({ data }) => asList(data));

/** An empty password keeps the stored one. */
export function saveAccount(
  id: number | undefined,
  { password, ...form }: Partial<EmailAccount> & { password: string },
): Promise<{ id?: number }> {
  // The password is taken out of the form first, so an empty one is missing from the request and
  // not sent as "".
  const sent = password ? { ...form, password } : form;
  // Without an id a new account is posted; with one, the existing account is put.
  return (id ? api.put(account(id), sent) : api.post(`${path}/accounts`, sent)).then(body);
}

export const testAccount = (id: number) =>
  api.post<{ message?: string }>(account(id, "/test"), undefined, traceless).then(body);

export const sendTestEmail = ({ id, email }: EmailAccount) =>
  api.post<{ message?: string }>(account(id, "/send-test"), { to: email }, traceless).then(body);

/**
 * Asks for at most 30 through the query, with no body. `params` stands after the spreads so that
 * neither of them can replace it. An answer without a count reads as 0.
 */
export const syncFolder = (id: number, mailbox: FolderKey) =>
  api
    .post<{ synced?: number }>(account(id, "/sync"), undefined, {
      ...repeatable,
      ...longWork,
      params: { mailbox, limit: 30 },
    })
    .then(({ data }) => data.synced ?? 0);

/**
 * `ticketId` is split off because it is the one draft field that may be left out; the others are
 * sent even when empty.
 */
export function sendEmail(accountId: number, { ticketId, ...draft }: EmailDraft, files: File[]) {
  const form = new FormData();
  form.append("accountId", String(accountId));
  for (const name of ["to", "cc", "bcc", "subject", "text"] as const) form.append(name, draft[name]);
  if (ticketId) form.append("ticketId", ticketId);
  // Appending under the same name adds a part each time, so several files travel side by side
  // instead of replacing one another.
  for (const file of files) form.append("attachments", file);
  return api.post(`${path}/send`, form);
}
