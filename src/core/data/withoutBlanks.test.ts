/*
 * Pins that trimming changes strings only and passes over the field named `password`.
 */
import { expect, test } from "vitest";
import { withoutBlanks } from "./withoutBlanks";

test("a copied address loses its blanks, a password none", () => {
  const typed = { host: " https://a ", password: " x ", autoReply: true };
  expect(withoutBlanks(typed)).toEqual({ ...typed, host: "https://a" });
});
