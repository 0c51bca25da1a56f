/*
 * Checks which digits count as the country code: in "55998887766" only nine follow the 55, so it
 * stays as area code.
 */
import { expect, test } from "vitest";
import { formatPhone } from "./formatPhone";

test.each([
  ["+55 (11) 99888-7766", "(11) 99888-7766"],
  [551132145566, "(11) 3214-5566"],
  ["55998887766", "(55) 99888-7766"],
  ["998887766", "998887766"],
  ["5511998887766123", "5511998887766123"],
  ["ramal", ""],
  [undefined, ""],
])("%s is shown as %s", (value, shown) => {
  expect(formatPhone(value)).toBe(shown);
});
