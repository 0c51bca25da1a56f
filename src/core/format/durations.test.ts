/*
 * Checks both ways of writing a duration at the edges where a unit changes.
 */
import { expect, test } from "vitest";
import { formatCountdown, formatMinutes } from "./durations";

// Rounding comes before the choice of units: 1439.7 becomes 1440 and so a day, not 24 hours.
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

test.each([
  [0, "00:00"],
  [65.9, "01:05"],
  [3600, "60:00"],
  [-1, "00:00"],
])("%s seconds read %s on a clock", (seconds, text) => {
  expect(formatCountdown(seconds)).toBe(text);
});
