/*
 * Exercises the one dialer that the module holds for the whole page: which texts reach it as
 * digits, which scope may use it, and what releasing and replacing do. That dialer outlives a
 * single test, so the tests release what they publish.
 */
import { expect, test, vi } from "vitest";
import {
  dialWithSoftphone,
  isSoftphoneDialAvailable,
  publishSoftphoneDialBridge,
  softphoneScope,
  subscribeSoftphoneDial,
} from "./softphoneDialBridge";

const scope = softphoneScope({ id: 7, companyId: 2 });

// From 8 to 15 digits pass; the two refused runs of digits have 7 and 16. A plus may stand only in
// front, and a letter rejects the whole text.
test.each([
  ["(11) 3214-5566", "1132145566"],
  ["+55 11 99888-7766", "5511998887766"],
  ["1234567", null],
  ["1234567890123456", null],
  ["11+32145566", null],
  ["11 3214-5566 ramal 2", null],
])("%s reaches the dialer as %s", (text, digits) => {
  const open = vi.fn(() => true);
  const release = publishSoftphoneDialBridge(scope, open);
  expect(dialWithSoftphone(scope, text)).toBe(digits !== null);
  expect(open.mock.calls).toEqual(digits === null ? [] : [[digits]]);
  release();
});

test("a dialer serves its own user, until it is taken back or replaced", () => {
  const changed = vi.fn();
  const unsubscribe = subscribeSoftphoneDial(changed);
  const releaseFirst = publishSoftphoneDialBridge(scope, () => true);
  expect(isSoftphoneDialAvailable(scope)).toBe(true);
  expect(isSoftphoneDialAvailable(softphoneScope({ id: 8, companyId: 2 }))).toBe(false);
  expect(isSoftphoneDialAvailable(undefined)).toBe(false);

  const releaseSecond = publishSoftphoneDialBridge(scope, () => false);
  // By now the second dialer is in place, so this release changes nothing and notifies nobody.
  releaseFirst();
  expect(isSoftphoneDialAvailable(scope)).toBe(true);
  // The answer comes from the second opener, which shows that it has replaced the first.
  expect(dialWithSoftphone(scope, "1132145566")).toBe(false);

  releaseSecond();
  expect(isSoftphoneDialAvailable(scope)).toBe(false);
  // Two publications and the second release.
  expect(changed).toHaveBeenCalledTimes(3);
  unsubscribe();
});

test("somebody without a company or an id offers no dialer", () => {
  publishSoftphoneDialBridge(softphoneScope({ id: 7 }), () => true);
  expect(isSoftphoneDialAvailable(softphoneScope({ id: 7 }))).toBe(false);
});
