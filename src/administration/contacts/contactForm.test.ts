/*
 * Follows a contact through its edit form: what contactValues and birthdayOf make of a stored
 * record, which message contactModalSchema gives first, and what contactBody sends back.
 */
import { expect, test } from "vitest";
import type { Contact } from "./contact";
import { birthdayOf, contactBody, contactModalSchema, contactValues } from "./contactForm";

// The second row passes straight through as a bare day, while "sem data" gives an invalid Date and
// so an empty field.
test.each([
  ["1990-05-20T00:00:00.000Z", "1990-05-20"],
  ["1990-05-20", "1990-05-20"],
  [null, ""],
  ["sem data", ""],
])("a birthday stored as %s is shown as %j", (stored, shown) => {
  expect(birthdayOf(stored)).toBe(shown);
});

test("an edit sends the whole record back, with what was never filled in as it was", () => {
  const record = {
    id: 4,
    name: "Lia Matos",
    number: "5575999990000",
    email: null,
    birthday: null,
    remoteJid: "5575999990000@s.whatsapp.net",
    extraInfo: [{ id: 9, name: "Plano", value: "500 Mega" }],
  } as Contact;
  const values = { ...contactValues(record), name: "Lia Matos Reis" };
  // The null email and birthday survive because their fields are still empty; disableBot appears
  // since contactValues turns a missing flag into false.
  expect(contactBody(record, values)).toEqual({ ...record, name: "Lia Matos Reis", disableBot: false });
  // Here the record has an address but the field is empty, so the body clears it with "" and
  // doesn't restore the old one.
  expect(contactBody({ ...record, email: "lia@casa.example" }, values).email).toBe("");
});

// The group's address has 25 characters, over the limit of 20, and passes only because
// isChatAddress accepts its "@".
test.each([
  [{ name: "" }, "Required"],
  [{ name: "L" }, "Too Short!"],
  [{ name: "L".repeat(51) }, "Too Long!"],
  [{ number: "" }, "Informe o número"],
  [{ number: "55" }, "Número inválido"],
  [{ number: "5511955502160-160000@g.us" }, undefined],
  [{ email: "lia@" }, "Email inválido"],
  [{}, undefined],
])("with %o the form says %s", (fields, message) => {
  const values = { ...contactValues({ name: "Lia", number: "5575999990000" }), ...fields };
  expect(contactModalSchema.safeParse(values).error?.issues[0]?.message).toBe(message);
});
