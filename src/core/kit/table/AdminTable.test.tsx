// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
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
  // The table's parent is the element that scrolls, and the one AdminTable holds in its `area`
  // ref.
  const frame = document.querySelector("table")!.parentElement!;
  // Each step starts from 50, so a jump to the first row shows as 0 and an untouched position as
  // 50.
  const scrolledAfter = async (...ids: number[]) => {
    frame.scrollTop = 50;
    await page.render(table(...ids));
    return frame.scrollTop;
  };
  // Lists that share rows with the one before count as the same page, even with 9 put in front.
  // Wholly different rows start at the top, an empty list moves nothing, and rows that follow an
  // empty list start at the top again.
  expect(await scrolledAfter(9, 1, 2, 3)).toBe(50);
  expect(await scrolledAfter(1, 2, 3)).toBe(50);
  expect(await scrolledAfter(4, 5, 6)).toBe(0);
  expect(await scrolledAfter()).toBe(50);
  expect(await scrolledAfter(7, 8)).toBe(0);
});

test("in a table that is too wide, the column of actions covers nothing that the list is for", async () => {
  // Content of 800 in a frame of 600 makes the table crowded. Both getters are replaced on the
  // prototype, as jsdom computes no layout, and are restored at the end so that they don't reach
  // other tests.
  const width = vi.spyOn(HTMLElement.prototype, "scrollWidth", "get").mockReturnValue(800);
  const frame = vi.spyOn(HTMLElement.prototype, "clientWidth", "get").mockReturnValue(600);
  const columns = [
    { key: "greeting", label: "Saudação", align: "left", wideOnly: true },
    { key: "id", label: "ID", wideOnly: true },
    { key: "name", label: "Nome" },
    { key: "actions", label: "Ações" },
  ] as const;
  const queues = (id: number) => (
    <AdminTable
      label="Filas"
      list={givenList([{ id }])}
      columns={columns.map((column) => ({ ...column, cell: ({ id }: { id: number }) => id }))}
    />
  );
  const heads = () => [...document.querySelectorAll("[aria-label=Filas] th")].map((head) => head.textContent);
  const page = await renderElement(queues(1));
  // When crowded, "Nome" leads because it isn't `wideOnly`, then comes the centred "ID", then the
  // left-aligned "Saudação"; the actions stay last.
  expect(heads()).toEqual(["Nome", "ID", "Saudação", "Ações"]);
  // Now the frame is as wide as the content, so the columns return to the order they were given
  // in.
  frame.mockReturnValue(800);
  await page.render(queues(2));
  expect(heads()).toEqual(["Saudação", "ID", "Nome", "Ações"]);
  width.mockRestore();
  frame.mockRestore();
});
