import type { Contact } from "../../administration/contacts/contact";
import { sessionCardStatus } from "../../channels/connections/cardStatus";
import { isOfficialConnection } from "../../channels/connections/connectionProvider";
import type { Whatsapp } from "../../channels/connections/whatsapp";
import { numericId, sameId } from "../../core/data/records";
import { api, body, repeatable } from "../../core/http/api";
import { asFailure } from "../../core/http/failure";
import type { Ticket } from "../tickets/ticket";

/** Connections over the official interface answer whatever status they show. */
export const isConnectionUsable = (connection: Whatsapp): boolean =>
  connection.isActive !== false &&
  (sessionCardStatus(connection.status) === "online" || isOfficialConnection(connection));

/** A connection without queues of its own serves all of them. */
export function connectionServesQueue({ queues }: Whatsapp, queueId: unknown): boolean {
  const served = (queues ?? []).flatMap(({ id }) => numericId(id) ?? []);
  return !numericId(queueId) || !served.length || served.some((id) => sameId(id, queueId));
}

/** The connection that is meant: the chosen one while it fits, else the agent's own, else the first that fits. */
export function pickConnection(
  connections: Whatsapp[],
  queueId: unknown,
  chosenId: unknown,
  ownId: unknown,
): Whatsapp | undefined {
  const fitting = connections.filter(
    (connection) => isConnectionUsable(connection) && connectionServesQueue(connection, queueId),
  );
  const find = (id: unknown) => fitting.find((connection) => sameId(connection.id, id));
  return find(chosenId) ?? find(ownId) ?? fitting[0];
}

/** A telephone number as people write it, with its area code. */
export function isPhoneValid(text: string): boolean {
  const digits = text.replace(/\D/g, "").length;
  return digits >= 10 && digits <= 15 && /^[\d\s+().-]+$/.test(text);
}

/** What the contact dialog begins with when somebody searched in vain. */
export function contactFromText(text: string): { name: string; number?: string } {
  const digits = text.replace(/\D/g, "");
  return digits.length >= 10 ? { name: text, number: digits } : { name: text };
}

interface NewTicket {
  queueId: number | null;
  whatsappId: number | null;
  userId: number;
  /** A known contact, or else a number whose contact is found or made. */
  recipient: Pick<Contact, "id"> | { number: string; name: string };
}

/** A refusal may come as an answer, or with an error status. */
interface Refusal {
  error?: unknown;
  type?: string;
  message?: unknown;
  ticket?: Partial<Ticket>;
}

export async function createTicket({ recipient, ...routing }: NewTicket): Promise<Ticket> {
  const who =
    "id" in recipient
      ? { contactId: recipient.id }
      : { number: recipient.number, contactName: recipient.name };
  const sent = { ...routing, status: "open", ...who };
  // A contact that has a conversation gets no second one.
  const config = { ...repeatable, timeout: 15_000 };
  const answer = await api.post<Ticket & Refusal>("/tickets", sent, config).then(body);
  if (!answer.error) return answer;
  const message = typeof answer.message === "string" ? answer.message : undefined;
  throw { message, response: { status: 200, data: answer } };
}

/** The conversation that the contact has already, when that is why no new one was made. */
export function existingTicket(failure: unknown): Partial<Ticket> | undefined {
  const refusal = asFailure(failure).response?.data as Refusal | undefined;
  return refusal?.error === true && refusal.type === "TICKET_ALREADY_EXISTS"
    ? (refusal.ticket ?? {})
    : undefined;
}
