/*
 * Checks the start times that are worked out from a pattern, the 150 ms that stand in for an
 * unreadable duration, and the fallback for an unknown ringtone.
 */
import { expect, test } from "vitest";
import { findRingtone, scheduleOf } from "./ringtones";

test("a pattern's steps follow each other, and silence only takes time", () => {
  const { steps, interval } = findRingtone("digital").incoming;
  expect(scheduleOf(steps).map(({ at }) => at)).toEqual([0, 230, 500]);
  expect(interval).toBe(1300);
  expect(
    scheduleOf([
      [440, Number.NaN],
      [880, 100],
    ])[1]?.at,
  ).toBe(150);
  expect(findRingtone("gone").value).toBe("classic");
  expect(scheduleOf(findRingtone("muted").ringback.steps)).toEqual([]);
});
