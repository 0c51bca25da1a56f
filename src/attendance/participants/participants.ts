import type { Merge } from "../../core/data/onTop";
import { sameId } from "../../core/data/records";
import { api, body } from "../../core/http/api";
import type { Ticket } from "../tickets/ticket";

/** An agent who takes part in a group, and the queue that sends this agent there. */
export interface TicketParticipant {
  /** The agent's. */
  id: number;
  name: string;
  queueId: number | null;
  queueName?: string;
}

/** Who takes part, from whichever form the record has. */
export function participantsOf({ ticketUsers, users, user }: Ticket): TicketParticipant[] {
  if (ticketUsers?.length) {
    return ticketUsers.map((member) => ({
      id: member.userId ?? member.user?.id,
      name: member.user?.name ?? "",
      queueId: member.queueId ?? null,
      queueName: member.queue?.name,
    }));
  }
  if (users?.length) {
    return users.map(({ id, name, TicketUser }) => ({
      id,
      name,
      queueId: TicketUser?.queueId ?? null,
    }));
  }
  return user?.id ? [{ id: user.id, name: user.name, queueId: null }] : [];
}

export function addParticipant(
  list: TicketParticipant[],
  { id, name }: { id: number; name: string },
): TicketParticipant[] {
  const known = list.some((one) => sameId(one.id, id));
  return known ? list : [...list, { id, name, queueId: null }];
}

export const readParticipants = (ticketId: number, signal?: AbortSignal): Promise<TicketParticipant[]> =>
  api.get<Ticket>(`/tickets/${ticketId}`, { signal }).then(body).then(participantsOf);

/**
 * Puts what was edited on top of who takes part by now. The list takes the place of the former one: who isn't in it
 * takes part no longer.
 */
export async function saveParticipants(
  ticketId: number,
  merge: Merge<TicketParticipant[]>,
  edited: TicketParticipant[],
): Promise<void> {
  const list = merge(edited, await readParticipants(ticketId));
  await api.put(`/tickets/${ticketId}`, {
    ticketUsers: list.map(({ id, queueId }) => ({ userId: id, queueId })),
    status: "open",
  });
}
