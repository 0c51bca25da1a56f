/*
 * Keeps each company's AI provider settings and a log of calls in memory, and lets an
 * administrator read, save, delete and test them. Every route starts from the same per-company
 * state: saving and deleting change the settings, testing adds to the log, and reading returns
 * both along with usage totals worked out from the log. Stored keys are masked on the way out. No
 * provider is contacted; a test judges the key by its form alone.
 */
import type { AiCallLog, AiProvidersAnswer, savedFields } from "../../src/automation/providers/aiProvider";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

type Saved = ReturnType<typeof savedFields>;

interface State {
  /**
   * Keyed by provider name, so a provider has at most one entry. The key is held here unmasked,
   * and the reading route shortens it.
   */
  saved: Map<string, Saved & { apiKey: string }>;
  logs: AiCallLog[];
}

const models: Partial<Record<string, string[]>> = {
  openai: ["gpt-4.1-nano", "gpt-4.1-mini", "gpt-4o-mini"],
  gemini: ["gemini-2.0-flash", "gemini-2.5-flash"],
  deepseek: ["deepseek-v4-flash", "deepseek-v4-pro", "deepseek-rare", "deepseek-reasoner"],
};

/**
 * Builds a log entry from typical values. The overrides are spread last, so they replace any
 * default, and an entry made with no overrides is a successful call.
 */
const call = (minutesAgo: number, more: Partial<AiCallLog>): AiCallLog => ({
  id: nextId("aiCall"),
  provider: "openai",
  model: "gpt-4.1-mini",
  status: "success",
  latencyMs: 840,
  inputTokens: 420,
  outputTokens: 96,
  createdAt: new Date(Date.now() - minutesAgo * 60_000).toISOString(),
  ...more,
});

/**
 * The sample log runs from newest to oldest. The test route keeps that order by adding at the
 * front.
 */
const held = companyState(
  (): State => ({
    saved: new Map([
      [
        "openai",
        {
          apiKey: "chave-guardada-7f2a",
          model: "gpt-4.1-mini",
          active: true,
          aiEnabled: true,
          useAsDefault: true,
          defaultPrompt: "Responda em poucas frases, com gentileza.",
          temperature: 0.2,
          maxTokens: 400,
          fallback: true,
        },
      ],
    ]),
    logs: [
      call(4, {}),
      call(31, { latencyMs: 1210, outputTokens: 180 }),
      call(52, {
        status: "error",
        latencyMs: 15_000,
        outputTokens: 0,
        errorMessage: "O provedor não respondeu a tempo.",
      }),
      call(52, { provider: "gemini", model: "gemini-2.0-flash", status: "fallback" }),
    ],
  }),
);

/** All calls of one model that ended alike, as one row. */
function usageOf(logs: AiCallLog[]) {
  const rows = new Map<string, Required<NonNullable<AiProvidersAnswer["usage"]>[number]>>();
  for (const { provider = "", model = "", status = "", inputTokens = 0, outputTokens = 0 } of logs) {
    // Calls share a row only when provider, model and status all match, so errors and fallbacks
    // are totalled apart from successes.
    const key = `${provider} ${model} ${status}`;
    const row = rows.get(key) ?? {
      ...{ provider, model, status },
      ...{ total: 0, inputTokens: 0, outputTokens: 0, estimatedCost: 0 },
    };
    // Storing the row before it is filled works because the map holds the same object that the
    // next lines change. For a row that already exists, this changes nothing.
    rows.set(key, row);
    row.total++;
    row.inputTokens += inputTokens;
    row.outputTokens += outputTokens;
    // The same two rates per million tokens apply to all models. A call with 420 tokens in and 96
    // out adds (168 + 153.6) / 1,000,000 = 0.0003216.
    row.estimatedCost += (inputTokens * 0.4 + outputTokens * 1.6) / 1_000_000;
  }
  return [...rows.values()];
}

type Params = { Params: { provider: string } };

const aiProviders: Resource = (app) => {
  const path = "/isp-automation/ai-providers";

  app.get(path, async (request): Promise<AiProvidersAnswer> => {
    const { saved, logs } = held(administrator(request).company);
    // The supported list comes from the fixed model table, while the provider list holds only what
    // has been saved. A key is shown as four dots and its last four characters; an empty key stays
    // an empty string.
    return {
      supportedProviders: Object.entries(models).map(([provider, own]) => ({ provider, models: own ?? [] })),
      providers: [...saved].map(([provider, { apiKey, model, active, useAsDefault, ...settings }]) => ({
        provider,
        defaultModel: model,
        maskedApiKey: apiKey && `••••${apiKey.slice(-4)}`,
        hasApiKey: Boolean(apiKey),
        isActive: active,
        isDefault: useAsDefault,
        settings: {
          prompt: settings.defaultPrompt,
          temperature: settings.temperature,
          maxTokens: settings.maxTokens,
          fallbackEnabled: settings.fallback,
        },
      })),
      usage: usageOf(logs),
      logs,
    };
  });

  app.put<Params & { Body: Saved }>(`${path}/:provider`, async (request) => {
    const { saved } = held(administrator(request).company);
    const { provider } = request.params;
    // A body without a key keeps the stored one, so other settings can be saved without entering
    // it again. An empty string isn't replaced, because ?? skips only null and undefined, so
    // sending one clears the key.
    const apiKey = request.body.apiKey ?? saved.get(provider)?.apiKey ?? "";
    if (request.body.active && !apiKey) refuse(400, "Informe a API Key para ativar esta integração.");
    // There is one default.
    if (request.body.useAsDefault) for (const other of saved.values()) other.useAsDefault = false;
    // Must follow the loop above, which would otherwise clear the new entry's default flag too.
    // The entry is replaced whole: apart from the key, a setting missing from the body is lost.
    saved.set(provider, { ...request.body, apiKey });
    return {};
  });

  app.delete<Params>(`${path}/:provider`, async (request) => {
    held(administrator(request).company).saved.delete(request.params.provider);
    return {};
  });

  app.post<Params & { Body: { apiKey?: string; model: string } }>(
    `${path}/:provider/test`,
    async (request) => {
      const { saved, logs } = held(administrator(request).company);
      const { provider } = request.params;
      // The stored key stands in only when the body has none at all. An empty string is taken as
      // given and stopped by the next check.
      const { apiKey = saved.get(provider)?.apiKey, model } = request.body;
      if (!apiKey) return { ok: false, message: "Informe a API Key para testar." };
      const ok = apiKey.startsWith("chave-");
      const outcome = ok ? {} : { status: "error", errorMessage: "Chave recusada pelo provedor." };
      // An empty outcome leaves the entry with its default status of success. A test without a key
      // has already returned and leaves no entry.
      logs.unshift(call(0, { provider, model, ...outcome }));
      return { ok, message: ok ? "Conexão validada." : "Chave recusada pelo provedor." };
    },
  );
};

export default aiProviders;
