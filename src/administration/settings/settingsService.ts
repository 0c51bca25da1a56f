import { api, body, formOf, repeatable, shownBody } from "../../core/http/api";

export const saveGeminiModel = (value: string) => api.put("/settings/geminiModel", { value });

/** The server that sends the back end's own e-mails. Its password never comes back. */
export interface TransactionalSmtpSettings {
  host: string;
  port: number | string;
  secure: boolean;
  requireTLS: boolean;
  rejectUnauthorized: boolean;
  user: string;
  pass: string;
  from: string;
  fromName: string;
  connectionTimeout: number | string;
  greetingTimeout: number | string;
  socketTimeout: number | string;
  hasPassword?: boolean;
  maskedUser?: string;
  maskedFrom?: string;
}

const smtp = "/settings/transactional-smtp";

type SmtpAnswer = Partial<TransactionalSmtpSettings> & { message?: string };

export const readSmtp = (signal?: AbortSignal) => api.get<SmtpAnswer>(smtp, { signal }).then(body);
export const saveSmtp = (settings: TransactionalSmtpSettings) =>
  api.put<SmtpAnswer>(smtp, settings).then(body);
export const testSmtp = (to: string) =>
  api.post<{ message?: string }>("/auth/smtp-test", { to }, repeatable).then(body);

/** Sends an image for one of the places where the product shows one. */
export const uploadLogo = (place: string, file: File) =>
  api
    .post<{ mensagem?: string }>("/settings/media-upload", formOf({ file }), {
      ...repeatable,
      params: { ref: place },
    })
    .then(body);

/** What happens when a customer writes again while waiting, or soon after the end. */
export interface ReentryPolicy {
  enabled: boolean;
  allowWhileWaiting: boolean;
  askRecentlyClosed: boolean;
  /** Absent counts as true. */
  interpretDirectIntent?: boolean;
  menuHelpEnabled: boolean;
  /** None: every connection. */
  whatsappIds?: number[];
  recentlyClosedWindowMinutes: number | string;
  [text: string]: unknown;
}

const config = "/isp-automation/config";

export const readReentry = (signal?: AbortSignal) =>
  api
    .get<{ reentryPolicy: ReentryPolicy; reentryChannels?: { id: number; name: string }[] }>(config, {
      signal,
      __skipToast: true,
    })
    .then(body);

/** The other keys of the shared record stay as they are. */
export const saveReentry = (reentryPolicy: ReentryPolicy) => api.put(config, { reentryPolicy });

export interface SatisfactionConfig {
  enabled: boolean;
  askOnHumanClose: boolean;
  askOnAutomationClose: boolean;
  scale: "1-5" | "1-10" | "binary";
  message: string;
  thanksMessage: string;
  timeoutMinutes: number | string;
}

export const satisfactionDefaults: SatisfactionConfig = {
  enabled: false,
  askOnHumanClose: true,
  askOnAutomationClose: true,
  scale: "1-5",
  message: "",
  thanksMessage: "",
  timeoutMinutes: 30,
};

const satisfaction = "/satisfaction/config";

export const readSatisfaction = (signal?: AbortSignal) =>
  api.get<Partial<SatisfactionConfig>>(satisfaction, { signal }).then(shownBody);
export const saveSatisfaction = (settings: SatisfactionConfig) =>
  api.put<Partial<SatisfactionConfig>>(satisfaction, settings).then(body);
