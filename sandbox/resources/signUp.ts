/*
 * Registers a company with its first administrator and has that person's address confirmed by
 * mail. Registration and the resend route both use sendConfirmation, which stores a random token
 * for the address and mails the link. The confirm route trades the token for emailConfirmed.
 * Tokens live in memory, so links from before a restart no longer work.
 */
import { randomUUID } from "node:crypto";
import { sendMail } from "../outbox";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { addCompany } from "../world/createCompany";
import { addPerson } from "../world/people";
import { findPerson, world } from "../world/world";

interface Registration {
  name: string;
  email: string;
  password: string;
  confirmPassword: string;
  document: string;
  phone: string;
}

/** The addresses that wait for their confirmation, by the token in their link. */
const confirmations = new Map<string, string>();

/**
 * Adds a token without removing former ones, so an earlier link still works after a resend.
 */
function sendConfirmation(address: string): void {
  const token = randomUUID();
  confirmations.set(token, address);
  sendMail({ to: address, subject: "Confirme seu e-mail", path: `/confirm-email?token=${token}` });
}

/** A company that has just signed up holds its administrator and nothing else. */
function openCompany({ name, email, password }: Registration): void {
  // The form has a single name, which serves both the company and its administrator.
  const company = addCompany(world, { name });
  addPerson(company, {
    name,
    email,
    password,
    profile: "admin",
    allTicket: "enabled",
    emailConfirmed: false,
  });
}

const signUp: Resource = (app) => {
  app.post<{ Body: Registration }>("/auth/register", async ({ body }) => {
    // Both checks come before openCompany, so a refused registration leaves neither a company nor
    // a person behind.
    if (findPerson(({ email }) => email === body.email)) refuse(400, "ERR_EMAIL_ALREADY_EXISTS");
    if (!body.password || body.password !== body.confirmPassword) refuse(400, "As senhas nao conferem");
    openCompany(body);
    sendConfirmation(body.email);
    return { email: body.email, confirmationEmailSent: true, confirmationEmailPending: false };
  });

  app.post<{ Body: { email?: string } }>("/auth/resend-confirmation", async ({ body }) => {
    // Compares with false itself, so a person whose emailConfirmed is undefined gets no mail.
    const found = findPerson(({ email, emailConfirmed }) => email === body.email && emailConfirmed === false);
    if (found) sendConfirmation(found.user.email);
    // The answer is the same whether or not somebody was found, so it does not tell if the address
    // is waiting for confirmation.
    return { message: "Enviamos um novo link de confirmacao." };
  });

  // A link works once.
  app.get<{ Querystring: { token?: string } }>("/auth/confirm-email", async ({ query }) => {
    const address = confirmations.get(query.token ?? "");
    // The token holds only an address, so the person is looked up now; if nobody has that address
    // any more, the link is refused like an unknown one.
    const found = address && findPerson(({ email }) => email === address);
    if (!found) return refuse(400, "ERR_INVALID_CONFIRMATION_TOKEN");
    confirmations.delete(query.token ?? "");
    found.user.emailConfirmed = true;
    return { message: "Seu e-mail foi confirmado. Agora voce ja pode entrar." };
  });
};

export default signUp;
