/*
 * Plays the e-mail side of a company: accounts, messages and a log are held as company state, and
 * no route here opens a connection to a mail server. Messages point to their account by accountId
 * and to a folder by mailbox. Routes that act on an account look it up within the signed-in
 * company first, then add messages or log entries. New ones go to the front, so what was synced or
 * sent last is listed first.
 */
import type { EmailAccount, EmailLog, EmailMessage } from "../../src/channels/emails/email";
import { matches } from "../collection";
import { readForm } from "../forms";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";

/**
 * The two added fields tie a message to an account and a folder. The messages route filters by
 * them and strips them from its answer.
 */
interface Kept extends EmailMessage {
  accountId: number;
  mailbox: string;
}

interface Post {
  accounts: (EmailAccount & { password?: string })[];
  messages: Kept[];
  logs: (EmailLog & { ticketId?: string })[];
}

const arriving = [
  {
    from: "marina.duarte@cliente.example",
    subject: "Boleto de dezembro",
    textBody: "Bom dia!\n\nAinda não recebi o boleto deste mês. Podem reenviar?\n\nMarina",
  },
  {
    from: "sindico@jardimdasflores.example",
    subject: "Proposta para o condomínio",
    textBody: "Olá,\n\nSegue a lista dos apartamentos interessados no plano de 500 mega.",
    attachments: [{ filename: "apartamentos.xlsx" }],
  },
  {
    from: "rogerio@oficina.example",
    subject: "Visita técnica",
    textBody: "Boa tarde. A internet caiu de novo depois da chuva. Quando vocês conseguem vir?",
  },
];

/**
 * Gives an account its first messages. The step of 5,400,000 ms is 90 minutes, so the three
 * messages are dated 90, 180 and 270 minutes ago. That puts the newest first, the order that later
 * calls of unshift keep up.
 */
const inbox = (account: EmailAccount): Kept[] =>
  arriving.map((message, place) => ({
    ...message,
    id: nextId("email"),
    accountId: account.id,
    mailbox: "INBOX",
    to: [{ address: account.email }],
    receivedAt: new Date(Date.now() - (place + 1) * 5_400_000).toISOString(),
  }));

const held = companyState<Post>((company) => {
  // A company that was made for one story begins without a mailbox.
  if (company.contacts.length < 50) return { accounts: [], messages: [], logs: [] };
  // Built before the return because inbox needs its id and address to link the messages to it. A
  // company without users leaves userId null.
  const account: EmailAccount = {
    id: nextId("emailAccount"),
    userId: company.users[0]?.id ?? null,
    name: "Atendimento",
    fromName: company.name,
    email: "atendimento@conectafibra.example",
    username: "atendimento@conectafibra.example",
    imapHost: "imap.conectafibra.example",
    imapPort: 993,
    imapSecure: true,
    smtpHost: "smtp.conectafibra.example",
    smtpPort: 465,
    smtpSecure: true,
    signature: "",
    active: true,
  };
  return { accounts: [account], messages: inbox(account), logs: [] };
});

const resource: Resource = (app) => {
  // Searches just the accounts of the given company, so an id that belongs to another company
  // isn't among them.
  const find = (company: Company, id: string | number) => findById(held(company).accounts, id);
  // Puts the entry at the front under a fresh id. The optional ticketId is what the logs route
  // compares when it is asked for one ticket.
  const log = (company: Company, entry: Omit<EmailLog, "id"> & { ticketId?: string }) =>
    held(company).logs.unshift({ id: nextId("emailLog"), ...entry });

  app.get("/emails/accounts", async (request) =>
    held(signedIn(request).company).accounts.map(({ password: _password, ...account }) => account),
  );

  app.post<{ Body: EmailAccount & { password?: string } }>("/emails/accounts", async (request) => {
    const { company } = signedIn(request);
    if (!request.body.password) refuse(400, "Informe a senha.");
    // The fresh id comes after the spread, so an id in the body can't take its place.
    const account = { ...request.body, id: nextId("emailAccount") };
    held(company).accounts.push(account);
    // A new account starts with the same three messages as the first one, addressed to its own
    // e-mail.
    held(company).messages.push(...inbox(account));
    return { id: account.id };
  });

  app.put<{ Params: { id: string }; Body: Partial<EmailAccount> }>(
    "/emails/accounts/:id",
    async (request) => {
      const account = find(signedIn(request).company, request.params.id);
      // Changes the stored account in place, so nothing has to be written back. Fields absent from
      // the body keep their values, and the stored id is written last so that the body can't
      // change it.
      Object.assign(account, request.body, { id: account.id });
      return { id: account.id };
    },
  );

  app.post<{ Params: { id: string } }>("/emails/accounts/:id/test", async (request) => {
    const { company } = signedIn(request);
    const { email, imapHost } = find(company, request.params.id);
    // An IMAP host with "errado" in its name plays a server that doesn't answer; with other hosts
    // the test succeeds and error stays null.
    const error = imapHost.includes("errado") ? "O servidor IMAP não respondeu." : null;
    // Logged before the refusal, so that a failed test leaves an entry too.
    log(company, { action: "test", status: error ? "error" : "success", recipient: email, error });
    if (error) refuse(400, error);
    return {};
  });

  app.post<{ Params: { id: string }; Body: { to: string } }>(
    "/emails/accounts/:id/send-test",
    async (request) => {
      const { company } = signedIn(request);
      // The result isn't used: the call matters only for how findById treats an id that isn't
      // there.
      find(company, request.params.id);
      log(company, { action: "send-test", status: "success", subject: "Teste", recipient: request.body.to });
      return {};
    },
  );

  app.post<{ Params: { id: string }; Querystring: { mailbox: string } }>(
    "/emails/accounts/:id/sync",
    async (request) => {
      const { company } = signedIn(request);
      const account = find(company, request.params.id);
      // Each call invents one message in the mailbox that was asked for, which is why the answer
      // counts exactly 1.
      held(company).messages.unshift({
        id: nextId("email"),
        accountId: account.id,
        mailbox: request.query.mailbox,
        from: "novo@cliente.example",
        to: [account.email],
        subject: "Quero contratar",
        textBody: "Vocês atendem no bairro Boa Vista?",
        receivedAt: new Date().toISOString(),
      });
      return { synced: 1 };
    },
  );

  app.get<{ Querystring: { accountId: string; mailbox: string; search?: string; hasAttachments?: string } }>(
    "/emails/messages",
    async (request) => {
      const { accountId, mailbox, search, hasAttachments } = request.query;
      // The account must match, while the other conditions apply only when given. "ALL" takes in
      // each mailbox of that account, sent messages included, and an empty hasAttachments lets
      // messages without attachments through.
      return held(signedIn(request).company)
        .messages.filter(
          (message) =>
            message.accountId === Number(accountId) &&
            (mailbox === "ALL" || message.mailbox === mailbox) &&
            (!hasAttachments || Boolean(message.attachments?.length)) &&
            matches(search, [message.subject, message.from, message.textBody]),
        )
        .map(({ accountId: _account, mailbox: _mailbox, ...message }) => message);
    },
  );

  app.get<{ Querystring: { ticketId?: string } }>("/emails/logs", async (request) => {
    const { ticketId } = request.query;
    // Without a ticketId the whole log is returned. With one, only entries that carry the same id
    // remain, and those come from the send route.
    return held(signedIn(request).company).logs.filter((entry) => !ticketId || entry.ticketId === ticketId);
  });

  app.post("/emails/send", async (request) => {
    const { company } = signedIn(request);
    const { text, files } = await readForm(request, company, "emails/");
    const account = find(company, text("accountId") ?? "");
    const to = text("to") ?? "";
    // Looks for an @ in the whole text before it is split, so a list of recipients passes as soon
    // as one of them has it.
    if (!to.includes("@")) refuse(400, "Destinatário inválido.");
    const subject = text("subject") ?? "";
    // Stored under "SENT" with sentAt where arriving messages have receivedAt. The recipients are
    // separated by commas, so a text with one comma gives two entries, each trimmed of the spaces
    // around it.
    held(company).messages.unshift({
      id: nextId("email"),
      accountId: account.id,
      mailbox: "SENT",
      from: account.email,
      to: to.split(",").map((address) => ({ address: address.trim() })),
      subject,
      textBody: text("text") ?? "",
      attachments: files.map(({ name }) => ({ filename: name })),
      sentAt: new Date().toISOString(),
    });
    const ticketId = text("ticketId");
    // The recipient is logged as the unsplit text. The spread adds ticketId only when the form has
    // one, so other entries lack the field altogether.
    log(company, { action: "send", status: "queued", subject, recipient: to, ...(ticketId && { ticketId }) });
    return {};
  });
};

export default resource;
