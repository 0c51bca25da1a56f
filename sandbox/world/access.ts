import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { Person } from "./company";

const administrators = ["admin", "super_admin", "company_admin", "reseller", "revenda", "reseller_admin"];

/** Whether this person sees every conversation of the company. */
export function seesEverything(user: Person): boolean {
  if (user.platformOwner) return false;
  const keys = ["company.view_all_chats", "rare.view_all_company"];
  return (
    administrators.includes(user.profile) && (user.permissions ?? keys).some((key) => keys.includes(key))
  );
}

export function takesPart(user: Pick<Person, "id">, ticket: Ticket): boolean {
  return ticket.userId === user.id || !!ticket.ticketUsers?.some(({ userId }) => userId === user.id);
}

/** Whether the lists show this conversation to this person. */
export function maySee(user: Person, ticket: Ticket): boolean {
  if (seesEverything(user)) return true;
  if (ticket.isGroup && takesPart(user, ticket)) return true;
  if (ticket.userId) return ticket.userId === user.id;
  if (takesPart(user, ticket)) return true;
  if (ticket.status === "closed") return false;
  return user.allTicket === "enabled" || inQueues(ticket, user.queues?.map(({ id }) => id) ?? []);
}

export const inQueues = (ticket: Ticket, ids: number[]) => !ticket.queueId || ids.includes(ticket.queueId);

/** Waiting work may be opened by everybody of the company, whatever its queue. */
export function mayOpen(user: Person, ticket: Ticket): boolean {
  return maySee(user, ticket) || (!ticket.userId && ticket.status !== "closed");
}
