/*
 * Pins down how digits are displayed while they are typed and which digits a field keeps after a
 * change.
 */
import { expect, test } from "vitest";
import { formatDocumentMask, formatPhoneMask, keepDigits, keepPhoneDigits } from "./masks";

// The twelfth digit switches the whole text from the CPF pattern to the CNPJ pattern.
test.each([
  ["123", "123"],
  ["1234", "123.4"],
  ["1234567890", "123.456.789-0"],
  ["12345678901", "123.456.789-01"],
  ["123456789012", "12.345.678/9012"],
  ["12345678901234", "12.345.678/9012-34"],
])("the document %s shows as %s", (digits, shown) => {
  expect(formatDocumentMask(digits)).toBe(shown);
});

// Brackets appear with the third digit; the eleventh moves the hyphen one place on.
test.each([
  ["11", "11"],
  ["119", "(11) 9"],
  ["1133334", "(11) 3333-4"],
  ["1133334444", "(11) 3333-4444"],
  ["11987654321", "(11) 98765-4321"],
])("the telephone %s shows as %s", (digits, shown) => {
  expect(formatPhoneMask(digits)).toBe(shown);
});

test("a full field takes no further digit, wherever it is typed", () => {
  expect(keepDigits("", "11.222.333/0001-81", 14)).toBe("11222333000181");
  // The 9 typed in the middle makes 15 digits, so the held 14 stay.
  expect(keepDigits("11222333000181", "11.9222.333/0001-81", 14)).toBe("11222333000181");
});

test("a pasted country code leaves the whole number", () => {
  expect(keepPhoneDigits("", "+55 (91) 98765-4321")).toBe("91987654321");
  // Here 55 is an area code: the field already holds 11 digits, so the twelfth is dropped and the
  // 55 is not taken for a country code.
  expect(keepPhoneDigits("55987654321", "(55) 98765-43210")).toBe("55987654321");
});
