/*
 * Checks that the usable width leaves out a scroll bar yet stays the same under pinch zoom.
 */
import { expect, test } from "vitest";
import { usableWidth } from "./usableWidth";

// Zoomed in, 683 times scale 2 gives 1366 again.
test.each([
  ["without a visual viewport", 1366, undefined, 1366],
  ["with a scroll bar beside the page", 975, { width: 960, scale: 1 }, 960],
  ["zoomed in with two fingers", 1366, { width: 683, scale: 2 }, 1366],
])("the screen's width %s", (_case, innerWidth, viewport, width) => {
  expect(usableWidth({ innerWidth, visualViewport: (viewport ?? null) as VisualViewport | null })).toBe(
    width,
  );
});
