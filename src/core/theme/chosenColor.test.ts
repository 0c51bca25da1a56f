/*
 * Pins how chosen colours are rewritten and when words on them can be read.
 */
import { expect, test } from "vitest";
import { contrastTextColor, groundOfWhite, readsWhite, safeColor } from "./chosenColor";

// "#0000ff20" has an opacity of 32/255 and is laid over white, which gives #dfdfff, so black reads
// better.
test.each([
  ["#ffffff", "#000000"],
  ["#fff59d", "#000000"],
  ["#f57c00", "#000000"],
  ["#d32f2f", "#ffffff"],
  ["#0d47a1", "#ffffff"],
  ["#000000", "#ffffff"],
  ["#00f", "#ffffff"],
  ["#0000ff20", "#000000"],
])("on %s words are %s", (color, text) => {
  expect(contrastTextColor(color)).toBe(text);
});

// Names and other notations are read by the browser: the story of the tags tries them.
test.each([
  ["#A4CCCC", "#a4cccc"],
  [" #a4c ", "#aa44cc"],
  ["#00000080", "#7f7f7f"],
  ["#00000000", undefined],
  ["#12345", undefined],
  ["#fff;background:url(https://example.com)", undefined],
  ["", undefined],
  [null, undefined],
  [7, undefined],
])("%s becomes %s", (color, safe) => {
  expect(safeColor(color)).toBe(safe);
});

// The bar is a contrast of 3: #159be8 passes with about 3.05, #f57c00 fails with about 2.70.
test.each([
  ["#159be8", true],
  ["#f57c00", false],
  ["#ffeb3b", false],
])("white can be read on %s: %s", (color, reads) => {
  expect(readsWhite(color)).toBe(reads);
});

// White loses 3% a step until the contrast reaches 4.5; #777777 still has 4.48.
test.each([
  ["#0d47a1", "#0d47a1"],
  ["#ffffff", "#737373"],
])("white words stand on %s as on %s", (color, ground) => {
  expect(groundOfWhite(color)).toBe(ground);
});
