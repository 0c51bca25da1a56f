/*
 * Checks how records are matched by id, so that 7 and "7" mean one record, and what a merge, a put
 * or a drop does to the order of a list.
 */
import { expect, test } from "vitest";
import { dropRecord, mergePage, numericId, putRecord } from "./records";

test.each([
  [7, 7],
  ["7", 7],
  [" 7 ", 7],
  ["", undefined],
  ["7a", undefined],
  [0, undefined],
  [-1, undefined],
  [1.5, undefined],
  [null, undefined],
  [true, undefined],
])("the id %j is the number %j", (id, number) => {
  expect(numericId(id)).toBe(number);
});

test("records are told apart by their number, or by their text where they have none", () => {
  const list = [
    { id: 1, name: "um" },
    { id: "b7", name: "sete" },
  ];
  // "1" finds place 0 and "b7" place 1, whatever their order here; "c8" has no place yet and goes
  // to the end.
  const page = [
    { id: "1", name: "Um" },
    { id: "c8", name: "oito" },
    { id: "b7", name: "Sete" },
  ];
  expect(mergePage(list, page).map(({ name }) => name)).toEqual(["Um", "Sete", "oito"]);
});

test("a record takes its place or comes first; one that is not there changes nothing", () => {
  const list: { id: number; name?: string; count?: number }[] = [{ id: 1 }, { id: 2, count: 7 }];
  expect(putRecord(list, { id: 3 }).map(({ id }) => id)).toEqual([3, 1, 2]);
  expect(putRecord(list, { id: 2, name: "dois" })).toEqual([{ id: 1 }, { id: 2, name: "dois", count: 7 }]);
  expect(dropRecord(list, "2")).toEqual([{ id: 1 }]);
  // The very same array comes back, by which pagedListReducer sees that nothing changed.
  expect(dropRecord(list, 9)).toBe(list);
});
