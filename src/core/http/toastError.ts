import { i18n } from "../i18n/i18n";
import { type ToastOptions, toast } from "../notify/toast";
import { asFailure, backendKey, failureStatus, isCancelled, isReading } from "./failure";
import { isUnsure, rereadIfLost } from "./lostAnswer";

const networkFailure = "Falha de comunicação com o servidor. Verifique a conexão e tente novamente.";
const lostAnswer = "Não houve resposta. Confira se já foi feito antes de repetir.";
const genericFailure = "Não foi possível concluir a operação. Tente novamente ou atualize a página.";

const sessionEnded = "Sua sessão terminou. O que você estava salvando não foi salvo.";

/** What the HTTP client calls a request that nobody answered, or not in time. */
const noAnswer = ["ERR_NETWORK", "ECONNABORTED", "ETIMEDOUT"];

const silentKeys = ["ERR_SESSION_EXPIRED", "Invalid token. We'll try to assign a new one on next request"];
const genericKeys = ["generic", "err_generic", "an error occurred!", "ocorreu um erro!"];

function isGeneric(key: string | undefined): boolean {
  return key !== undefined && genericKeys.includes(key.trim().toLowerCase());
}

export function toastOptions(toastId: string): ToastOptions {
  let dark = false;
  try {
    dark = localStorage.getItem("preferredTheme") === "dark";
  } catch {
    // Without storage the light look stays.
  }
  return {
    toastId,
    autoClose: 2000,
    hideProgressBar: false,
    closeOnClick: true,
    pauseOnHover: false,
    draggable: true,
    theme: dark ? "dark" : "light",
  };
}

/** What to tell the user of a failure for which the back end has no word. */
export function normalizeErrorMessage(failure: unknown): string {
  const { code, message } = asFailure(failure);
  if (message === "Network Error" || (code && noAnswer.includes(code))) return networkFailure;
  // What the program itself trips over, such as an answer without its records, has no words for people.
  if (failure instanceof TypeError || !message || isGeneric(message)) return genericFailure;
  if (message.startsWith("Request failed with status code")) return genericFailure;
  return message;
}

interface Report {
  text: string;
  /** One toast of an id stands on the screen at a time. */
  toastId: string;
  /** The user can do nothing about it; the console is enough. */
  quiet?: boolean;
  /** The screen changes meanwhile, and people look elsewhere first. */
  lasting?: boolean;
}

interface Words {
  /** A screen's own text for this failure. */
  text?: (failure: unknown) => string | undefined;
  /** Whom the failure concerns, when the screen doesn't show it any more. */
  about?: string;
  /** It kept somebody's work from being done, also where that had only begun to read what it changes. */
  ofWork?: boolean;
}

function reportOf(thrown: unknown, awaited: boolean, { text, ofWork }: Words): Report | undefined {
  const failure = asFailure(thrown);
  if (failure.__sessionEnded && (ofWork || !isReading(failure)))
    return { text: sessionEnded, toastId: sessionEnded, lasting: true };
  if (failure.__skipToast || failure.config?.__skipToast || isCancelled(thrown)) return undefined;
  const key = backendKey(thrown);
  if (key && silentKeys.includes(key)) return undefined;
  if (isUnsure(thrown)) return { text: lostAnswer, toastId: lostAnswer };
  const given = text?.(thrown);
  if (given) return { text: given, toastId: given };
  if (isGeneric(key)) return { text: normalizeErrorMessage(thrown), toastId: "generic-backend-error" };
  if (failureStatus(thrown) === 500 && !awaited && isReading(failure)) {
    const text = key ? i18n.t(`backendErrors.${key}`) : normalizeErrorMessage(thrown);
    return { text, toastId: "", quiet: true };
  }
  if (key) {
    const known = i18n.exists(`backendErrors.${key}`);
    return { text: known ? i18n.t(`backendErrors.${key}`) : key, toastId: key };
  }
  const ownText = typeof thrown === "string" && !isGeneric(thrown) ? thrown : normalizeErrorMessage(thrown);
  return { text: ownText, toastId: ownText };
}

/**
 * Tells the user of a failed request, or of any text, by the rules that hold on every screen. Reading that
 * somebody waits for, such as a download, says so by `awaited`.
 */
export function toastError(thrown: unknown, awaited = false, words: Words = {}): void {
  const { about } = words;
  const report = reportOf(thrown, awaited, words);
  if (!report) return;
  rereadIfLost(thrown);
  const told = about ? `${about}: ${report.text}` : report.text;
  console.error(`Error: ${told}`, ...(thrown instanceof TypeError ? [thrown] : []));
  if (report.quiet) return;
  const options = toastOptions(about ? told : report.toastId);
  toast.error(told, report.lasting ? { ...options, autoClose: 10_000 } : options);
}
