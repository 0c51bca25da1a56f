/*
 * Checks three parts of password recovery: the strength rule, the reading of the e-mailed link and
 * the two forms of the schema.
 */
import { expect, test } from "vitest";
import { readRecoveryLink } from "./recoveryLink";
import { recoverySchema } from "./recoverySchema";
import { strongPasswordRule } from "./strongPasswordRule";

// "Abcdef1" fails with seven characters. "Ábcdefg1" has eight, but its only capital is accented;
// the last row passes because B, c and 1 meet the letter and digit rules and other characters are
// allowed.
test.each([
  ["Abcdefg1", true],
  ["Abcdef1", false],
  ["abcdefg1", false],
  ["ABCDEFG1", false],
  ["Abcdefgh", false],
  ["Ábcdefg1", false],
  ["Á B c-ç 1", true],
])("the password %s is strong: %s", (password, strong) => {
  expect(strongPasswordRule.test(password)).toBe(strong);
});

test.each([
  [
    "#email=Ana%40Provedor.Example&token=%20abc-123%20&mode=Invitation",
    { email: "ana@provedor.example", token: "abc-123", invitationMode: true },
  ],
  ["#mode=invitation", { email: "", token: "", invitationMode: true }],
  ["", { email: "", token: "", invitationMode: false }],
])("the link's part %s", (fragment, values) => {
  expect(readRecoveryLink(fragment)).toEqual(values);
});

// The blank token is not empty, so it passes the length check and fails only on the trimmed text.
// The mismatch is still reported beside it.
test("the code and the passwords count only once the code has been sent", () => {
  const form = {
    email: "ana@provedor.example",
    token: "  ",
    newPassword: "Abcdefg1",
    confirmPassword: "Abcdefg2",
  };
  const wrongFields = (codeStep: boolean) => {
    const { error } = recoverySchema(codeStep).safeParse(form);
    return error?.issues.map(({ path }) => path[0]) ?? [];
  };
  expect(wrongFields(false)).toEqual([]);
  expect(wrongFields(true)).toEqual(["token", "confirmPassword"]);
});
