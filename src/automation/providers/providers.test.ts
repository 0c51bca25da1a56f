/*
 * Checks the pure functions with no back end: cleaning keys, parsing temperatures, merging an
 * answer with the defaults and summing usage.
 */
import { expect, test } from "vitest";
import {
  cleanApiKey,
  newAiProviderIntegration,
  parseTemperature,
  readAnswer,
  savedFields,
} from "./aiProvider";
import { aggregateAiUsage } from "./aiUsage";

test("a masked key that was pasted never replaces the real one", () => {
  // The cases cover outer spaces, an empty field, and masks made of dots, bullets or asterisks.
  // The last has too few asterisks in a row to be one.
  const typed = [" chave-nova ", "", "sk-12...9f", "••••7f2a", "**** 7f2a", "ab**cd"];
  expect(typed.map(cleanApiKey)).toEqual([
    "chave-nova",
    undefined,
    undefined,
    undefined,
    undefined,
    "ab**cd",
  ]);
});

test.each([
  ["0,7", 0.7],
  ["quente", 0.2],
  ["", 0],
  [1, 1],
])("a temperature of %j is sent as %d", (typed, sent) => expect(parseTemperature(typed)).toBe(sent));

test("an answer is laid over what each provider begins with", () => {
  const nothing = readAnswer({});
  expect(nothing.providers).toEqual(["openai", "gemini", "deepseek"]);
  expect(nothing.first).toBe("openai");
  // openai is listed without stored values, gemini has both, and the empty id must disappear.
  const answer = readAnswer({
    supportedProviders: [{ provider: "openai" }, { provider: "gemini", models: ["novo"] }, { provider: "" }],
    providers: [{ provider: "gemini", isDefault: true, apiKeyMasked: "••••1", settings: { maxTokens: 0 } }],
  });
  expect(answer).toMatchObject({
    first: "gemini",
    providers: ["openai", "gemini"],
    models: { gemini: ["novo"] },
  });
  const gemini = answer.integrations.gemini!;
  expect(gemini).toMatchObject({ apiKey: "", maskedApiKey: "••••1", hasApiKey: true });
  // The stored maxTokens of 0 replaces the default on reading, and the save turns it into 400. The
  // masked key is not sent as a key.
  expect(savedFields(gemini)).toMatchObject({
    apiKey: undefined,
    maxTokens: 400,
    fallback: true,
    useAsDefault: true,
  });
  expect(savedFields(newAiProviderIntegration("outro"))).toMatchObject({ model: "", temperature: 0.2 });
});

test("calls are counted by provider, the busiest first", () => {
  // The last row has neither provider nor total, so it forms "unknown" with 0 calls.
  const rows = [
    { provider: "gemini", status: "fallback", total: 2 },
    { provider: "openai", status: "success", total: 3, inputTokens: 10, estimatedCost: 0.5 },
    { provider: "openai", status: "error", total: 1, outputTokens: 4 },
    { status: "blocked" },
  ];
  const { providers, totals, hasUsage } = aggregateAiUsage(rows);
  expect(providers.map(({ provider, calls }) => [provider, calls])).toEqual([
    ["openai", 4],
    ["gemini", 2],
    ["unknown", 0],
  ]);
  // Calls are 2 + 3 + 1 + 0 = 6. blocked stays 0 because its row counts no calls.
  expect(totals).toMatchObject({ calls: 6, errors: 1, fallback: 2, blocked: 0, inputTokens: 10, cost: 0.5 });
  expect(hasUsage).toBe(true);
  expect(aggregateAiUsage([{ total: 0 }]).hasUsage).toBe(false);
});
