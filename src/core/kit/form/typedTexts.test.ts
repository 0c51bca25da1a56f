/*
 * Checks by tables what typed numbers and times are read as, and how amounts are written back.
 */
import { expect, test } from "vitest";
import { readNumber, writeNumber } from "./numberText";
import { finishedTime, timeRule, typedTime } from "./timeText";

// Three digits after a point make it a thousands point, so "1.500" is 1500, but "0.250" is 0.25.
// Rounding to two places turns -0,999 into -1.
test.each([
  ["1.500,50", 1500.5, "1.500,50"],
  ["1.500", 1500, "1.500,00"],
  ["1500.5", 1500.5, "1.500,50"],
  [".5", 0.5, "0,50"],
  ["0.250", 0.25, "0,25"],
  ["1.234.567,8", 1234567.8, "1.234.567,80"],
  ["R$ -0,999", -1, "-1,00"],
  [",", null, ""],
  ["", null, ""],
])("%j is the amount %s and shows as %j", (text, amount, shown) => {
  expect(readNumber(text, 2)).toBe(amount);
  expect(writeNumber(amount, 2)).toBe(shown);
});

test("a port shows without points", () => expect(writeNumber(readNumber("3389"))).toBe("3389"));

test.each([
  ["0830", "08:30"],
  ["830", "08:30"],
  ["18", "18:00"],
  ["08:305", "08:30"],
  ["", ""],
])("whoever types %j means %j", (text, time) => expect(finishedTime(typedTime(text))).toBe(time));

// `typedTime` and `finishedTime` let "12:3" through, so the rule has to refuse it.
test.each(["24:00", "12:60", "12:3"])("%s is no time", (text) =>
  expect(timeRule.safeParse(text).success).toBe(false),
);
