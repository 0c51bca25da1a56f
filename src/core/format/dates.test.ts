/*
 * Runs the readers and writers of dates over real days, impossible days and plain words. Most
 * expectations start from one local moment, so that the machine's time zone has no say in them.
 */
import { expect, test } from "vitest";
import {
  dateToClient,
  dateToDatabase,
  datetimeToClient,
  formatDate,
  formatDateTime,
  formatDayMonth,
  relativeTime,
} from "./dates";

/**
 * Months count from 0 here, so 4 is May.
 */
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

// April has 30 days: `exists` sees the 31st roll over into May and refuses it, so the text comes
// back unchanged.
test.each([
  ["07/05/2026", "2026-05-07 00:00:00"],
  [evening, "2026-05-07 21:05:00"],
  ["31/04/2026", "31/04/2026"],
  ["07/13/2026", "07/13/2026"],
  ["", ""],
])("%s is stored as %s", (value, stored) => {
  expect(dateToDatabase(value)).toBe(stored);
});

test("a day without a time is that day here, and a missing date is a word", () => {
  expect(formatDate("2026-05-07")).toBe("07/05/2026");
  expect(formatDayMonth("2026-03-09")).toBe("09/03");
  expect(formatDateTime(evening.toISOString())).toBe("07/05/2026, 21:05");
  expect([formatDate(null), formatDate("2026-02-30", "Sem data")]).toEqual(["—", "Sem data"]);
});

const minute = 60_000;
// Each unit is rounded before the next is chosen: 89 minutes are 1.48 hours and give 1, 90 give 2,
// and 23.5 hours round to 24, which is already a day.
test.each([
  [-5 * minute, "agora"],
  [29_000, "agora"],
  [59 * minute, "há 59 min"],
  [89 * minute, "há 1 h"],
  [90 * minute, "há 2 h"],
  [23.5 * 60 * minute, "ontem"],
  [36 * 60 * minute, "há 2 dias"],
])("%i ms ago is %s", (ago, words) => {
  expect(relativeTime(evening, evening.valueOf() + ago)).toBe(words);
});
