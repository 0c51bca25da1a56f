/*
 * Checks which names `shownLabels` keeps at a given width, from ample room to none.
 */
import { expect, test } from "vitest";
import { shownLabels } from "./shownLabels";

const days = (count: number) =>
  Array.from({ length: count }, (_, day) => `${String(day + 1).padStart(2, "0")}/05`);
const shown = (labels: string[], width: number) => labels.filter((_, at) => shownLabels(labels, width)[at]);

// A day gets 12.9 px of the 400 and a name takes 33, so each fourth fits; 29/05 would touch 31/05.
test.each([
  ["all of them where there is room", days(7), 700, days(7)],
  [
    "some of a month",
    days(31),
    400,
    ["01/05", "05/05", "09/05", "13/05", "17/05", "21/05", "25/05", "31/05"],
  ],
  ["the ends alone", days(31), 80, ["01/05", "31/05"]],
  ["one", ["IA"], 300, ["IA"]],
  ["none", [], 300, []],
])("names %s", (_, labels, width, expected) => {
  expect(shown(labels, width)).toEqual(expected);
});
