import { expect, test } from "vitest";
import { defaultCampaignSettings, readSettings } from "./campaignSettings";

const variables = [{ key: "loja", value: "Centro" }];

test.each([
  ["nothing is stored", {}, {}],
  [
    "numbers alone are stored",
    { messageInterval: "5", greaterInterval: "0" },
    { messageInterval: 5, greaterInterval: 0 },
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
