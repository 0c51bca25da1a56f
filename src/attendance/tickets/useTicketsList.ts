import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useStore } from "zustand";
import { useSession } from "../../core/session/AuthContext";
import { rightsOf } from "../../core/session/roles";
import { type ListSelection, listQuery } from "./listQuery";
import type { Ticket } from "./ticket";
import { type ListCriteria, takesLoaded } from "./ticketMembership";
import { readTickets, shareTickets } from "./ticketService";
import type { TicketsFilter } from "./ticketsFilterStore";
import { createTicketsList, type TicketsSource } from "./ticketsListStore";
import { useTicketEvents } from "./useTicketEvents";

/** Whoever types or chooses quickly sends one request. */
const settleTime = 500;

interface Options {
  filter: TicketsFilter;
  skip: boolean;
  /** Changing it reads the list again. */
  reloadKey: string | number;
  /**
   * For lists that look like a messenger's: each event changes single rows and nothing is read again for it, and the
   * caller waits until somebody has finished typing.
   */
  messenger?: {
    /** Only these contacts' conversations, which are marked. */
    contactIds?: ReadonlySet<number>;
    quiet?: boolean;
  };
}

/** The conversations of one list, read page by page and kept current by the company's events. */
export function useTicketsList(selection: ListSelection, { filter, skip, reloadKey, messenger }: Options) {
  const { user } = useSession();
  const { query, filtered } = listQuery(selection, filter, user.id);
  const criteria: ListCriteria = {
    status: selection.status,
    workflowStatus: selection.workflowStatus,
    showAll: selection.showAll,
    isGroup: query.isGroup === "true",
    queueIds: selection.selectedQueueIds ?? [],
    filtered: messenger ? Boolean(selection.searchParam) : filtered,
    user,
    ...(messenger && {
      contactIds: messenger.contactIds,
      onlyUnread: selection.onlyUnread,
      messenger: true,
    }),
  };

  const key = skip ? "" : JSON.stringify([user.id, query]);
  const [held, setHeld] = useState(() => ({ key, list: createTicketsList(), wait: 0 }));
  // Other criteria begin another list. The first one asks at once, as nobody is typing yet.
  if (held.key !== key) {
    setHeld({ key, list: createTicketsList(), wait: messenger || !held.key ? 0 : settleTime });
  }
  const { list, wait } = held;
  const takes = useEffectEvent((ticket: Ticket) => takesLoaded(ticket, criteria));
  const quiet = messenger?.quiet ?? false;
  useEffect(() => {
    if (!key) return;
    const [, asked] = JSON.parse(key);
    const read: TicketsSource["read"] = (pageNumber, signal, since) => {
      const page = { ...asked, pageNumber };
      return since === undefined ? readTickets(page, signal) : shareTickets(page, since);
    };
    return list.start({ read, takes: (ticket) => takes(ticket), quiet }, wait);
  }, [list, key, quiet, wait]);

  const reload = (reason: string) =>
    list.refreshSoon(() =>
      console.debug("[Tarvix] Recarregamento controlado da lista de atendimentos", {
        reason,
        workflowStatus: selection.workflowStatus,
        operatorId: user.id,
      }),
    );
  const state = useStore(list);
  const judged = { ...criteria, rows: state.tickets };
  useTicketEvents(judged, {
    enabled: !skip,
    onChange: list.change,
    onReload: (reason) => {
      if (!messenger || !reason.startsWith("filtered")) reload(reason);
    },
  });

  // Other rights or queues of the agent, or a wish from outside: what is shown stays until the answer.
  const rights = rightsOf(user);
  const seen = useRef({ reloadKey, id: user.id, rights });
  const reloadEvent = useEffectEvent(reload);
  useEffect(() => {
    const former = seen.current;
    seen.current = { reloadKey, id: user.id, rights };
    if (former.reloadKey !== reloadKey) reloadEvent("external_reload");
    else if (former.rights !== rights && former.id === user.id) reloadEvent("user_changed");
  }, [reloadKey, user.id, rights]);

  return { list, key, ...state };
}
