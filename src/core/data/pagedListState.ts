import { mergePage } from "./records";

export interface Page<T> {
  records: T[];
  hasMore: boolean;
}

export type Change<T> = (records: T[]) => T[];

export interface PagedListData<T> {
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
  /** What is on screen is being read again, after a reconnection. */
  rereading: boolean;
  /** Arrived while an answer was on its way, which may be older than they are. */
  changes: Change<T>[];
}

export type PagedListAction<T> =
  | { type: "start"; key: string | null }
  | { type: "page"; key: string; page: Page<T> }
  | { type: "failure"; key: string }
  | { type: "more" }
  | { type: "restart" }
  | { type: "reread" }
  | { type: "reread-failure" }
  | { type: "replace"; key: string; pages: Page<T>[] }
  | { type: "change"; change: Change<T> };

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
    rereading: false,
    changes: [],
  };
}

const applyAll = <T>(records: T[], changes: Change<T>[]) =>
  changes.reduce((list, change) => change(list), records);

/** How a list becomes another through what its reader does and what the back end sends. */
export function pagedListReducer<T extends { id: number | string }>(
  state: PagedListData<T>,
  action: PagedListAction<T>,
): PagedListData<T> {
  switch (action.type) {
    case "start":
      return action.key === state.key ? state : emptyList(action.key, state.round);
    case "restart":
      return emptyList(state.key, state.round + 1);
    case "page":
      if (action.key !== state.key) return state;
      return {
        ...state,
        records: applyAll(mergePage(state.records, action.page.records), state.changes),
        pageNumber: state.pageNumber + 1,
        hasMore: action.page.hasMore,
        loading: false,
        answered: true,
      };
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
        changes: [],
      };
    }
    case "reread":
      return { ...state, rereading: true, changes: [] };
    case "reread-failure":
      return { ...state, rereading: false };
    case "replace": {
      if (action.key !== state.key || state.loading) return state;
      // Pages that came meanwhile stay.
      const all = action.pages.length === state.pageNumber - 1;
      const records = action.pages.reduce<T[]>(
        (list, page) => mergePage(list, page.records),
        all ? [] : state.records,
      );
      const hasMore = all ? (action.pages.at(-1)?.hasMore ?? false) : state.hasMore;
      return { ...state, records: applyAll(records, state.changes), hasMore, rereading: false };
    }
    case "change": {
      const records = action.change(state.records);
      const awaiting = state.loading || state.rereading;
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
