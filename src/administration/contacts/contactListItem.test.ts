/*
 * Checks the form for one entry of a contact list: the first message that the schema gives for
 * each bad field, and how a lone country code is treated between validation and saving.
 */
import { expect, test } from "vitest";
import { contactListItemBody, contactListItemSchema } from "./contactListItem";

test.each([
  [{}, []],
  [{ name: "" }, ["Required"]],
  [{ name: "A" }, ["Too Short!"]],
  [{ name: "A".repeat(51) }, ["Too Long!"]],
  [{ number: "551199999" }, ["Número inválido"]],
  [{ number: "5".repeat(21) }, ["Número muito longo"]],
  [{ email: "ana@" }, ["Invalid email"]],
])("a contact of a list with %o", (fields, messages) => {
  const values = { name: "Ana", number: "", email: "", ...fields };
  const { error } = contactListItemSchema.safeParse(values);
  // Only the first issue is compared, since one value may break several rules; an accepted entry
  // gives an empty list.
  expect(error?.issues.map(({ message }) => message).slice(0, 1) ?? []).toEqual(messages);
});

test("the country that stays in the field of a deleted number isn't saved as one", () => {
  // splitNumber finds +55 with nothing after it, so the ten-character minimum doesn't apply.
  const values = { name: "Ana", number: "55", email: "" };
  expect(contactListItemSchema.safeParse(values).success).toBe(true);
  expect(contactListItemBody(values).number).toBe("");
});
