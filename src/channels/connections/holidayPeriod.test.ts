import { expect, test } from "vitest";
import { type HolidayPeriod, isActiveNow, messageStart, periodDay } from "./holidayPeriod";

const christmas: HolidayPeriod = {
  id: 1,
  startDate: "2025-12-24T00:00:00.000Z",
  endDate: "2025-12-26",
  message: "",
  active: true,
};

test.each([
  ["2025-12-23", {}, false],
  ["2025-12-24", {}, true],
  ["2025-12-26", {}, true],
  ["2025-12-27", {}, false],
  ["2025-12-25", { active: false }, false],
])("on %s the period is in force: %#", (today, change, active) => {
  expect(isActiveNow({ ...christmas, ...change }, today)).toBe(active);
});

test("days are read as they were meant, and long messages are cut", () => {
  expect(periodDay(christmas.startDate)).toBe("2025-12-24");
  expect(periodDay("Dec 24, 2025 08:00")).toBe("2025-12-24");
  expect([periodDay(null), periodDay("em breve")]).toEqual(["", ""]);
  expect([messageStart("a".repeat(50)), messageStart("a".repeat(51))]).toEqual([
    "a".repeat(50),
    `${"a".repeat(50)}...`,
  ]);
});
