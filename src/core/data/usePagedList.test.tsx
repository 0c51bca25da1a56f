// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from "vitest";
import { AxiosError, type InternalAxiosRequestConfig } from "../http/axios";
import { rereadIfLost } from "../http/lostAnswer";
import { useQuestion } from "../kit/page/questions";
import { SocketContext } from "../realtime/SocketContext";
import { createAnswers } from "../testing/answers";
import { act, renderHook } from "../testing/renderHook";
import type { Page } from "./pagedListState";
import { usePagedList } from "./usePagedList";

const toastError = vi.hoisted(() => vi.fn());
vi.mock("../http/toastError", () => ({ toastError }));

interface Row {
  id: number;
  name?: string;
}
interface Props {
  search: string;
  enabled?: boolean;
}

/** Rows from one id to another, as a page. */
const rows = (from: number, to: number, hasMore = true): Page<Row> => ({
  records: Array.from({ length: to - from + 1 }, (_, place) => ({ id: from + place })),
  hasMore,
});
const ids = (list: { records: Row[] }) => list.records.map(({ id }) => id);

/**
 * Renders the hook with requests named by search and page, such as "a1", which a test answers or
 * fails by that name. The delay is 0, so a changed search is asked for without the typing pause.
 */
async function list() {
  const answers = createAnswers<string, Page<Row>>();
  const reconnect: (() => void)[] = [];
  const socket = {
    // Keeps each handler whatever its event. `reconnect` calls the one registered last, so that
    // has to be the handler for a restored connection.
    on: (_event: string, handler: () => void) => void reconnect.push(handler),
    off: () => undefined,
    emit: () => undefined,
    disconnect: () => undefined,
  };
  const hook = await renderHook(
    ({ search, enabled }: Props) =>
      usePagedList<Row>(search, (page) => answers.ask(`${search}${page}`), { delay: 0, enabled }),
    { search: "a" } as Props,
    (children) => <SocketContext value={{ getSocket: () => socket }}>{children}</SocketContext>,
  );
  const more = () => act(async () => hook.current().loadMore());
  return { answers, more, reconnect: () => act(async () => reconnect.at(-1)!()), ...hook };
}

beforeEach(() => {
  toastError.mockClear();
  localStorage.setItem("companyId", "1");
});

test("pages follow one another, and a failed one is the next to be asked for", async () => {
  const { answers, current, more } = await list();
  expect(current()).toMatchObject({ loading: true, empty: false });
  await answers.answer("a1", rows(1, 2));
  await more();
  await more();
  await answers.fail("a2");
  expect(current()).toMatchObject({ loading: false, failed: true });
  expect(toastError).toHaveBeenCalledOnce();
  await more();
  await answers.answer("a2", rows(2, 4, false));
  expect(ids(current())).toEqual([1, 2, 3, 4]);
  await more();
  expect(await answers.waiting()).toEqual([]);
});

test("an empty page is the last one, whatever is said of it", async () => {
  const { answers, current, more } = await list();
  // `rows(1, 0)` has length 0 and yet says that more follows. Believing it would let `loadMore`
  // ask for one empty page after another.
  await answers.answer("a1", rows(1, 0));
  expect(current()).toMatchObject({ empty: true });
  await more();
  expect(await answers.waiting()).toEqual([]);
});

test("a first page that fails is no empty list", async () => {
  const { answers, current, more } = await list();
  await answers.fail("a1");
  // `empty` needs an answer and no failure, so a list that could not be read must not claim that
  // there is nothing.
  expect(current()).toMatchObject({ loading: false, failed: true, empty: false });
  await more();
  await answers.answer("a1", rows(1, 0, false));
  expect(current()).toMatchObject({ failed: false, empty: true });
});

test("a new search drops what the former one still brings", async () => {
  const { answers, current, render } = await list();
  // The request goes out from a timer, and a new key clears a timer that has not fired. Waiting
  // here puts "a1" on its way, so that there is a late answer to drop.
  await answers.waiting();
  await render({ search: "b" });
  expect(current()).toMatchObject({ loading: true, records: [] });
  await answers.answer("b1", rows(7, 8, false));
  await answers.answer("a1", rows(1, 2));
  expect(ids(current())).toEqual([7, 8]);
  expect(current().hasMore).toBe(false);
});

test("a list that opens asks at once, and a search waits for the last letter", async () => {
  vi.useFakeTimers();
  const asked: string[] = [];
  const { render } = await renderHook(
    (search: string) =>
      usePagedList<Row>(search, async () => {
        asked.push(search);
        return rows(1, 2);
      }),
    "" as string,
  );
  await act(() => vi.advanceTimersByTimeAsync(0));
  expect(asked).toEqual([""]);
  for (const search of ["f", "fi", "fib"]) {
    await render(search);
    // Each letter comes 499 ms after the one before, 1 ms short of the default delay of 500, and
    // clears the timer of the previous search. Only "fib" stands long enough to be asked for.
    await act(() => vi.advanceTimersByTimeAsync(499));
  }
  await act(() => vi.advanceTimersByTimeAsync(5000));
  vi.useRealTimers();
  expect(asked).toEqual(["", "fib"]);
});

test("after a deletion the records that moved up are not skipped", async () => {
  const { answers, current, more } = await list();
  await answers.answer("a1", rows(1, 3));
  await more();
  await answers.answer("a2", rows(4, 6));
  // The id comes as text while the records hold numbers, and the two must still match. Record 4
  // has now moved up to page 1 and 7 to page 2, so page 2 is asked for again. Going on to page 3
  // would miss 7; the repeated 5 and 6 are not added twice.
  await act(async () => current().drop("2"));
  await more();
  await answers.answer("a2", rows(5, 7));
  await more();
  await answers.answer("a3", rows(8, 9, false));
  expect(ids(current())).toEqual([1, 3, 4, 5, 6, 7, 8, 9]);
});

test("what happens while a page is on its way is not undone by it", async () => {
  const { answers, current } = await list();
  await answers.waiting();
  // Both changes come before the first page does. They are made again to the page that arrives,
  // which still has record 1 and record 2 without its new name.
  await act(async () => {
    current().put({ id: 2, name: "novo" });
    current().drop(1);
  });
  await answers.answer("a1", rows(1, 3, false));
  expect(current().records).toEqual([{ id: 2, name: "novo" }, { id: 3 }]);
});

test("after a reconnection the first page is read again at once, another when the reader is there", async () => {
  const { answers, current, more, reconnect } = await list();
  const see = (from: number, to: number) => act(async () => current().onSeen(from, to));
  await answers.answer("a1", rows(1, 3));
  await more();
  await answers.answer("a2", rows(4, 6));
  await more();
  await answers.answer("a3", rows(7, 9));
  await act(async () => current().put({ id: 20 }));

  // Meanwhile 20, 2 and 8 were deleted, and 10 to 12 follow.
  await reconnect();
  // The reader is at the end, but page 1 is still being read again, and the other page has to wait
  // for that.
  await see(0.8, 1);
  expect(await answers.waiting()).toEqual(["a1"]);
  await act(async () => current().put({ id: 21 }));
  // This answer replaces the old first page: 20 and 2 go because it no longer names them, and 21,
  // put in meanwhile, stands there once. Records 4 to 9 stay as they were, and the list counts as
  // outdated.
  await answers.answer("a1", { records: [{ id: 21 }, { id: 1 }, { id: 3 }], hasMore: true });
  expect(ids(current())).toEqual([21, 1, 3, 4, 5, 6, 7, 8, 9]);
  expect(current().outdated).toBe(true);
  await see(0.8, 1);
  // 0.8 to 1 lies in the last of the three pages, so page 3 is read and page 2 is passed over.
  // Record 8 goes, 10 is added, and `hasMore` follows the new answer.
  await answers.answer("a3", { records: [{ id: 7 }, { id: 9 }, { id: 10 }], hasMore: false });
  expect(ids(current())).toEqual([21, 1, 3, 4, 5, 6, 7, 9, 10]);
  expect(current().hasMore).toBe(false);
  await see(0.8, 1);
  expect(await answers.waiting()).toEqual([]);
});

test("a list that could not be loaded is asked for again when the connection is back", async () => {
  const { answers, current, reconnect } = await list();
  await answers.fail("a1");
  await reconnect();
  await answers.answer("a1", rows(1, 2));
  expect(ids(current())).toEqual([1, 2]);
});

test("a new record comes first until its page is read, an edited one stays where it is", async () => {
  const { answers, current, more } = await list();
  await answers.answer("a1", rows(1, 3));
  await more();
  await answers.answer("a2", rows(4, 6));
  await act(async () => current().showSaved({ id: 5, name: "editado" }, false));
  // This record is not new and the list does not hold it, so it is left out: it may belong to
  // another search.
  await act(async () => current().showSaved({ id: 9, name: "de outra busca" }, false));
  await act(async () => current().showSaved({ id: 7, name: "novo" }, true));
  // Page 1 does not name 7, but as a newly saved record it keeps its place at the front.
  await answers.answer("a1", rows(1, 3));
  expect(ids(current())).toEqual([7, 1, 2, 3, 4, 5, 6]);
  expect(current().records[5]).toMatchObject({ name: "editado" });
  // Its event may come after all.
  await act(async () => current().put({ id: 7 }));
  await more();
  // Page 3 comes next although seven records are held, as the one at the front does not count
  // toward the pages read. When its own page brings 7, it is not repeated.
  await answers.answer("a3", rows(7, 8, false));
  expect(ids(current())).toEqual([7, 1, 2, 3, 4, 5, 6, 8]);
  // Of some nothing is known but that they are there.
  await act(async () => current().showSaved(undefined, true));
  await answers.answer("a1", rows(0, 2));
  expect(ids(current())).toContain(0);
});

test("a list that is switched off and on again starts clean", async () => {
  const { answers, current, render } = await list();
  await answers.answer("a1", rows(1, 2));
  await render({ search: "a", enabled: false });
  expect(current()).toMatchObject({ loading: false, records: [] });
  await render({ search: "a", enabled: true });
  expect(current()).toMatchObject({ loading: true, records: [] });
  await answers.answer("a1", rows(5, 6));
  expect(ids(current())).toEqual([5, 6]);
});

test("rows that could not be read again stay, and whoever asked for them is told", async () => {
  const { answers, current } = await list();
  await answers.answer("a1", rows(1, 2));
  // A background reload fails without a message. One that somebody asked for sets a mark, and only
  // with that mark is the failure told. The rows stay in both cases.
  await act(async () => current().reload("background"));
  await answers.fail("a1");
  expect(toastError).not.toHaveBeenCalled();
  await act(async () => current().reload());
  await answers.fail("a1");
  expect(toastError).toHaveBeenCalledOnce();
  expect(ids(current())).toEqual([1, 2]);
});

test("a change without an answer has the rows read again, and once more when the line is back", async () => {
  const { answers, current, unmount } = await list();
  await answers.answer("a1", rows(1, 2));
  await act(async () => {
    useQuestion.setState({ canAsk: true });
    const config = { method: "post" } as InternalAxiosRequestConfig;
    rereadIfLost(new AxiosError("Network Error", "ERR_NETWORK", config));
  });
  await answers.fail("a1");
  expect(toastError).not.toHaveBeenCalled();
  expect(ids(current())).toEqual([1, 2]);

  const lineIsBack = () => act(async () => void dispatchEvent(new Event("online")));
  // The failed reading leaves the list marked as unread, and while it is, the list listens for the
  // line to come back. A successful reading ends that, so the second `online` event asks for
  // nothing.
  await lineIsBack();
  await answers.answer("a1", rows(1, 3));
  expect(ids(current())).toEqual([1, 2, 3]);
  await lineIsBack();
  expect(await answers.waiting()).toEqual([]);
  await unmount();
});
