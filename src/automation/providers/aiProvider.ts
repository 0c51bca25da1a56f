/*
 * Defines what an AI integration is on the screen and translates between that and the back end's
 * answers and requests. An answer passes through readAnswer, which lays stored values over
 * defaults so that the rest of the code meets complete integrations. On the way back savedFields
 * renames and tidies the edited values, and savedIntegration predicts the state after the save.
 * The catalogue and model lists here fill in whatever the back end doesn't name.
 */
import { api, body, longWork, shownBody, traceless } from "../../core/http/api";

export interface AiProviderSettings {
  /** The company's default prompt. */
  prompt: string;
  /** A text while it is being typed. */
  temperature: number | string;
  /**
   * 0 counts as not set: the form shows 400 and a save sends 400.
   */
  maxTokens: number;
  fallbackEnabled: boolean;
}

/** How a company uses one AI provider. The stored key never leaves the back end, which tells only a masked form. */
export interface AiProviderIntegration {
  provider: string;
  defaultModel: string;
  /** What somebody has typed here and not saved yet. */
  apiKey: string;
  /**
   * An answer may carry the masked key in this field or in apiKeyMasked; integrationOf fills both
   * from whichever is there.
   */
  maskedApiKey: string;
  apiKeyMasked: string;
  hasApiKey: boolean;
  isActive: boolean;
  isDefault: boolean;
  settings: AiProviderSettings;
}

/**
 * Just the provider is certain in an answer. Any other field may be absent, and settings may be
 * null.
 */
type Stored = Partial<Omit<AiProviderIntegration, "settings">> & {
  provider: string;
  settings?: Partial<AiProviderSettings> | null;
};

export interface AiUsageRow {
  provider?: string | null;
  model?: string | null;
  status?: string | null;
  total?: number;
  inputTokens?: number;
  outputTokens?: number;
  /** US dollars. */
  estimatedCost?: number;
}

export interface AiCallLog {
  id: number | string;
  provider?: string | null;
  createdAt?: string | null;
  status?: string | null;
  model?: string | null;
  latencyMs?: number | null;
  inputTokens?: number;
  outputTokens?: number;
  errorMessage?: string | null;
}

export interface AiProvidersAnswer {
  supportedProviders?: { provider: string; models?: string[] }[];
  providers?: Stored[];
  usage?: AiUsageRow[];
  logs?: AiCallLog[];
}

interface CatalogEntry {
  name: string;
  title: string;
  logo: string;
  defaultModel: string;
  color: string;
}

const aiProviderCatalog: Partial<Record<string, CatalogEntry>> = {
  openai: {
    name: "OpenAI",
    title: "OpenAI - Principal",
    logo: "◎",
    defaultModel: "gpt-4.1-mini",
    color: "var(--text)",
  },
  gemini: {
    name: "Google Gemini",
    title: "Google Gemini",
    logo: "◆",
    defaultModel: "gemini-2.0-flash",
    color: "#0ea5e9",
  },
  deepseek: {
    name: "DeepSeek",
    title: "DeepSeek",
    logo: "DS",
    defaultModel: "deepseek-v4-flash",
    color: "#5267f2",
  },
};

/** Offered until the back end names its own. */
const aiProviderModels: Partial<Record<string, string[]>> = {
  openai: ["gpt-4.1-nano", "gpt-4.1-mini", "gpt-4o-mini"],
  gemini: [
    "gemini-1.5-flash",
    "gemini-1.5-pro",
    "gemini-2.0-flash",
    "gemini-2.5-flash",
    "gemini-2.5-flash-lite",
  ],
  deepseek: ["deepseek-v4-flash", "deepseek-v4-pro", "deepseek-rare", "deepseek-reasoner"],
};

const legacyAiModels: Partial<Record<string, string[]>> = {
  deepseek: ["deepseek-rare", "deepseek-reasoner"],
};

/**
 * Affects just the label in the model menu; a legacy model can still be chosen.
 */
export const isLegacyModel = (provider: string, model: string) =>
  legacyAiModels[provider]?.includes(model) ?? false;

/**
 * A provider outside the catalogue still gets a usable entry: "outro" is shown under its own id,
 * with the logo "IA", a grey colour and no default model.
 */
export const catalogOf = (provider: string): CatalogEntry =>
  aiProviderCatalog[provider] ?? {
    name: provider,
    title: provider,
    logo: "IA",
    defaultModel: "",
    color: "#94a3b8",
  };

/**
 * Each new integration refers to this same object, so settings must be copied when changed and
 * never altered in place.
 */
const defaultSettings: AiProviderSettings = {
  prompt: "",
  temperature: 0.2,
  maxTokens: 400,
  fallbackEnabled: true,
};

/** A provider that the company hasn't set up. */
export const newAiProviderIntegration = (provider: string): AiProviderIntegration => ({
  provider,
  defaultModel: catalogOf(provider).defaultModel || aiProviderModels[provider]?.[0] || "",
  apiKey: "",
  maskedApiKey: "",
  apiKeyMasked: "",
  hasApiKey: false,
  isActive: false,
  isDefault: false,
  settings: defaultSettings,
});

/**
 * The order of the spreads matters: defaults first, then stored values, then the fields that must
 * win over both. apiKey is emptied last because it stands for unsaved typing. Settings are merged
 * separately, since a stored { maxTokens: 800 } would otherwise drop the default prompt and
 * temperature.
 */
function integrationOf(stored: Stored): AiProviderIntegration {
  // Uses || so that an empty string also falls through to the other field. A masked key alone is
  // enough to count as having a key.
  const masked = stored.maskedApiKey || stored.apiKeyMasked || "";
  return {
    ...newAiProviderIntegration(stored.provider),
    ...stored,
    apiKey: "",
    maskedApiKey: masked,
    apiKeyMasked: stored.apiKeyMasked || masked,
    hasApiKey: Boolean(stored.hasApiKey || masked),
    settings: { ...defaultSettings, ...stored.settings },
  };
}

export interface AiProviders {
  /** In the order of the list. */
  providers: string[];
  models: Partial<Record<string, string[]>>;
  integrations: Partial<Record<string, AiProviderIntegration>>;
  usage: AiUsageRow[];
  logs: AiCallLog[];
  /** Shown first. */
  first: string;
}

/** What an answer means for the screen. */
export function readAnswer({
  supportedProviders = [],
  providers = [],
  usage = [],
  logs = [],
}: AiProvidersAnswer): AiProviders {
  // Entries with an empty id are dropped, as they could be neither addressed nor chosen.
  const supported = supportedProviders.filter(({ provider }) => provider);
  const named = supported.map(({ provider }) => provider);
  // With no supported provider named, the catalogue's three are listed, so the list is never empty
  // and listed[0] below always exists.
  const listed = named.length > 0 ? named : Object.keys(aiProviderCatalog);
  // A copy, because the loop below overwrites entries and the built-in lists must stay as they are
  // for the next answer.
  const models = { ...aiProviderModels };
  // An absent or empty list of models leaves the built-in one in place.
  for (const { provider, models: own } of supported) if (own?.length) models[provider] = own;
  // Later pairs replace earlier ones with the same key, so a stored integration takes the place of
  // the blank one. A stored provider that isn't supported gets an entry here but doesn't appear in
  // the list.
  const integrations = Object.fromEntries([
    ...listed.map((provider) => [provider, newAiProviderIntegration(provider)]),
    ...providers.map((stored) => [stored.provider, integrationOf(stored)]),
  ]);
  const preferred = providers.find(({ isDefault }) => isDefault)?.provider;
  // A default provider that isn't listed can't be shown first, so the first listed one is taken.
  const first = preferred && listed.includes(preferred) ? preferred : listed[0]!;
  return { providers: listed, models, integrations, usage, logs, first };
}

export function aiProviderStatusLabel({ isActive, hasApiKey }: AiProviderIntegration) {
  // Being active comes first, with or without a key. The key just tells an inactive integration
  // from a draft.
  if (isActive) return { label: "Ativo", color: "#16a34a" };
  return hasApiKey ? { label: "Inativo", color: "#f59e0b" } : { label: "Rascunho", color: "#94a3b8" };
}

const callStatuses: Partial<Record<string, string>> = {
  success: "Sucesso",
  error: "Erro",
  blocked: "Bloqueado",
  fallback: "Fallback",
};

/**
 * An unknown status is shown as it came, and a missing or empty one as a dash.
 */
export const aiCallStatusLabel = (status: string | null | undefined) =>
  status ? (callStatuses[status] ?? status) : "-";

/** The key to send, or nothing when none was typed. A masked one that somebody pasted would replace the real key. */
export function cleanApiKey(typed: string): string | undefined {
  const key = typed.trim();
  // Three dots in a row, or four bullets or asterisks in a row, mark a masked key: "sk-12...9f"
  // and "••••7f2a" give undefined. "ab**cd" has just two asterisks and passes.
  return key && !key.includes("...") && !/[•*]{4}/.test(key) ? key : undefined;
}

export function parseTemperature(typed: number | string): number {
  // Accepts a decimal comma, so "0,7" becomes 0.7. Text that is no number gives 0.2, but an empty
  // field gives 0, because Number("") is 0.
  const value = Number(String(typed).trim().replace(",", "."));
  return Number.isFinite(value) ? value : 0.2;
}

export type ProviderFilter = "all" | "active" | "inactive" | "default" | "fallback";

/**
 * Both conditions must hold. The search covers the shown name and the model, not the provider's
 * id, and ignores case and outer spaces: " GEM " finds "Google Gemini". An empty search matches
 * everything.
 */
export function passes(
  integration: AiProviderIntegration,
  { search, filter }: { search: string; filter: ProviderFilter },
) {
  const { provider, defaultModel, isActive, isDefault, settings } = integration;
  const wanted = search.trim().toLowerCase();
  if (!`${catalogOf(provider).name} ${defaultModel}`.toLowerCase().includes(wanted)) return false;
  return {
    all: true,
    active: isActive,
    inactive: !isActive,
    default: isDefault,
    fallback: settings.fallbackEnabled !== false,
  }[filter];
}

const path = "/isp-automation/ai-providers";
/**
 * The id is encoded so that a slash or space in it can't change the path: "a/b" becomes "a%2Fb".
 */
const address = (provider: string, rest = "") => `${path}/${encodeURIComponent(provider)}${rest}`;

export const readAiProviders = (signal?: AbortSignal) =>
  api.get<AiProvidersAnswer>(path, { signal }).then(shownBody).then(readAnswer);

/** What a save sends. Without a key the stored one stays. */
export function savedFields({ apiKey, defaultModel, isActive, isDefault, settings }: AiProviderIntegration) {
  // isActive goes out under two names, active and aiEnabled, which therefore always agree.
  return {
    apiKey: cleanApiKey(apiKey),
    model: defaultModel,
    active: isActive,
    useAsDefault: isDefault,
    defaultPrompt: settings.prompt || "",
    temperature: parseTemperature(settings.temperature),
    maxTokens: Number(settings.maxTokens) || 400,
    fallback: settings.fallbackEnabled !== false,
    aiEnabled: isActive,
  };
}

/** What a saved one looks like until it is read again: a new key is known only to the back end. */
export const savedIntegration = (integration: AiProviderIntegration): AiProviderIntegration => ({
  ...integration,
  apiKey: "",
  ...(cleanApiKey(integration.apiKey) && { hasApiKey: true, maskedApiKey: "", apiKeyMasked: "" }),
});

export const saveAiProvider = (integration: AiProviderIntegration) =>
  api.put(address(integration.provider), savedFields(integration));

export const removeAiProvider = (provider: string) => api.delete(address(provider));

/**
 * Tests the model on the screen and a newly typed key, without saving either. The result is in the
 * answer's ok field, so a request that succeeds can still report a failed test.
 */
export const testAiProvider = ({ provider, apiKey, defaultModel }: AiProviderIntegration) =>
  api
    .post<{ ok?: boolean; message?: string }>(
      address(provider, "/test"),
      { apiKey: cleanApiKey(apiKey), model: defaultModel, defaultModel },
      { ...traceless, ...longWork },
    )
    .then(body);
