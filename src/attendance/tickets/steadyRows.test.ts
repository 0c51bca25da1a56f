/*
 * Checks holdRows and movedBy on tickets that carry nothing but an id.
 */
import { expect, test } from "vitest";
import { holdRows, isTicketRow, movedBy } from "./steadyRows";
import type { Ticket } from "./ticket";

const rows = (...ids: number[]) => ids.map((id) => ({ id }) as Ticket);

// Row 2 has left and keeps an empty place, 9 waits above, and 5 and 6 follow the last held row.
test("rows under the pointer keep their places, and pages still join below", () => {
  const held = holdRows([1, 2, 3, 4], rows(9, 3, 1, 4, 5, 6));
  expect(held.map((row) => (isTicketRow(row) ? row.id : "empty"))).toEqual([1, "empty", 3, 4, 5, 6]);
});

// Places 2 to 5 are in view, ids 3 to 6. When 4 goes to the top it moves by -3 and 3 by +1; the
// largest counts, so 1.
test.each([
  ["new ones come above", [8, 9, 1, 2, 3, 4, 5, 6], 2],
  ["one above leaves", [2, 3, 4, 5, 6], -1],
  ["one in view goes to the top", [4, 1, 2, 3, 5, 6], 1],
  ["the first in view goes to the top", [3, 1, 2, 4, 5, 6], 0],
  ["all in view are gone", [1, 2], 0],
])("how far the list moved when %s", (_what, ids, moved) => {
  expect(movedBy(rows(1, 2, 3, 4, 5, 6), rows(...ids), 2, 6)).toBe(moved);
});
