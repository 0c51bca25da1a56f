/*
 * Reads where a conversation can go, narrows and orders these targets for the dialog, and sends
 * the chosen one back. The targets that were read are needed again for sending, since they carry
 * the queue ids. The functions between the two requests are pure.
 */
import { identified, orUnreadable } from "../../core/data/records";
import { normalizeSearchText } from "../../core/format/searchText";
import { api, body } from "../../core/http/api";

/** An agent who can take a conversation over. */
export interface TransferTarget {
  id: number;
  name: string;
  email?: string | null;
  initials?: string | null;
  online_status?: "online" | "busy" | "offline" | (string & {}) | null;
  last_seen_at?: string | null;
  active_conversations_count?: number | null;
}

/** Where a conversation can go, as the back end allows it. */
export interface TransferTargets {
  users: TransferTarget[];
  queue: { available?: boolean; queueName?: string | null; queueId?: number | null };
  automation: { available: boolean; queueId?: number | null };
}

export type TransferSelection =
  { type: "queue" } | { type: "automation" } | { type: "user"; user: TransferTarget };

export async function readTransferTargets(ticketId: number, signal: AbortSignal): Promise<TransferTargets> {
  type Answer = Partial<TransferTargets> & { data?: Partial<TransferTargets> };
  const answer = await api.get<Answer | null>(`/tickets/${ticketId}/transfer-targets`, { signal }).then(body);
  // The answer may hold the targets directly or under data. If it is null, the queue comes out as
  // an empty object and the automation as unavailable.
  const targets = answer?.data ?? answer;
  return {
    users: identified(targets?.users),
    queue: targets?.queue ?? {},
    automation: targets?.automation ?? { available: false },
  };
}

/**
 * A person needs just the user's id. Queue and automation carry a queue id, and the automation
 * falls back to the general one: with none of its own and queue.queueId 7 it sends 7, with neither
 * it sends null.
 */
function transferBody(selection: TransferSelection, { queue, automation }: TransferTargets) {
  if (selection.type === "user") return { type: "user", target_user_id: selection.user.id };
  const queueId = queue.queueId ?? null;
  return selection.type === "automation"
    ? { type: "automation", queue_id: automation.queueId ?? queueId }
    : { type: "queue", queue_id: queueId };
}

export const transferTicket = (
  ticketId: number,
  selection: TransferSelection,
  targets: TransferTargets,
): Promise<{ message?: string } | null> =>
  api.post(`/tickets/${ticketId}/transfer`, transferBody(selection, targets)).then(body);

/**
 * Users compare by id and not by object, so a selection still matches after the targets have been
 * read anew.
 */
export const isSameSelection = (one: TransferSelection, other: TransferSelection): boolean =>
  one.type === other.type && (one.type !== "user" || other.type !== "user" || one.user.id === other.user.id);

export function findAgents(users: TransferTarget[], search: string): TransferTarget[] {
  // The names and e-mails below go through the same normalizing, which lets "jose" find "José". A
  // search of blanks alone gives back the whole list.
  const wanted = normalizeSearchText(search).trim();
  return wanted
    ? users.filter(
        orUnreadable(({ name, email }) =>
          [name, email].some((text) => normalizeSearchText(text).includes(wanted)),
        ),
      )
    : users;
}

/** The choices in the order in which the arrow keys pass them; whoever types a name means a person. */
export function keyboardOrder(
  { automation }: TransferTargets,
  found: TransferTarget[],
  named: boolean,
): TransferSelection[] {
  // Keeps the order of found, so the caller has to pass the agents as they stand on the screen.
  const agents = found.map((user) => ({ type: "user", user }) as const);
  if (named) return agents;
  return [{ type: "queue" }, ...(automation.available ? [{ type: "automation" } as const] : []), ...agents];
}

/**
 * A busy agent isn't offline and therefore stands among the online ones.
 */
export const isOffline = ({ online_status }: TransferTarget): boolean => online_status === "offline";

export function lastSeenText(time: string | null | undefined, now = Date.now()): string {
  // A missing time and one that can't be parsed both end as NaN and share one text.
  const then = time ? Date.parse(time) : Number.NaN;
  if (Number.isNaN(then)) return "sem registro";
  // A time slightly in the future, as from clocks that differ, counts as 0 minutes.
  const minutes = Math.max(0, Math.round((now - then) / 60_000));
  if (minutes < 2) return "agora";
  if (minutes < 60) return `há ${minutes} min`;
  // Hours come from the rounded minutes and days from the rounded hours: 3600 minutes give 60
  // hours, and 60 / 24 = 2.5 reads as 3 days.
  const hours = Math.round(minutes / 60);
  return hours < 24 ? `há ${hours} h` : `há ${Math.round(hours / 24)} dia(s)`;
}
