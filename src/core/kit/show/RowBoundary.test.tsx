// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { renderElement } from "../../testing/renderElement";
import { RowBoundary } from "./RowBoundary";

/**
 * Trims while it is being drawn, so a name that is no string throws beneath the boundary, which
 * can catch it.
 */
const Name = ({ record }: { record: { name: unknown } }) => (record.name as string).trim();
const List = ({ records }: { records: { name: unknown }[] }) =>
  records.map((record, place) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the rows stay where they are
    <RowBoundary key={place} record={record}>
      <Name record={record} />
    </RowBoundary>
  ));

/**
 * Here the child is a function, which RowBoundary calls in a component of its own. Written as a
 * plain expression, it would run while `Lengths` itself is drawn, outside the boundaries, and one
 * bad name would take down the whole list.
 */
const Lengths = ({ records }: { records: { name: unknown }[] }) =>
  records.map((record, place) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the rows stay where they are
    <RowBoundary key={place} record={record}>
      {() => (record.name as string).trim().length}
    </RowBoundary>
  ));

test("a record that can't be drawn costs its row, until a sound one takes its place", async () => {
  // React logs errors that a boundary catches; this keeps them out of the test's output.
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  const page = await renderElement(<List records={[{ name: "Ana " }, { name: 7 }, { name: " Caio" }]} />);
  expect(page.text()).toBe("AnaNão foi possível mostrar este registro.Caio");
  // The second row keeps its key and thus its failed boundary; it is the different record that
  // clears the failure.
  await page.render(<List records={[{ name: "Ana " }, { name: "Bia" }, { name: " Caio" }]} />);
  expect(page.text()).toBe("AnaBiaCaio");
});

test("what a row computes in place costs no more than that row", async () => {
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  const page = await renderElement(
    <Lengths records={[{ name: "Ana " }, { name: null }, { name: "Caio" }]} />,
  );
  expect(page.text()).toBe("3Não foi possível mostrar este registro.4");
});
