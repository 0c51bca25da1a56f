/*
 * Checks that a bold name line above the text is parted off, while bold words within a line stay.
 */
import { expect, test } from "vitest";
import { signedText } from "./signedText";

test.each([
  ["*Ana Souza:*\nOlá!", "*Ana Souza:*\n", "Olá!"],
  ["*Atenção:* a rede para às 2h", "", "*Atenção:* a rede para às 2h"],
  [undefined, "", ""],
])("%j is signed %j and says %j", (body, signature, text) => {
  expect(signedText(body)).toEqual({ signature, text });
});
