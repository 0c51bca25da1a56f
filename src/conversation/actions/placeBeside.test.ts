/*
 * Runs placeBeside through the positions it can choose, from below the message to its sides, on a
 * wide page and a phone. It checks no exact coordinates, only that the menu lies wholly on the
 * page and doesn't overlap the message.
 */
import { expect, test } from "vitest";
import { placeBeside } from "./placeBeside";

const menu = { width: 200, height: 220 };
const wide = { width: 1200, height: 800 };
const phone = { width: 390, height: 700 };

// In the second row, opening below would need 760 + 4 + 220 + 8 = 992 of 800 pixels, so the menu
// goes above, at 640 - 4 - 220 = 416. A top of -50 is a message scrolled partly out of view.
test.each([
  ["below", { top: 100, bottom: 160, left: 700, right: 1100 }, wide],
  ["above a message at the end", { top: 640, bottom: 760, left: 700, right: 1100 }, wide],
  ["at the left of a tall one that was sent", { top: -50, bottom: 780, left: 700, right: 1100 }, wide],
  ["at the right of a tall one that was received", { top: -50, bottom: 780, left: 20, right: 500 }, wide],
  ["below a short one at the left edge of a phone", { top: 100, bottom: 140, left: 8, right: 110 }, phone],
])("opens %s, on the page and off the message", (_place, message, page) => {
  const { top, left } = placeBeside(message, menu, page);
  const right = left + menu.width;
  const bottom = top + menu.height;
  expect(top >= 0 && left >= 0 && right <= page.width && bottom <= page.height).toBe(true);
  // Two boxes are apart as soon as one of them ends before the other begins, in either direction;
  // touching edges are allowed.
  const apart =
    top >= message.bottom || bottom <= message.top || left >= message.right || right <= message.left;
  expect(apart).toBe(true);
});
