import type { TicketsQuery } from "./ticketService";
import type { TicketsFilter } from "./ticketsFilterStore";

/** What a list of the workspace is asked to show. */
export interface ListSelection {
  /** A status, "all", or "group" for the groups that are attended. */
  status?: string;
  /** The stage of the lists that show one. */
  workflowStatus?: string;
  searchParam?: string;
  /** Also what other agents attend. */
  showAll?: boolean;
  selectedQueueIds?: number[];
  tags?: number[];
  users?: number[];
  onlyUnread?: boolean;
  onlyFavorites?: boolean;
  onlyPinned?: boolean;
  assignedToMe?: boolean;
  /** "true" for lists of groups. */
  isGroup?: string;
}

const listText = (ids: number[] | undefined) => (ids ? JSON.stringify(ids) : undefined);

/** The order and the filters that only the back end can apply. */
function extraFilters(
  { sort, whatsappIds, dateFrom, dateTo }: TicketsFilter,
  { onlyFavorites, onlyPinned }: ListSelection,
) {
  return {
    ...(sort !== "recent" && { sort }),
    ...(whatsappIds.length > 0 && { whatsappIds: JSON.stringify(whatsappIds) }),
    ...(dateFrom && { dateFrom }),
    ...(dateTo && { dateTo }),
    ...(onlyFavorites && { rarePreference: "favorite" }),
    ...(onlyPinned && { rarePreference: "pinned" }),
  };
}

export function listQuery(
  selection: ListSelection,
  filter: TicketsFilter,
  userId: number,
): { query: TicketsQuery; filtered: boolean } {
  const { tags, users, assignedToMe, onlyUnread, isGroup = "false" } = selection;
  const searchParam = selection.searchParam?.trim() || undefined;
  const extra = extraFilters(filter, selection);
  return {
    query: {
      searchParam,
      status: selection.status,
      workflowStatus: selection.workflowStatus,
      showAll: selection.showAll,
      tags: listText(tags),
      users: listText(assignedToMe ? [userId] : users),
      queueIds: listText(selection.selectedQueueIds),
      withUnreadMessages: onlyUnread ? "true" : undefined,
      isGroup,
      ...extra,
    },
    filtered: Boolean(searchParam || tags?.length || users?.length || Object.keys(extra).length),
  };
}
