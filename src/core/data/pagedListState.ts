import { identified, identity, mergePage } from "./records";

export interface Page<T> {
  records: T[];
  hasMore: boolean;
}

export type Change<T> = (records: T[]) => T[];

interface PagedListData<T> {
  /** What the records were asked for; null while the list is switched off. */
  key: string | null;
  records: T[];
  /** The page that is asked for next, or again after a failure. */
  pageNumber: number;
  hasMore: boolean;
  loading: boolean;
  failed: boolean;
  /** A page has been answered, so that an empty list really is one. */
  answered: boolean;
  /** Rises to ask for a page under an unchanged key. */
  round: number;
  /** Records have left, so that others moved up into pages that were read before. */
  shifted: boolean;
  /** The page that told of a record last; none for one that came with an event. */
  pages: ReadonlyMap<number | string, number>;
  /** Pages on which something may have changed without an event. */
  outdated: number[];
  /** The one of them that is being read again; a new object asks anew. */
  rereading: { page: number } | null;
  /** That has failed. */
  unread: boolean;
  /** Arrived while an answer was on its way, which may be older than they are. */
  changes: Change<T>[];
  /** What the latest page added; events bring records too, but those aren't meant here. */
  added: T[];
}

type PagedListAction<T> =
  | { type: "start"; key: string | null }
  | { type: "page"; key: string; page: Page<T> }
  | { type: "failure"; key: string }
  | { type: "more" }
  | { type: "restart" }
  /** `missed`: events may have been lost, also those of records that only events have told of. */
  | { type: "reload"; missed: boolean }
  /** The reader sees this part of the list, from 0 at its beginning to 1 at its end. */
  | { type: "seen"; from: number; to: number }
  | { type: "reread"; page: number; answer: Page<T> }
  | { type: "reread-failure" }
  | { type: "change"; change: Change<T> };

/** One and the same, so that an empty list that is made anew adds nothing new. */
const nothing: never[] = [];

export function emptyList<T>(key: string | null, round = 0): PagedListData<T> {
  return {
    key,
    records: [],
    pageNumber: 1,
    hasMore: false,
    loading: key !== null,
    failed: false,
    answered: false,
    round,
    shifted: false,
    pages: new Map(),
    outdated: [],
    rereading: null,
    unread: false,
    changes: [],
    added: nothing,
  };
}

/** What a page has that the list hadn't. */
function newIn<T extends { id: number | string }>(page: T[], list: T[]): T[] {
  const known = new Set(list.map(({ id }) => id));
  return page.filter(({ id }) => !known.has(id));
}

const applyAll = <T>(records: T[], changes: Change<T>[]) =>
  changes.reduce((list, change) => change(list), records);

type Identified = { id: number | string };

const withPage = <T extends Identified>({ pages }: PagedListData<T>, page: number, records: T[]) =>
  new Map([...pages, ...records.map((record) => [identity(record), page] as const)]);

/** What a page held and holds no more is gone. The others stay, so that the reader keeps the place. */
function replacePage<T extends Identified>(state: PagedListData<T>, page: number, records: T[]): T[] {
  const pageOf = (record: T) => state.pages.get(identity(record)) ?? 0;
  const arrived = new Set(records.map(identity));
  const others = state.records.filter((held) => pageOf(held) !== page && !arrived.has(identity(held)));
  const next = others.findIndex((held) => pageOf(held) > page);
  return others.toSpliced(next < 0 ? others.length : next, 0, ...records);
}

/** How a list becomes another through what its reader does and what the back end sends. */
export function pagedListReducer<T extends Identified>(
  state: PagedListData<T>,
  action: PagedListAction<T>,
): PagedListData<T> {
  switch (action.type) {
    case "start":
      return action.key === state.key ? state : emptyList(action.key, state.round);
    case "restart":
      return emptyList(state.key, state.round + 1);
    case "page": {
      if (action.key !== state.key) return state;
      const records = identified(action.page.records);
      return {
        ...state,
        records: applyAll(mergePage(state.records, records), state.changes),
        pages: withPage(state, state.pageNumber, records),
        pageNumber: state.pageNumber + 1,
        // Whatever is said of it, an empty page is the last: the next ones would be asked for without end.
        hasMore: action.page.hasMore && records.length > 0,
        loading: false,
        answered: true,
        added: newIn(records, state.records),
      };
    }
    case "failure":
      return action.key === state.key ? { ...state, loading: false, failed: true } : state;
    case "more": {
      if (state.loading || !(state.hasMore || state.failed)) return state;
      // The page before holds what moved up; its known records stay where they stand.
      const back = state.shifted && state.pageNumber > 1 ? 1 : 0;
      return {
        ...state,
        pageNumber: state.pageNumber - back,
        loading: true,
        failed: false,
        round: state.round + 1,
        shifted: false,
        changes: state.rereading ? state.changes : [],
      };
    }
    case "reload": {
      const read = state.pageNumber - 1;
      if (read === 0) return state.failed ? pagedListReducer(state, { type: "more" }) : state;
      const pageOf = (record: T) => state.pages.get(identity(record)) ?? 1;
      return {
        ...state,
        pages: action.missed
          ? new Map(state.records.map((record) => [identity(record), pageOf(record)]))
          : state.pages,
        outdated: Array.from({ length: read }, (_, place) => place + 1),
        rereading: { page: 1 },
        changes: state.loading ? state.changes : [],
      };
    }
    case "seen": {
      if (state.rereading || state.outdated.length === 0) return state;
      const { length } = state.records;
      const seen = state.records.slice(Math.floor(action.from * length), Math.ceil(action.to * length));
      const pages = new Set(seen.map((record) => state.pages.get(identity(record))));
      const page = state.outdated.find((number) => pages.has(number));
      if (page === undefined) return state;
      return { ...state, rereading: { page }, changes: state.loading ? state.changes : [] };
    }
    case "reread": {
      const { page, answer } = action;
      const records = identified(answer.records);
      return {
        ...state,
        records: applyAll(replacePage(state, page, records), state.changes),
        pages: withPage(state, page, records),
        hasMore: page === state.pageNumber - 1 ? answer.hasMore : state.hasMore,
        outdated: state.outdated.filter((number) => number !== page),
        rereading: null,
        unread: false,
      };
    }
    case "reread-failure":
      // The next reconnection or search reads the list again.
      return { ...state, outdated: [], rereading: null, unread: true };
    case "change": {
      const records = action.change(state.records);
      const awaiting = state.loading || state.rereading !== null;
      if (records === state.records && !awaiting) return state;
      return {
        ...state,
        records,
        shifted: state.shifted || records.length < state.records.length,
        changes: awaiting ? [...state.changes, action.change] : [],
      };
    }
  }
}
