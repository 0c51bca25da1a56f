/*
 * Checks the initials and colours derived from names, including blank and missing ones. The emoji
 * case guards against cutting a character of two code units in half.
 */
import { expect, test } from "vitest";
import { avatarColors, nameAvatarLook } from "./nameAvatarLook";

test.each([
  ["Maria da Silva", "MD"],
  ["  ana ", "A"],
  ["😀 Loja", "😀L"],
  ["   ", "?"],
  [null, "?"],
])("%s gives the initials %s", (name, initials) => {
  expect(nameAvatarLook(name).initials).toBe(initials);
});

test("a name keeps its colour, and no name takes the first one", () => {
  // The codes of A and B add up to 131, and 131 % 8 is 3, the fourth of eight colours.
  expect(nameAvatarLook("AB").color).toBe(avatarColors[(65 + 66) % 8]);
  expect(nameAvatarLook(" AB ").color).toBe(nameAvatarLook("AB").color);
  expect(nameAvatarLook(undefined).color).toBe(avatarColors[0]);
});
