import { sameId } from "../../core/data/records";
import { api, body } from "../../core/http/api";
import type { Ticket } from "../tickets/ticket";

/** An agent who takes part in a group, and the queue that sends this agent there. */
export interface TicketParticipant {
  userId: number;
  userName: string;
  queueId: number | null;
  queueName?: string;
}

/** Who takes part, from whichever form the record has. */
export function participantsOf({ ticketUsers, users, user }: Ticket): TicketParticipant[] {
  if (ticketUsers?.length) {
    return ticketUsers.map((member) => ({
      userId: member.userId ?? member.user?.id,
      userName: member.user?.name ?? "",
      queueId: member.queueId ?? null,
      queueName: member.queue?.name,
    }));
  }
  if (users?.length) {
    return users.map(({ id, name, TicketUser }) => ({
      userId: id,
      userName: name,
      queueId: TicketUser?.queueId ?? null,
    }));
  }
  return user?.id ? [{ userId: user.id, userName: user.name, queueId: null }] : [];
}

export function addParticipant(
  list: TicketParticipant[],
  { id, name }: { id: number; name: string },
): TicketParticipant[] {
  const known = list.some(({ userId }) => sameId(userId, id));
  return known ? list : [...list, { userId: id, userName: name, queueId: null }];
}

export const readParticipants = (ticketId: number, signal: AbortSignal): Promise<TicketParticipant[]> =>
  api.get<Ticket>(`/tickets/${ticketId}`, { signal }).then(body).then(participantsOf);

/** The list takes the place of the former one: who isn't in it takes part no longer. */
export const saveParticipants = (ticketId: number, list: TicketParticipant[]): Promise<unknown> =>
  api.put(`/tickets/${ticketId}`, {
    ticketUsers: list.map(({ userId, queueId }) => ({ userId, queueId })),
    status: "open",
  });
