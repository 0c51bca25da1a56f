import { expect, test } from "vitest";
import { dateToClient, dateToDatabase, datetimeToClient } from "./dates";

const evening = new Date(2026, 4, 7, 21, 5);

test.each([
  [evening.toISOString(), "07/05/2026", "07/05/2026 21:05"],
  [evening, "07/05/2026", "07/05/2026 21:05"],
  ["2026-05-07", "07/05/2026", "07/05/2026 00:00"],
  ["2026-02-30T10:00:00Z", "2026-02-30T10:00:00Z", "2026-02-30T10:00:00Z"],
  ["ontem", "ontem", "ontem"],
  ["12", "12", "12"],
  [null, null, null],
  [undefined, undefined, undefined],
])("%s is shown as %s and %s", (value, day, time) => {
  expect(dateToClient(value)).toBe(day);
  expect(datetimeToClient(value)).toBe(time);
});

test.each([
  ["07/05/2026", "2026-05-07 00:00:00"],
  [evening, "2026-05-07 21:05:00"],
  ["31/04/2026", "31/04/2026"],
  ["07/13/2026", "07/13/2026"],
  ["", ""],
])("%s is stored as %s", (value, stored) => {
  expect(dateToDatabase(value)).toBe(stored);
});
