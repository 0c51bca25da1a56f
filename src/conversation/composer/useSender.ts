/*
 * Gathers what a send needs: the conversation, its composer, the user, the signing choice and the
 * message being replied to. A reply that the composer's store gives back is moved into the shared
 * reply context, then cleared from the store so that it is not moved twice.
 */
import { useEffect } from "react";
import { useStore } from "zustand";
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
  const composer = composerOf(ticketId);
  const returned = useStore(composer, ({ returnedReply }) => returnedReply);
  useEffect(() => {
    if (!returned) return;
    // A reply chosen in the meantime wins; the returned one is then dropped.
    setReplyingMessage((held) => held ?? returned);
    composer.setState({ returnedReply: null });
  }, [returned, composer, setReplyingMessage]);
  // Clears just the reply that this render saw. If A was being answered and B has been chosen
  // since, B stays.
  const endReply = () => setReplyingMessage((held) => (held === replyingMessage ? null : held));
  return { ...conversation, composer, user, signMessage, replyingMessage, endReply };
}
