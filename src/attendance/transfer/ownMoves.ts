import { allSent } from "../../conversation/composer/outgoing";
import { numericId } from "../../core/data/records";

/** Conversations that this agent is giving away, or gave away a moment ago. */
const moves = new Set<number>();
/** The back end takes the conversation away shortly before or after it answers. */
const afterglow = 5000;

/**
 * Losing a conversation that one gives away oneself is no news. What was sent there arrives before; if it is refused,
 * the conversation stays.
 */
export async function moveAway<T>(ticketId: number, work: () => Promise<T>): Promise<T> {
  moves.add(ticketId);
  try {
    await allSent(ticketId);
    return await work();
  } finally {
    setTimeout(() => moves.delete(ticketId), afterglow);
  }
}

export const movedByOneself = (ticketId: unknown): boolean => moves.has(numericId(ticketId) ?? 0);
