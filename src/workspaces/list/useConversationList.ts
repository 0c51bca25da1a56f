/*
 * Loads the conversations of a section by filter and search, and merges the pinned ones in front.
 * Two lists are fetched: the pages that scroll, and a quiet one of pinned conversations for the
 * plain view. What the agent types, filters or reloads changes the query or the reload key of
 * these lists, and the result is put together anew on each render.
 */
import { useEffect, useState } from "react";
import { useRarePreferences } from "../../attendance/notifications/rarePreferences";
import type { Ticket } from "../../attendance/tickets/ticket";
import { noTicketsFilter } from "../../attendance/tickets/ticketsFilterStore";
import { withRead } from "../../attendance/tickets/ticketsListReducer";
import { useReadKey } from "../../attendance/tickets/useReadKey";
import { useTicketsList } from "../../attendance/tickets/useTicketsList";
import { numericId } from "../../core/data/records";
import { type ConversationFilter, type ListSection, sectionQuery } from "../sections";
import { useUnreadTotal } from "./useUnreadTotal";

/** Whoever types sends one request. */
const typingPause = 400;

/**
 * A ticket without a usable contact id is looked up as 0.
 */
const isOf = ({ contactId }: Ticket, contacts: ReadonlySet<number>) =>
  contacts.has(numericId(contactId) ?? 0);

/** Pinned conversations come first, and once. */
function pinnedFirst(pinned: Ticket[], page: Ticket[], contacts: ReadonlySet<number>): Ticket[] {
  // The pinned list may still hold a contact that was unpinned since, so it is checked against the
  // present marks. With A and C marked, a pinned list of A and a page of B, A, C give A, C, B.
  const first = pinned.filter((ticket) => isOf(ticket, contacts));
  const known = new Set(first.map(({ id }) => id));
  const others = page.filter(({ id }) => !known.has(id));
  // One that was pinned a moment ago needn't wait for the back end's own list.
  return [
    ...first,
    ...others.filter((ticket) => isOf(ticket, contacts)),
    ...others.filter((ticket) => !isOf(ticket, contacts)),
  ];
}

/** The conversations of one section, with what an agent looks for in them. */
export function useConversationList(section: ListSection, onUnreadTotal?: (total: number) => void) {
  const { favorites, pinned, ...marks } = useRarePreferences();
  const [filter, setFilter] = useState<ConversationFilter>("all");
  const [search, setSearch] = useState("");
  const [debounced, setDebounced] = useState("");
  const [reloads, setReloads] = useState(0);
  const [shownSection, setShownSection] = useState(section);
  // Setting state while rendering makes React start over before it shows anything, so the new
  // section isn't shown with the old filter. The search text stays.
  if (shownSection !== section) {
    setShownSection(section);
    setFilter("all");
  }
  useEffect(() => {
    // Each key press clears the timer before, so only the last text within the pause is taken
    // over.
    const timer = setTimeout(() => setDebounced(search.trim()), typingPause);
    return () => clearTimeout(timer);
  }, [search]);

  const page = useTicketsList(sectionQuery(section, filter, debounced), {
    filter: noTicketsFilter,
    skip: false,
    reloadKey: reloads,
    messenger: { contactIds: filter === "favorites" ? favorites : undefined },
  });
  // Under a filter or a search the pinned ones get no special place, and the section "automation"
  // has none at all.
  const pinnedShown = filter === "all" && !debounced && section !== "automation";
  // The pinned ids are part of the reload key, so pinning or unpinning fetches this list again.
  const pinnedList = useTicketsList(
    { ...sectionQuery(section, "all", ""), onlyPinned: true },
    {
      filter: noTicketsFilter,
      skip: !pinnedShown || pinned.size === 0,
      reloadKey: `${reloads} ${[...pinned].join()}`,
      messenger: { contactIds: pinned, quiet: true },
    },
  );
  const { unreadCount, countAgain } = useUnreadTotal(onUnreadTotal);

  const readKey = useReadKey();
  const loaded = withRead(page.tickets, readKey);
  // Checked here as well, so a conversation leaves the favourites as soon as its mark is gone.
  const kept = filter === "favorites" ? loaded.filter((ticket) => isOf(ticket, favorites)) : loaded;
  // Without the marks nobody can say that there is no favourite.
  const unmarked = filter === "favorites" && marks.failed;
  // The back end counts finished groups too, which the list leaves out.
  const groupCount = page.hasMore ? null : kept.length;
  return {
    key: page.key,
    rows: pinnedShown ? pinnedFirst(withRead(pinnedList.tickets, readKey), kept, pinned) : kept,
    filter,
    setFilter,
    search,
    setSearch,
    debounced,
    loading: page.loading,
    failed: page.failed || unmarked,
    hasMore: page.hasMore,
    /** How many there are on all pages; null while nobody knows. */
    count: page.answered ? (section === "groups" ? groupCount : page.count) : null,
    unreadCount,
    favoriteCount: favorites.size,
    // When the marks are what failed, they are fetched again along with the page, since the rows
    // of the favourites depend on both.
    loadMore: () => {
      if (unmarked) void marks.reload();
      page.list.loadMore();
    },
    reachTo: page.list.reachTo,
    // One higher number changes the reload keys of both lists; the unread total is counted apart
    // from them.
    reload: () => {
      setReloads((count) => count + 1);
      countAgain();
    },
  };
}

export type ConversationList = ReturnType<typeof useConversationList>;
