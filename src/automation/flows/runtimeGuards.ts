/*
 * Translates between loosely typed stored settings and complete option objects for runtime guards,
 * audio and Pix billing. The guards go round in a circle: guardsOf reads them from a flow's
 * settings with the company's switches as a base, and guardsToSettings turns an edited set back
 * into settings. The main switch changes its name on the way, being enabled in the guards and
 * botFallbackEnabled in the settings. Guards and Pix options share overlay, which fills gaps from
 * the defaults.
 */
import type { FlowSettings } from "./flow";

/** What the bot does when it doesn't understand, when nobody answers, and when a customer waits for a person. */
export interface RuntimeGuards {
  enabled: boolean;
  maxBotMinutes: number;
  maxUnknownAttempts: number;
  quickTransferMinutes: number;
  fallbackMessage: string;
  preCloseEnabled: boolean;
  preCloseMessage: string;
  preCloseGraceMinutes: number;
  closeInactiveMinutes: number;
  closeInactiveMessage: string;
  pendingAlertEnabled: boolean;
  pendingAlertSeconds: number;
  pendingAutoAssignEnabled: boolean;
  pendingAutoAssignSeconds: number;
}

/**
 * Does more than fill gaps: overlay lets through only keys found here, and guardsToSettings treats
 * a guard as a number when its value here is one.
 */
export const defaultRuntimeGuards: RuntimeGuards = {
  enabled: true,
  maxBotMinutes: 5,
  maxUnknownAttempts: 2,
  quickTransferMinutes: 5,
  fallbackMessage:
    "Não consegui concluir automaticamente seu atendimento. Vou encaminhar você para um atendente continuar por aqui.",
  preCloseEnabled: true,
  preCloseMessage: "Você ainda está aí? Preciso dessa informação para continuar seu atendimento.",
  preCloseGraceMinutes: 60,
  closeInactiveMinutes: 1440,
  closeInactiveMessage:
    "Como não recebi resposta, vou deixar seu atendimento em espera. Caso precise, é só enviar uma nova mensagem.",
  pendingAlertEnabled: true,
  pendingAlertSeconds: 60,
  pendingAutoAssignEnabled: false,
  pendingAutoAssignSeconds: 180,
};

type Values = Record<string, unknown>;

/** The defaults, with everything that says something in their place; zero and "no" say something. */
function overlay<T extends object>(defaults: T, values: object | null | undefined): T {
  // Keys that the defaults don't have are dropped, which keeps unrelated flow settings out of the
  // result. Values are not converted to the type of their default.
  const known = Object.entries((values ?? {}) as Values).filter(
    ([key, value]) => key in defaults && value !== undefined && value !== null && value !== "",
  );
  return { ...defaults, ...Object.fromEntries(known) };
}

export const normalizeRuntimeGuards = (values: object | null | undefined): RuntimeGuards =>
  overlay(defaultRuntimeGuards, values);

/** The guards as a flow's settings hold them; a number of zero is its default. */
export function guardsToSettings(guards: RuntimeGuards): FlowSettings {
  const { enabled, ...whole } = normalizeRuntimeGuards(guards);
  const written = Object.entries(whole).map(([key, value]) => {
    const standard = defaultRuntimeGuards[key as keyof RuntimeGuards];
    // For numbers, zero and anything unreadable give the default: maxBotMinutes of 0 is written as
    // 5, "8" as 8. Switches and texts pass as they are, since false is a real answer.
    return [key, typeof standard === "number" ? Number(value) || standard : value];
  });
  return { botFallbackEnabled: enabled, ...Object.fromEntries(written) };
}

/** The guards of a flow. What it doesn't say of the switches is as the company has it, whatever was edited before. */
export function guardsOf(settings: FlowSettings | undefined, company: RuntimeGuards): RuntimeGuards {
  const { botFallbackEnabled, ...own } = settings ?? {};
  const { enabled, preCloseEnabled, pendingAlertEnabled, pendingAutoAssignEnabled } = company;
  // Only the switches come from the company; numbers and texts that the flow lacks come from the
  // built-in defaults.
  const base = { ...defaultRuntimeGuards, preCloseEnabled, pendingAlertEnabled, pendingAutoAssignEnabled };
  return {
    ...overlay(base, own),
    enabled: botFallbackEnabled === undefined ? enabled : Boolean(botFallbackEnabled),
  };
}

export interface AudioOptions {
  aiResponseMode: string;
  receiveAudioTranscription: boolean;
  sendAiAudio: boolean;
  ttsVoice: string;
}

/**
 * Missing or empty values give text answers, no transcription, no voice and "alloy", so the result
 * is complete even for null.
 */
export function audioOptionsOf(values: Values | null | undefined): AudioOptions {
  const { aiResponseMode, receiveAudioTranscription, sendAiAudio, ttsVoice } = values ?? {};
  return {
    aiResponseMode: String(aiResponseMode || "text"),
    receiveAudioTranscription: Boolean(receiveAudioTranscription),
    sendAiAudio: Boolean(sendAiAudio),
    ttsVoice: String(ttsVoice || "alloy"),
  };
}

export const pixBillingDefaults = {
  compactInvoice: true,
  showQrCode: true,
  showCopyPixButton: true,
  showOpenInvoiceButton: true,
  showHumanButton: true,
  resendPixAfterClick: true,
};
export type PixBilling = typeof pixBillingDefaults;

export const normalizePixBilling = (values: object | null | undefined): PixBilling =>
  overlay(pixBillingDefaults, values);
