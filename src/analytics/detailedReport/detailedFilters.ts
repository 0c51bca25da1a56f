import type { PageWanted } from "../../core/data/useNumberedList";
import { firstOfMonth, localDay, type Period } from "../../core/format/days";
import type { User } from "../../core/session/user";

type Asking = Pick<User, "id" | "profile">;

export interface DetailedFilters extends Period {
  contactId: number | null;
  whatsappIds: number[];
  statuses: string[];
  /** Whose conversations are asked for; none stands for everybody's. */
  userIds: number[];
  /** What the users filter shows: the last choice that was allowed. */
  chosenUsers: number[];
  queueIds: number[];
}

/** Agents see their own conversations, whatever a filter holds. */
const isAgent = ({ profile }: Asking) => profile === "user";
const ownIds = (user: Asking) => (isAgent(user) ? [user.id] : []);

export function firstFilters(user: Asking): DetailedFilters {
  const today = localDay();
  return {
    from: firstOfMonth(today),
    to: today,
    contactId: null,
    whatsappIds: [],
    statuses: [],
    userIds: ownIds(user),
    chosenUsers: ownIds(user),
    queueIds: [],
  };
}

type UsersFilter = Pick<DetailedFilters, "userIds" | "chosenUsers">;

/** What becomes of a choice of users. Only some people may ask for the conversations of others. */
export function applyUsersFilterRule(
  user: Asking,
  chosen: number[],
  { userIds, chosenUsers }: UsersFilter,
): UsersFilter & { refused?: true } {
  if (["admin", "supervisor"].includes(user.profile)) return { userIds: chosen, chosenUsers: chosen };
  if (chosen.some((id) => id !== user.id)) return { userIds: ownIds(user), chosenUsers, refused: true };
  return { userIds, chosenUsers: isAgent(user) ? ownIds(user) : chosen };
}

/** The filters as the back end reads them, lists as JSON texts. */
export function detailedQuery(user: Asking, filters: DetailedFilters, { page, pageSize }: PageWanted) {
  return {
    searchParam: "",
    ticketId: "",
    contactId: filters.contactId ?? "",
    whatsappId: JSON.stringify(filters.whatsappIds),
    users: JSON.stringify(isAgent(user) ? ownIds(user) : filters.userIds),
    queueIds: JSON.stringify(filters.queueIds),
    status: JSON.stringify(filters.statuses),
    dateFrom: filters.from,
    dateTo: filters.to,
    page,
    pageSize,
  };
}
