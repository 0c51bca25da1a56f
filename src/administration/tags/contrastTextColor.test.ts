/*
 * Checks that light and middling grounds get black words and dark ones white.
 */
import { expect, test } from "vitest";
import { contrastTextColor } from "./contrastTextColor";

// "azul" holds no hex digits where red is read, so the ratios become NaN, their comparison is
// false and black is the answer.
test.each([
  ["#ffffff", "#000000"],
  ["#fff59d", "#000000"],
  ["#f57c00", "#000000"],
  ["#d32f2f", "#ffffff"],
  ["#0d47a1", "#ffffff"],
  ["#000000", "#ffffff"],
  ["azul", "#000000"],
])("on %s words are %s", (color, text) => {
  expect(contrastTextColor(color)).toBe(text);
});
