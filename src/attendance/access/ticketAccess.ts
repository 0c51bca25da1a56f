import { isSet } from "../../core/data/isSet";
import { numericId, sameId } from "../../core/data/records";
import { allowsAllTickets, hasPermission } from "../../core/session/roles";
import { storedCompanyId } from "../../core/session/storedSession";
import type { User } from "../../core/session/user";
import type { Ticket } from "../tickets/ticket";

type Operator = Partial<User> | null | undefined;
type SeenTicket = Partial<Ticket> | null | undefined;

const administratorRoles = ["admin", "company_admin", "reseller", "revenda", "reseller_admin"];
const wholeCompanyPermissions = ["company.view_all_chats", "rare.view_all_company"];
const ownerNames = ["platform_owner", "platform-owner", "platform owner"];

const lower = (value: unknown) => String(value ?? "").toLowerCase();
const roleName = (value: unknown) => lower(value).trim();

/** Wider than the guard's test: here every way of writing the owner's role counts. */
export function isPlatformOwnerUser(user: Operator): boolean {
  if (!user) return false;
  return (
    user.platformOwner === true ||
    ownerNames.includes(lower(user.profile || user.role)) ||
    lower(user.role) === "platform_owner"
  );
}

/** Administrators see every conversation of their company, unless their permissions say otherwise. */
export function canViewAllCompanyChats(user: Operator): boolean {
  if (!user || isPlatformOwnerUser(user)) return false;
  const administrates =
    roleName(user.rbacRole) === "company_admin" ||
    [user.role, user.profile].some((role) => administratorRoles.includes(roleName(role)));
  if (!administrates) return false;
  return !Array.isArray(user.permissions) || hasPermission(user, ...wholeCompanyPermissions);
}

/** A conversation that names no company is judged by the other rules. */
function isOfSameCompany(ticket: SeenTicket, user: Operator): boolean {
  const own = numericId(user?.companyId ?? storedCompanyId());
  const company = numericId(ticket?.companyId);
  return own !== undefined && (company === undefined || company === own);
}

/** The agent who holds the conversation, when somebody does. */
export const assignedAgentId = (ticket: SeenTicket): number | undefined =>
  numericId(ticket?.userId ?? ticket?.user?.id);

const queueIdOf = (ticket: SeenTicket) => numericId(ticket?.queueId ?? ticket?.queue?.id);

/** Whether the agent holds the conversation or takes part in it. */
export function isTicketMember(ticket: SeenTicket, user: Operator): boolean {
  const id = numericId(user?.id);
  if (!ticket || id === undefined || !isOfSameCompany(ticket, user)) return false;
  if (assignedAgentId(ticket) === id) return true;
  const { ticketUsers } = ticket;
  return (
    Array.isArray(ticketUsers) &&
    ticketUsers.some((member) => sameId(member?.userId, id) || sameId(member?.user?.id, id))
  );
}

/** Events reach the whole company; this decides what of them an agent may see. */
export function canAccessTicket(
  ticket: SeenTicket,
  user: Operator,
  { allowPendingQueueAccess = true }: { allowPendingQueueAccess?: boolean } = {},
): boolean {
  if (!ticket || !user || numericId(user.id) === undefined || !isOfSameCompany(ticket, user)) return false;
  if (canViewAllCompanyChats(user)) return true;
  const member = isTicketMember(ticket, user);
  if (member && isSet(ticket.isGroup)) return true;
  const holder = assignedAgentId(ticket);
  if (holder !== undefined && !sameId(holder, user.id)) return false;
  if (member) return true;
  if (!allowPendingQueueAccess || ticket.status === "closed") return false;
  const queueId = queueIdOf(ticket);
  return (
    allowsAllTickets(user) ||
    queueId === undefined ||
    Boolean(user.queues?.some((queue) => sameId(queue?.id, queueId)))
  );
}

/** Whether a conversation stands in one of the chosen queues; an agent's own ones always do. */
export function passesQueueFilter(
  ticket: SeenTicket,
  user: Operator,
  selectedQueueIds: unknown[] = [],
): boolean {
  const selected = selectedQueueIds.filter((id) => numericId(id) !== undefined);
  if (selected.length === 0 || isTicketMember(ticket, user)) return true;
  const queueId = queueIdOf(ticket);
  return queueId === undefined || selected.some((id) => sameId(id, queueId));
}

/** Says in the console why a conversation was kept from an agent. */
export interface TicketAccessDenial {
  reason: string;
  ticketId?: number;
  ticketUuid?: string;
  ticketStatus?: string;
  ticketCompanyId?: number;
  ticketQueueId: number | null;
  ticketUserId: number | null;
  operatorId?: number;
  operatorEmail?: string;
  operatorCompanyId?: number;
  operatorProfile?: string | null;
  operatorQueueIds: number[];
  canViewAllCompanyChats: boolean;
  allTicket?: User["allTicket"];
}

export function buildAccessDenial(
  ticket: SeenTicket,
  user: Operator,
  reason = "access_denied",
): TicketAccessDenial {
  return {
    reason,
    ticketId: ticket?.id,
    ticketUuid: ticket?.uuid,
    ticketStatus: ticket?.status,
    ticketCompanyId: ticket?.companyId,
    ticketQueueId: ticket?.queueId ?? ticket?.queue?.id ?? null,
    ticketUserId: ticket?.userId ?? null,
    operatorId: user?.id,
    operatorEmail: user?.email,
    operatorCompanyId: user?.companyId,
    operatorProfile: user?.profile || user?.role,
    operatorQueueIds: (user?.queues ?? []).flatMap((queue) => numericId(queue?.id) ?? []),
    canViewAllCompanyChats: canViewAllCompanyChats(user),
    allTicket: user?.allTicket,
  };
}
