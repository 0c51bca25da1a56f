// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { createAnswers } from "../testing/answers";
import { act, renderHook } from "../testing/renderHook";
import { type NumberedList, type PageWanted, useNumberedList } from "./useNumberedList";

interface Page {
  total: number;
  rows: string[];
}
type Asked = PageWanted & { search: string };

test("a page that is gone gives way to the last one, and other filters begin at the first", async () => {
  const { ask, answer, fail, waiting } = createAnswers<Asked, Page>();
  const list = await renderHook<string, NumberedList<Page>>(
    (search) => useNumberedList(search, (wanted) => ask({ search, ...wanted }), 10),
    "",
  );
  // 45 rows at 10 to a page make 5 pages, as 4.5 is rounded up.
  await answer({ search: "", page: 1, pageSize: 10 }, { total: 45, rows: ["a"] });
  expect(list.current()).toMatchObject({ page: 1, pages: 5, loading: false });

  await act(async () => list.current().setPage(5));
  expect(list.current()).toMatchObject({ page: 5, answer: { rows: ["a"] }, loading: true });
  // 21 rows fill only 3 pages, so page 5 is now beyond the end. Its empty answer is never shown:
  // page 3 is asked for instead, and the old rows stay while `loading` remains true.
  await answer({ search: "", page: 5, pageSize: 10 }, { total: 21, rows: [] });
  expect(list.current()).toMatchObject({ page: 3, answer: { rows: ["a"] }, loading: true });
  await answer({ search: "", page: 3, pageSize: 10 }, { total: 21, rows: ["u"] });
  expect(list.current()).toMatchObject({ page: 3, pages: 3, answer: { rows: ["u"] }, loading: false });

  vi.spyOn(console, "error").mockReturnValue();
  await act(async () => list.current().setPage(2));
  await fail({ search: "", page: 2, pageSize: 10 });
  expect(list.current()).toMatchObject({ page: 3, answer: { rows: ["u"] }, loading: false });
  // The failed request left the wanted page at 2 while the list shows 3. Wanting 2 again would not
  // change the load key, so `setPage` turns this call into a reload.
  await act(async () => list.current().setPage(2));
  await answer({ search: "", page: 2, pageSize: 10 }, { total: 21, rows: ["k"] });
  expect(list.current()).toMatchObject({ page: 2, answer: { rows: ["k"] }, loading: false });

  expect(list.current().former).toBe(false);
  await list.render("ana");
  expect(list.current()).toMatchObject({ former: true, answer: { rows: ["k"] } });
  expect(await waiting()).toEqual([{ search: "ana", page: 1, pageSize: 10 }]);
  await act(async () => list.current().setPageSize(50));
  // No rows still make one page. The new size also holds for the filters that come later.
  await answer({ search: "ana", page: 1, pageSize: 50 }, { total: 0, rows: [] });
  expect(list.current()).toMatchObject({ page: 1, pages: 1, total: 0, former: false, answer: { rows: [] } });

  // The change goes into the loaded data and into the shown answer, so the failed reload that
  // follows cannot bring the older rows back.
  await act(async () => list.current().setAnswer((held) => held && { ...held, rows: ["saved"] }));
  await act(async () => list.current().reload());
  await fail({ search: "ana", page: 1, pageSize: 50 });
  expect(list.current()).toMatchObject({ former: false, answer: { rows: ["saved"] } });

  await list.render("");
  await answer({ search: "", page: 1, pageSize: 50 }, { total: 120, rows: ["a"] });
  // 120 rows at 50 to a page make 3 pages. Going to other filters and back lands on page 1, since
  // the wanted page is reset as soon as the key differs, before any answer.
  await act(async () => list.current().setPage(3));
  await list.render("ana");
  await list.render("");
  expect(list.current().page).toBe(1);
});
