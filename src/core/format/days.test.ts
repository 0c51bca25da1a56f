/*
 * Checks the calendar arithmetic with fixed days, so that the date of the run doesn't matter.
 */
import { expect, test } from "vitest";
import { daysIn, quickPeriods, saoPauloToday, shiftIsoDate } from "./days";

// For "12m", 334 days before 2024-03-01 is 2023-04-02, whose month begins on the 1st of April.
test.each([
  ["today", "2024-03-15", "2024-03-15"],
  ["7", "2024-03-09", "2024-03-15"],
  ["30", "2024-02-15", "2024-03-15"],
  ["month", "2024-03-01", "2024-03-15"],
  ["lastMonth", "2024-02-01", "2024-02-29"],
  ["12m", "2023-04-01", "2024-03-15"],
])("on the 15th of March, %s runs from %s to %s", (key, from, to) => {
  expect(quickPeriods.find((period) => period.key === key)?.range("2024-03-15")).toEqual({ from, to });
});

test("days follow the calendar, over changes of the clock and the year", () => {
  expect(shiftIsoDate("2018-11-03", 1)).toBe("2018-11-04");
  expect(shiftIsoDate("2024-01-01", -1)).toBe("2023-12-31");
  expect(daysIn({ from: "2018-11-01", to: "2018-11-30" })).toBe(30);
  expect(daysIn({ from: "2024-05-02", to: "2024-05-01" })).toBe(0);
  // São Paulo is three hours behind UTC, so 01:30 there is still 22:30 of the day before.
  expect(saoPauloToday(new Date("2024-05-08T01:30:00Z"))).toBe("2024-05-07");
});
