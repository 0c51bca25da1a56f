/*
 * Checks `cutText` at a limit of three, counted in UTF-16 units, of which the emoji takes two.
 */
import { expect, test } from "vitest";
import { cutText } from "./cutText";

test.each([
  ["a text that fits", "abc", "abc"],
  ["one letter too many", "abcd", "abc..."],
  ["an emoji at the end", "ab🙏 ", "ab..."],
  ["nothing", null, ""],
])("%s", (_, text, shown) => {
  expect(cutText(text, 3)).toBe(shown);
});
