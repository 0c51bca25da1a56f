import type { Loaded } from "./useLoad";

interface Whole<T> extends Pick<Loaded<T[]>, "data" | "loading" | "error" | "reload"> {
  former?: boolean;
}

/** What `AdminTable` needs of a list that came whole. While it is read again, the table keeps showing it. */
export const wholeList = <T>({ data, loading, error, reload, former = false }: Whole<T>) => ({
  records: data ?? [],
  former,
  loading: loading && !data,
  failed: Boolean(error) && !data,
  empty: data?.length === 0,
  loadMore: reload,
});

/** The same for records that are there already, such as one page of a list with numbered pages. */
export const givenList = <T>(records: T[], former = false) => ({
  records,
  former,
  loading: false,
  failed: false,
  empty: false,
  loadMore: () => undefined,
});
