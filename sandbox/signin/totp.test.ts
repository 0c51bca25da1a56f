/*
 * Compares the codes with published ones and measures how far a code may be off, at fixed moments
 * so that the real clock plays no part.
 */
import { expect, test } from "vitest";
import { isTotpCode, totpCode } from "./totp";

// The key "12345678901234567890" and the moments of RFC 6238, appendix B, cut to six digits.
const secret = "GEZDGNBVGY3TQOJQGEZDGNBVGY3TQOJQ";

test.each([
  [59, "287082"],
  [1_111_111_109, "081804"],
  [1_111_111_111, "050471"],
  [2_000_000_000, "279037"],
  [20_000_000_000, "353130"],
])("the code %i seconds after the epoch", (seconds, code) => {
  expect(totpCode(secret, seconds * 1000)).toBe(code);
});

test("a code is good for one step before and after its own", () => {
  const code = totpCode(secret, 600_000);
  // 600 s is step 20; 570 and 630 fall in steps 19 and 21, 540 and 660 two steps away.
  const accepted = [540, 570, 600, 630, 660].map((seconds) => isTotpCode(secret, code, seconds * 1000));
  expect(accepted).toEqual([false, true, true, true, false]);
});
