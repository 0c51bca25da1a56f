/*
 * Holds one sort order and one set of filters in memory, shared by whoever reads the store or the
 * hook. A patch is merged, so fields it leaves out keep their values.
 */
import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";
import { sessionStore } from "../../core/session/sessionStore";

export const ticketSortOptions = [
  { value: "recent", label: "Mais recentes" },
  { value: "oldest", label: "Mais antigos" },
  { value: "waiting", label: "Maior tempo aguardando" },
  { value: "unread", label: "Não lidos primeiro" },
] as const;

type TicketSort = (typeof ticketSortOptions)[number]["value"];

export interface TicketsFilter {
  sort: TicketSort;
  whatsappIds: number[];
  /** "YYYY-MM-DD", or empty. */
  dateFrom: string;
  dateTo: string;
}

export const noTicketsFilter: TicketsFilter = { sort: "recent", whatsappIds: [], dateFrom: "", dateTo: "" };

/** The order and the filters that every list beside the filter bar follows, until the page closes. */
export const ticketsFilterStore = createStore<TicketsFilter>(() => noTicketsFilter);

/** Whose filters they are. */
let author = sessionStore.getState().user.id;
// Runs on each change of the session. Going from user 7 to no id and back to 7 keeps the filters;
// going from 7 to 8 resets them.
sessionStore.subscribe(({ user: { id } }) => {
  if (!id || id === author) return;
  author = id;
  ticketsFilterStore.setState(noTicketsFilter);
});

export const setTicketsFilter = (patch: Partial<TicketsFilter>): void => ticketsFilterStore.setState(patch);

export const useTicketsFilter = (): TicketsFilter => useStore(ticketsFilterStore);
