/*
 * Pins down the texts formatMinutes gives, edge cases included.
 */
import { expect, test } from "vitest";
import { formatMinutes } from "./formatMinutes";

// 59.6 rounds up to a full hour; 1530 loses its 30 minutes beside the day.
test.each([
  [null, "—"],
  [undefined, "—"],
  [Number.NaN, "—"],
  ["", "0 min"],
  [-5, "0 min"],
  [45, "45 min"],
  [59.6, "1 h"],
  [75, "1 h 15 min"],
  [1439.7, "1 d"],
  [1440, "1 d"],
  [1530, "1 d 1 h"],
])("%s minutes read %s", (minutes, text) => {
  expect(formatMinutes(minutes)).toBe(text);
});
