import type { Contact } from "../../administration/contacts/contact";
import type { Ticket } from "../../attendance/tickets/ticket";
import { isCancelled } from "../../core/http/failure";
import { isAnswerLost } from "../../core/http/lostAnswer";
import { toastError } from "../../core/http/toastError";
import type { User } from "../../core/session/user";
import type { Message } from "../messages/message";
import type { Composer } from "./composer";
import { formatSignedMessage } from "./signature";

/** Who writes, and in which conversation; fixed at the press of a button, whatever is shown later. */
export interface Sender {
  composer: Composer;
  ticketId: number;
  ticketStatus: Ticket["status"];
  ticket: Partial<Ticket>;
  contact: Partial<Contact>;
  user: User;
  signMessage: boolean;
  replyingMessage: Message | null;
  /** The reply has served, unless another message was chosen meanwhile. */
  endReply: () => void;
}

export const signed = ({ signMessage, user }: Sender, text: string): string =>
  signMessage ? formatSignedMessage(user, text) : text;

export const isShown = ({ composer }: Sender): boolean => composer.getState().shown > 0;

/** Tells of a failed send. Whoever is in another conversation by now learns which one is meant. */
export function tellFailure(sender: Sender, failure: unknown): void {
  const name = sender.contact.name || "outro contato";
  const elsewhere = `Uma mensagem para ${name} não foi enviada. Volte à conversa para tentar de novo.`;
  if (isShown(sender) || isCancelled(failure)) toastError(failure);
  else if (isAnswerLost(failure)) toastError(failure, true, { about: name });
  else toastError(elsewhere);
}
