/*
 * Checks fitChips with widths at the edges of what two lines can hold.
 */
import { expect, test } from "vitest";
import { fitChips } from "./fitChips";

// 126 + 4 + 126 fills 256 exactly. A fifth chip needs the sign of 36, which fits only once the
// fourth chip has gone too: two are over.
test.each([
  ["few chips share a line", [80, 80, 80], { over: 0, lines: 1 }],
  ["three wide ones need two", [120, 120, 120], { over: 0, lines: 2 }],
  ["two full lines need no sign", [126, 126, 126, 126], { over: 0, lines: 2 }],
  ["the sign takes the place of one more", [126, 126, 126, 126, 20], { over: 2, lines: 2 }],
  ["the sign stands beside the last where there is room", [126, 126, 126, 80, 90], { over: 1, lines: 2 }],
  ["each as wide as the row", [256, 256, 256], { over: 2, lines: 2 }],
])("on a row of 256 pixels %s", (_case, widths, fit) => {
  expect(fitChips(widths, 256)).toEqual(fit);
});
