import type { Contact } from "../../administration/contacts/contact";
import type { Tag } from "../../administration/tags/tag";
import { isSet } from "../../core/data/isSet";
import { sameId } from "../../core/data/records";
import { type LastMessageMeta, latestMeta } from "./lastMessageMeta";

/** "open": an agent attends it; "pending": it waits in a queue; "closed": it is finished. */
export type TicketStatus = "open" | "pending" | "closed";

/** The stage of a conversation in the workflow views. */
export type WorkflowKey = "automatico" | "aguardando" | "em_atendimento" | "finalizado" | "erro";

export type ChannelType = "whatsapp" | "telegram" | "instagram" | "facebook" | "webchat";

/** Indicators that the back end computes for a conversation. */
export interface TicketOperational {
  /** The customer's last message has no agent's answer yet. */
  awaitingReply?: boolean;
  lastInboundAt?: string | null;
  /** The automation handed the conversation to a person. */
  needsHuman?: boolean;
  /** End of the channel's 24-hour window for free messages. */
  sessionExpiresAt?: string | null;
  lastReplyAt?: string | null;
  flowName?: string | null;
}

/** A further agent who takes part in a conversation. */
export interface TicketUser {
  id?: number;
  userId: number;
  queueId?: number | null;
  user?: { id: number; name: string };
  queue?: { name: string } | null;
}

/** One conversation between a contact and the company over one connection. */
export interface Ticket {
  id: number;
  /** The key under which the conversation has its address. */
  uuid: string;
  status: TicketStatus;
  workflowStatus?: WorkflowKey | (string & {});
  companyId: number;
  contactId: number;
  contact: Contact;
  userId: number | null;
  user?: { id: number; name: string } | null;
  queueId: number | null;
  queue?: { id: number; name: string; color?: string } | null;
  whatsappId: number;
  whatsapp?: { id?: number; name: string; type?: string | null; provider?: string | null } | null;
  ticketUsers?: TicketUser[];
  /** The participants in their older form; read beside `ticketUsers`. */
  users?: { id: number; name: string; TicketUser?: { queueId?: number | null } }[];
  unreadMessages: number;
  lastMessage?: string | null;
  lastMessageMeta?: LastMessageMeta;
  createdAt: string;
  updatedAt: string;
  isGroup?: boolean | number | string;
  groupJid?: string | null;
  remoteJid?: string | null;
  channelType?: ChannelType | (string & {});
  channel?: string | null;
  chatbot?: boolean;
  useIntegration?: boolean;
  promptId?: number | null;
  integrationId?: number | null;
  tags?: Tag[];
  operational?: TicketOperational;
  presence?: string;
  protocol?: string | null;
}

/** A WhatsApp group says so on the conversation, on its contact, or on both. */
export const isGroupTicket = (
  ticket: Pick<Ticket, "isGroup"> & { contact?: Partial<Contact> | null },
): boolean => isSet(ticket.isGroup) || isSet(ticket.contact?.isGroup);

/** A record that stands behind an id stays while the event brings none, but not under another id. */
function behind<T extends { id?: number }>(
  id: unknown,
  came: T | null | undefined,
  held: T | null | undefined,
) {
  if (came || !held) return came ?? held;
  return held.id === undefined || sameId(held.id, id) ? held : null;
}

/** What arrived of a conversation, over what is known of it: an event may leave out what hasn't changed. */
export function overTicket(held: Ticket, came: Partial<Ticket>): Ticket {
  const merged = { ...held, ...came };
  merged.contact = came.contact ?? held.contact;
  merged.queue = behind(merged.queueId, came.queue, held.queue);
  merged.user = behind(merged.userId, came.user, held.user);
  merged.whatsapp = behind(merged.whatsappId, came.whatsapp, held.whatsapp);
  const meta = latestMeta(held.lastMessageMeta, came.lastMessageMeta);
  if (meta) merged.lastMessageMeta = meta;
  return merged;
}
