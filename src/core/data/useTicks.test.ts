// @vitest-environment jsdom
import { expect, test } from "vitest";
import { act, renderHook } from "../testing/renderHook";
import { useTicks } from "./useTicks";

interface Row {
  id: number;
}

const rows = (...ids: number[]): Row[] => ids.map((id) => ({ id }));

test("ticks follow pages, and neither events nor another search", async () => {
  // The hook tells a new page by the identity of `added`, not by its content. `change` therefore
  // merges into the last list: a call that names only `records` passes the same `added` array
  // again and counts as no new page.
  let list = { key: "a", records: rows(1, 2), added: rows(1, 2) };
  const { current, render } = await renderHook(useTicks<Row>, list);
  const change = (next: Partial<typeof list>) => {
    list = { ...list, ...next };
    return render(list);
  };
  const ticked = () => current().records.map(({ id }) => id);
  const toggle = (id: number) => act(async () => current().toggle({ id }));
  const toggleAll = () => act(async () => current().toggleAll());

  await toggle(2);
  await change({ records: rows(1, 2, 3), added: rows(3) });
  expect(ticked()).toEqual([2]);

  await toggleAll();
  // Leaves 2 and 3 ticked while `all` stays true, so the page that brings 4 adds it and doesn't
  // tick 1 again.
  await toggle(1);
  // Somebody creates 9; then the next page comes, and 1 stays as its reader left it.
  await change({ records: rows(9, 1, 2, 3) });
  await change({ records: rows(9, 1, 2, 3, 4), added: rows(4) });
  expect(ticked()).toEqual([2, 3, 4]);
  await change({ records: rows(9, 1, 2, 4) });
  expect(ticked()).toEqual([2, 4]);
  // Turns off `all` but keeps the ticks, so 5 arrives without one.
  await act(async () => current().endAll());
  await change({ records: rows(9, 1, 2, 4, 5), added: rows(5) });
  expect(ticked()).toEqual([2, 4]);

  // The new search finds 2 again, yet its tick is gone: a changed `key` discards the ids.
  const found = rows(1, 2);
  await change({ key: "b", records: found, added: found });
  expect(ticked()).toEqual([]);
  expect(current().all).toBe(false);
});
