/*
 * Checks the rules for an ERP form: what overrides what when it is built, what remains of the
 * edits after a save, and which ERP is shown first.
 */
import { expect, test } from "vitest";
import { changedSince } from "../../core/data/changedSince";
import { erpForm, firstErp } from "./erpConnection";

test("a form is what is stored with what was changed, and never holds a stored secret", () => {
  // The token is there to prove that erpForm blanks a secret even if the status carries one. The
  // app is absent, so "URA" must come from the defaults.
  const stored = { host: "https://a", outagePath: "/x", hasToken: true, token: "leaked" };
  const form = erpForm("sgp", { config: stored }, { host: "https://b" });
  expect(form).toMatchObject({ host: "https://b", app: "URA", outagePath: "/x", hasToken: true, token: "" });
  expect(erpForm("sgp", { config: stored }, { token: "new" }).token).toBe("new");
});

test("what is typed while a save runs outlives it; what was sent is empty again, secrets above all", () => {
  const sent = { password: "first", host: "https://a" };
  expect(changedSince({ ...sent }, sent)).toEqual({});
  // The password equals what was sent and drops out; the host was typed further and remains.
  expect(changedSince({ ...sent, host: "https://ab" }, sent)).toEqual({ host: "https://ab" });
});

const off = { configured: false };
const on = { configured: true };

// The last row has both configured, where Hubsoft would win without isDefault.
test.each([
  ["neither is set up", off, off, "hubsoft"],
  ["only SGP is", off, on, "sgp"],
  ["both are", on, on, "hubsoft"],
  ["SGP is the main one", on, { configured: true, config: { isDefault: true } }, "sgp"],
] as const)("the first card when %s", (_case, hubsoft, sgp, first) => {
  expect(firstErp(hubsoft, sgp)).toBe(first);
});
