/*
 * Checks the Brazilian way of writing figures, with texts and missing values among the input.
 */
import { expect, test } from "vitest";
import { formatBrl, formatCount, formatNumber, formatPercent } from "./numbers";

// -0.4 rounds to minus zero, whose sign `signDisplay: "negative"` leaves out.
test.each([
  [formatBrl(1500), "R$ 1.500,00"],
  [formatBrl("12.5"), "R$ 12,50"],
  [formatBrl("a combinar"), "R$ 0,00"],
  [formatCount(12345), "12.345"],
  [formatCount(1.5), "1,5"],
  [formatCount(null), "0"],
  [formatNumber(1234.5, 2), "1.234,50"],
  [formatNumber(-0.4), "0"],
  [formatPercent(37.26, 1), "37,3%"],
  [formatPercent(7, 1), "7%"],
])("%s reads %s", (written, text) => {
  // The sign of the currency keeps its number beside it.
  expect(written.replace(/\s/g, " ")).toBe(text);
});
