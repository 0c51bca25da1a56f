/*
 * Decides whether a conversation stays in the list under the chosen tab. Each flag that is set
 * adds a condition, and all of them must hold; with none set, everything shows.
 */
import { numericId, sameId } from "../../core/data/records";
import type { User } from "../../core/session/user";
import { assignedAgentId } from "../access/ticketAccess";
import type { ListSelection } from "./listQuery";
import type { Ticket } from "./ticket";

type Tab = Pick<ListSelection, "onlyUnread" | "onlyFavorites" | "assignedToMe">;

/**
 * Participants come in two forms, and a match in either is enough.
 */
const takesPart = ({ ticketUsers, users }: Ticket, id: number) =>
  Boolean(ticketUsers?.some((member) => sameId(member.userId ?? member.user?.id, id))) ||
  Boolean(users?.some((member) => sameId(member.id, id)));

/** Whether a conversation of the list shows under the tab that the agent has chosen. */
export function showsInTab(
  ticket: Ticket,
  { onlyUnread, onlyFavorites, assignedToMe }: Tab,
  user: Pick<User, "id">,
  favorites: ReadonlySet<number>,
): boolean {
  // A missing count becomes NaN or 0, and neither passes as unread.
  if (onlyUnread && !(Number(ticket.unreadMessages) > 0)) return false;
  if (onlyFavorites && !favorites.has(numericId(ticket.contactId) ?? 0)) return false;
  return !assignedToMe || sameId(assignedAgentId(ticket), user.id) || takesPart(ticket, user.id);
}
