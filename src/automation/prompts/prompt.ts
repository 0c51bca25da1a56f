/*
 * Holds the prompt record, its form and its requests. A stored prompt passes through promptValues
 * into the form, is checked by promptSchema and goes back through savePrompt, which lays the form
 * values over the stored record for an update or posts them alone for a new one.
 */
import { z } from "zod";
import { api, body } from "../../core/http/api";
import type { RecordEvent } from "../../core/realtime/realtimeEvents";

/** How the AI answers the customers of one queue. */
export interface Prompt {
  id: number;
  name: string;
  prompt: string;
  apiKey: string;
  queueId: number | null;
  queue?: { name: string } | null;
  /** "texto", or the voice that speaks the answers. */
  voice: string;
  voiceKey: string;
  voiceRegion: string;
  /**
   * A number or a text, since the form edits and sends these three settings as texts.
   */
  temperature: number | string;
  maxTokens: number | string;
  maxMessages: number | string;
}

/**
 * Adds the prompt event to the shared interface by declaration merging, for types only; nothing is
 * registered at run time.
 */
declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    prompt: RecordEvent<Prompt, "prompt", "promptId">;
  }
}

/**
 * Builds the value from the key and keeps the label for display: Antonio with "Antônio" gives the
 * value pt-BR-AntonioNeural.
 */
const neural = (names: Record<string, string>) =>
  Object.entries(names).map(([name, label]) => ({ value: `pt-BR-${name}Neural`, label }));

export const promptVoices = [
  { value: "texto", label: "Texto" },
  ...neural({
    Francisca: "Francisa",
    Antonio: "Antônio",
    Brenda: "Brenda",
    Donato: "Donato",
    Elza: "Elza",
    Fabio: "Fábio",
    Giovanna: "Giovanna",
    Humberto: "Humberto",
    Julio: "Julio",
    Leila: "Leila",
    Leticia: "Letícia",
    Manuela: "Manuela",
    Nicolau: "Nicolau",
    Valerio: "Valério",
    Yara: "Yara",
  }),
];

/**
 * queueId may be null so that a new form can start without a queue, but refine then rejects null
 * with a message. The number fields are plain texts here, so their content isn't checked.
 */
export const promptSchema = z.object({
  name: z.string(),
  prompt: z.string(),
  apiKey: z.string(),
  queueId: z
    .number()
    .nullable()
    .refine((id): boolean => id !== null, "Informe o setor"),
  voice: z.string(),
  voiceKey: z.string(),
  voiceRegion: z.string(),
  temperature: z.string(),
  maxTokens: z.string(),
  maxMessages: z.string(),
});

type PromptForm = z.infer<typeof promptSchema>;

export const promptDefaults: PromptForm = {
  name: "",
  prompt: "",
  apiKey: "",
  queueId: null,
  voice: "texto",
  voiceKey: "",
  voiceRegion: "",
  temperature: "1",
  maxTokens: "100",
  maxMessages: "10",
};

/** Numbers are edited as texts; what a stored prompt lacks gets its default. */
export function promptValues(prompt: Prompt | undefined): PromptForm {
  if (!prompt) return promptDefaults;
  // queueId is set apart because it must stay a number or null; String would turn null into
  // "null".
  const { queueId, ...texts } = promptDefaults;
  // Only null and undefined give way to the default: a temperature of 0 becomes "0", a missing one
  // "1".
  const stored = Object.entries(texts).map(([name, none]) => [
    name,
    String(prompt[name as keyof typeof texts] ?? none),
  ]);
  return { ...Object.fromEntries(stored), queueId: prompt.queueId ?? queueId };
}

const address = (id: number) => `/prompt/${id}`;

/**
 * An answer without prompts counts as an empty list.
 */
export const listPrompts = (signal: AbortSignal) =>
  api
    .get<{ prompts?: Prompt[] }>("/prompt", { signal })
    .then(({ data: { prompts = [] } }) => ({ records: prompts, hasMore: false }));

export const readPrompt = (id: number, signal: AbortSignal) =>
  api.get<Prompt>(address(id), { signal }).then(body);

/** What the form doesn't show of a stored prompt goes back as it came. */
export const savePrompt = (values: PromptForm, stored: Prompt | undefined) =>
  stored ? api.put(address(stored.id), { ...stored, ...values }) : api.post("/prompt", values);

/**
 * Yields undefined when the answer has no body or no message.
 */
export const removePrompt = (id: number) =>
  api.delete<{ message?: string }>(address(id)).then(({ data }) => data?.message);
