import { sameId } from "../../core/data/records";
import { formatTime } from "../../core/format/dates";
import { initialsOf } from "../../core/format/personName";
import { normalizeSearchText } from "../../core/format/searchText";
import type { User } from "../../core/session/user";
import { membersOf, rareUnreadsForUser } from "./internalChats";
import type { InternalRare } from "./internalRare";

/** A colleague with whom a conversation may be held. */
export type Colleague = Pick<User, "id" | "name"> & Partial<Pick<User, "email" | "profile" | "online">>;

export interface RareRow {
  user: Colleague;
  /** The conversation with this colleague alone, when there is one. */
  rare?: InternalRare;
  unreads: number;
  lastMessage: string;
  lastTime?: string | null;
}

export const rareInitials = (name: string | null | undefined): string => initialsOf(name, "U");

export const rareTimeLabel = (time: string | null | undefined): string => formatTime(time, "");

/**
 * The conversation of these two alone. Two who wrote to each other first in the same moment have two: the one with
 * something unread counts, or else the latest.
 */
export function directRare(chats: InternalRare[], userId: number, other: number): InternalRare | undefined {
  if (sameId(userId, other)) return undefined;
  const isTheirs = ({ users }: InternalRare) =>
    membersOf(users).length === 2 &&
    [userId, other].every((id) => membersOf(users).some((member) => sameId(member.userId, id)));
  const unread = (rare: InternalRare) => Number(rareUnreadsForUser(rare, userId) > 0);
  const time = ({ updatedAt }: InternalRare) => Date.parse(updatedAt ?? "") || 0;
  return chats.filter(isTheirs).sort((a, b) => unread(b) - unread(a) || time(b) - time(a))[0];
}

/**
 * The colleagues that fit the search: unread conversations first, then the latest ones. Only when `complete` says that
 * all conversations have been read is a colleague without one somebody to begin with.
 */
export function rareRows(
  colleagues: Colleague[],
  chats: InternalRare[],
  userId: number,
  search: string,
  complete = true,
): RareRow[] {
  const wanted = normalizeSearchText(search).trim();
  const time = (row: RareRow) => Date.parse(row.lastTime ?? "") || 0;
  return colleagues
    .filter(
      ({ name, email }) =>
        !wanted || [name, email].some((text) => normalizeSearchText(text).includes(wanted)),
    )
    .map((user): RareRow => {
      const rare = directRare(chats, userId, user.id);
      return {
        user,
        rare,
        unreads: rareUnreadsForUser(rare, userId),
        lastMessage: rare?.lastMessage || (rare || complete ? "Clique para iniciar conversa" : "—"),
        lastTime: rare?.updatedAt,
      };
    })
    .sort((one, other) => other.unreads - one.unreads || time(other) - time(one));
}
