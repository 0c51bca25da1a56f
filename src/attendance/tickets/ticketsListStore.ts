import { createStore } from "zustand/vanilla";
import { createBatch } from "../../core/data/batch";
import { tellUnread } from "../../core/data/tellUnread";
import { toastError } from "../../core/http/toastError";
import type { Ticket } from "./ticket";
import type { TicketsPage } from "./ticketService";
import { replaceTickets, type TicketsAction, ticketsListReducer } from "./ticketsListReducer";

interface TicketsListState {
  tickets: Ticket[];
  /** How many there are on all pages. */
  count: number;
  hasMore: boolean;
  loading: boolean;
  failed: boolean;
  /** A page has been answered, so that an empty list really is one. */
  answered: boolean;
  /** What it was last asked anew for found no answer, more than once, or when somebody had pressed for it. */
  stale: boolean;
}

export interface TicketsSource {
  /** An answer serves, too, that somebody else has asked for after the time `since`. */
  read: (pageNumber: number, signal: AbortSignal, since?: number) => Promise<TicketsPage>;
  takes: (ticket: Ticket) => boolean;
  /** Nobody is told when it can't be read. */
  quiet?: boolean;
}

const batchTime = 120;
const refreshEvery = 5000;
const longestPause = 60_000;
/** A refresh reads so many pages at once, and more only where the reader has scrolled further. */
const refreshedPages = 5;

const fresh: TicketsListState = {
  tickets: [],
  count: 0,
  hasMore: false,
  loading: true,
  failed: false,
  answered: false,
  stale: false,
};

/**
 * The rows of one list under one set of criteria: its pages, and the events that change them. Other criteria
 * make another list, so that no late answer finds its way into it.
 */
export function createTicketsList() {
  const store = createStore<TicketsListState>(() => fresh);
  let source: TicketsSource | undefined;
  let request = new AbortController();
  let nextPage = 1;
  let pageSize = 1;
  /** Rows that left since the last page was asked for: those behind them have moved up by as many. */
  let left = 0;
  /** What events changed while an answer was on its way; the answer may not know of it yet. */
  let meanwhile: TicketsAction[] | undefined;
  let refreshing = false;
  /** A refresh was wanted while an answer was on its way. */
  let refreshAfter = false;
  /** The reader came to the end while the list was read again. */
  let moreAfter = false;
  let lastRefresh = Number.NEGATIVE_INFINITY;
  let pause = refreshEvery;
  /** How many rows the reader has come down to. */
  let reach = 0;
  let startTimer: ReturnType<typeof setTimeout> | undefined;
  /** From when on events are gathered for the first answer. */
  let started: number | undefined;
  let refreshTimer: ReturnType<typeof setTimeout> | undefined;

  const batch = createBatch<TicketsAction>(batchTime, (actions) => {
    const { tickets } = store.getState();
    const next = ticketsListReducer(tickets, { type: "BATCH", payload: actions });
    meanwhile?.push(...actions);
    if (actions.some(({ type }) => type === "DELETE_TICKET")) {
      const staying = new Set(next.map(({ id }) => id));
      left += tickets.filter(({ id }) => !staying.has(id)).length;
    }
    if (next !== tickets) store.setState({ tickets: next });
  });

  /** Puts an answer into the list, and then once more what happened since it was asked for. */
  const settle = (tickets: Ticket[], answer: TicketsPage) => {
    const actions = meanwhile ?? [];
    meanwhile = undefined;
    store.setState({
      tickets: ticketsListReducer(tickets, { type: "BATCH", payload: actions }),
      count: answer.count,
      hasMore: answer.hasMore,
      loading: false,
      failed: false,
      answered: true,
      stale: false,
    });
    if (refreshAfter) list.refreshSoon();
    refreshAfter = false;
    goOn();
  };

  const goOn = () => {
    const wanted = moreAfter;
    moreAfter = false;
    if (wanted) list.loadMore();
  };

  async function readPage(): Promise<void> {
    if (!source) return;
    const { signal } = request;
    const { read, takes } = source;
    const page = Math.max(1, nextPage - Math.ceil(left / pageSize));
    const leftBefore = left;
    const since = started;
    started = undefined;
    left = 0;
    if (since === undefined) meanwhile = [];
    store.setState({ loading: true, failed: false });
    try {
      const answer = await read(page, signal, since);
      if (signal.aborted) return;
      nextPage = page + 1;
      pageSize = Math.max(pageSize, answer.tickets.length);
      const payload = answer.tickets.filter(takes);
      settle(ticketsListReducer(store.getState().tickets, { type: "LOAD_TICKETS", payload }), answer);
    } catch (failure) {
      if (signal.aborted) return;
      if (!source.quiet) toastError(failure);
      left += leftBefore;
      meanwhile = undefined;
      store.setState(({ answered, count }) => ({
        loading: false,
        failed: true,
        count: answered ? count : 0,
      }));
    }
  }

  /** Reads again what is on screen. It stays there until the answer, and so does the reader's place. */
  async function refresh(awaited = false): Promise<void> {
    const { answered, loading, tickets } = store.getState();
    // What is still to be asked for will be current.
    if (!source || startTimer !== undefined) return;
    if (loading || refreshing) {
      refreshAfter = true;
      return;
    }
    if (!answered) return readPage();
    const { signal } = request;
    const { read, takes } = source;
    const loaded = Math.ceil(tickets.length / pageSize);
    const pages = Math.max(1, Math.min(loaded, Math.max(refreshedPages, Math.ceil(reach / pageSize))));
    refreshing = true;
    left = 0;
    meanwhile = [];
    try {
      const numbers = Array.from({ length: pages }, (_, place) => place + 1);
      const answers = await Promise.all(numbers.map((page) => read(page, signal)));
      if (signal.aborted) return;
      refreshing = false;
      lastRefresh = Date.now();
      pause = refreshEvery;
      nextPage = pages + 1;
      pageSize = Math.max(1, ...answers.map((answer) => answer.tickets.length));
      const rows = answers.flatMap((answer) => answer.tickets).filter(takes);
      settle(replaceTickets(store.getState().tickets, rows), answers.at(-1)!);
    } catch (failure) {
      if (signal.aborted) return;
      if (awaited) tellUnread(failure, true);
      // One failure is soon made good; it is tried again, less and less often.
      store.setState({ stale: awaited || pause > refreshEvery });
      refreshing = false;
      meanwhile = undefined;
      lastRefresh = Date.now();
      pause = Math.min(pause * 2, longestPause);
      list.refreshSoon();
      goOn();
    }
  }

  const list = {
    ...store,
    /** Tells how many rows the reader has come down to. */
    reachTo(rows: number): void {
      reach = rows;
    },

    /** Begins to read after `wait` ms; the answer ends it. */
    start(from: TicketsSource, wait = 0): () => void {
      source = from;
      request = new AbortController();
      if (store.getState().answered) list.refreshSoon();
      else {
        started = Date.now();
        meanwhile = [];
        startTimer = setTimeout(() => {
          startTimer = undefined;
          void readPage();
        }, wait);
      }
      return () => {
        clearTimeout(startTimer);
        startTimer = undefined;
        clearTimeout(refreshTimer);
        refreshTimer = undefined;
        refreshing = false;
        batch.cancel();
        request.abort();
      };
    },

    change: batch.add,

    /** Asks for the next page, or for the failed one again. */
    loadMore(): void {
      const { loading, hasMore, failed } = store.getState();
      if (refreshing) moreAfter = true;
      else if (!loading && (hasMore || failed)) void readPage();
    },

    /** Reads the list again for somebody who has pressed for it. */
    refresh(): void {
      clearTimeout(refreshTimer);
      refreshTimer = undefined;
      void refresh(true);
    },

    /** Reads the list again, at most once in five seconds. A call in between is put off, never lost. */
    refreshSoon(onStart?: () => void): void {
      if (refreshTimer !== undefined) return;
      refreshTimer = setTimeout(
        () => {
          refreshTimer = undefined;
          onStart?.();
          void refresh();
        },
        Math.max(0, lastRefresh + pause - Date.now()),
      );
    },
  };
  return list;
}
