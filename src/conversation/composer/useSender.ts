import { useEffect } from "react";
import type { Contact } from "../../administration/contacts/contact";
import type { Ticket } from "../../attendance/tickets/ticket";
import { useSession } from "../../core/session/AuthContext";
import { useReplyMessage } from "../messages/ReplyMessageContext";
import { composerOf } from "./composer";
import type { Sender } from "./sender";

interface Conversation {
  ticketId: number;
  ticketStatus: Ticket["status"];
  ticket: Partial<Ticket>;
  contact: Partial<Contact>;
}

/** What a send takes along from this drawing. */
export function useSender(conversation: Conversation, signMessage: boolean): Sender {
  const { ticketId } = conversation;
  const { user } = useSession();
  const { replyingMessage, setReplyingMessage } = useReplyMessage();
  // A reply belongs to the conversation in which it was chosen.
  useEffect(() => () => setReplyingMessage(null), [ticketId, setReplyingMessage]);
  const endReply = () => setReplyingMessage((held) => (held === replyingMessage ? null : held));
  return { ...conversation, composer: composerOf(ticketId), user, signMessage, replyingMessage, endReply };
}
