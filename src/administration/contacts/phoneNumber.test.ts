/*
 * Checks how numbers are split by country, shaped for reading, limited while typed and recognised
 * when pasted.
 */
import { expect, test } from "vitest";
import { formatLocal, pastedNumber, splitNumber, typedLocal } from "./phoneNumber";

// +54 has no mask of its own, so its digits stay ungrouped. No code begins with 0, so "0800123"
// has no country and is shaped with the +55 mask.
test.each([
  ["5575999991111", "+55", "(75) 99999-1111"],
  ["55759", "+55", "(75) 9"],
  ["351912345678", "+351", "912 345 678"],
  ["1987654321", "+1", "(987) 654-321"],
  ["5491123456789", "+54", "91123456789"],
  // Longer than numbers of its country are: all of it stays readable.
  ["120363025486123456", "+1", "20363025486123456"],
  ["0800123", undefined, "(08) 00123"],
])("%s belongs to %s and reads %s", (value, code, shown) => {
  const split = splitNumber(value);
  expect(split.code).toBe(code);
  expect(formatLocal(split.code ?? "+55", split.local)).toBe(shown);
});

// +55 has 11 places. A twelfth digit leaves the held number alone, wherever it was typed; a held
// number of 17 digits raises the limit to 17, so deleting one leaves 16.
test.each([
  ["a further digit", "7599999", "(75) 99999-1", "75999991"],
  ["a digit too many, anywhere", "75999991111", "(75) 999999-1111", "75999991111"],
  ["a deleted digit", "75999991111", "(75) 99999-111", "7599999111"],
  ["a digit deleted from a long number", "20363025486123456", "2036302548612345", "2036302548612345"],
])("the field takes %s", (_case, held, text, taken) => {
  expect(typedLocal("+55", held, text)).toBe(taken);
});

// Without "+", a country is sought only when there are more than 11 digits: 13 qualify, 11 don't,
// and 12 that begin with 0 match no code.
test.each([
  ["+351 912 345 678", "351912345678"],
  ["55 75 99999-1111", "5575999991111"],
  ["(75) 99999-1111", undefined],
  ["0 75 99999-1111", undefined],
])("pasted, %s brings its country along: %s", (text, whole) => {
  expect(pastedNumber("+55", text)).toBe(whole);
});
