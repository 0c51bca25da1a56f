/*
 * Checks that stored settings are read one by one, with defaults for what is unusable, and that
 * merging keeps the changes of two people.
 */
import { expect, test } from "vitest";
import { defaultCampaignSettings, mergeSettings, readSettings } from "./campaignSettings";

const variables = [{ key: "loja", value: "Centro" }];

// Each row has its title, the stored JSON texts and what is read from them beyond the defaults. A
// quoted "10" still counts as a number, while a lone brace isn't JSON and "x" is no figure.
test.each([
  ["nothing is stored", {}, {}],
  [
    "numbers alone are stored",
    { messageInterval: "5", longerIntervalAfter: '"10"', greaterInterval: "0" },
    { messageInterval: 5, longerIntervalAfter: 10, greaterInterval: 0 },
  ],
  [
    "one value can't be read",
    { messageInterval: "{", longerIntervalAfter: '"x"', variables: JSON.stringify(variables) },
    { variables },
  ],
  ["a variable is broken", { variables: JSON.stringify([null, ...variables, { key: 1 }]) }, { variables }],
])("when %s, the rest has its defaults", (_case, stored, read) => {
  const entries = Object.entries(stored).map(([key, value]) => ({ key, value }));
  expect(readSettings(entries)).toEqual({ ...defaultCampaignSettings, ...read });
});

test("what a colleague has saved since the page was opened stays", () => {
  const began = { ...defaultCampaignSettings, variables: [...variables, { key: "fone", value: "1" }] };
  // Here fone is taken out, site is added and the interval goes from 20 to 5.
  const changed = { ...began, messageInterval: 5, variables: [...variables, { key: "site", value: "a" }] };
  // The colleague still has fone, has added rua and has set the longer pause to 0. The result must
  // lack fone and hold both new variables.
  const now = { ...began, greaterInterval: 0, variables: [...began.variables, { key: "rua", value: "b" }] };
  expect(mergeSettings(began)(changed, now)).toEqual({
    ...began,
    messageInterval: 5,
    greaterInterval: 0,
    variables: [...variables, { key: "site", value: "a" }, { key: "rua", value: "b" }],
  });
});
