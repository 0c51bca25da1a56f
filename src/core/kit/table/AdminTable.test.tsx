// @vitest-environment jsdom
import { expect, test } from "vitest";
import { givenList } from "../../data/wholeList";
import { renderElement } from "../../testing/renderElement";
import { AdminTable } from "./AdminTable";

globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
};
globalThis.IntersectionObserver ??= class {
  observe() {}
  disconnect() {}
} as unknown as typeof IntersectionObserver;

const table = (...ids: number[]) => (
  <AdminTable
    label="Tags"
    list={givenList(ids.map((id) => ({ id })))}
    columns={[{ key: "id", label: "Número", cell: ({ id }) => id }]}
  />
);

test("a new page begins at its first row, and what others change moves nobody", async () => {
  const page = await renderElement(table(1, 2, 3));
  const frame = document.querySelector("table")!.parentElement!;
  const scrolledAfter = async (...ids: number[]) => {
    frame.scrollTop = 50;
    await page.render(table(...ids));
    return frame.scrollTop;
  };
  expect(await scrolledAfter(9, 1, 2, 3)).toBe(50);
  expect(await scrolledAfter(1, 2, 3)).toBe(50);
  expect(await scrolledAfter(4, 5, 6)).toBe(0);
  expect(await scrolledAfter()).toBe(50);
  expect(await scrolledAfter(7, 8)).toBe(0);
});
