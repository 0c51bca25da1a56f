/*
 * Asks the backend for suggested answers, one request at a time and with a pause between them. All
 * callers share the module's state: answers held for five minutes, the earliest time for the next
 * question, and the request under way. A caller circles through these until it finds an answer or
 * may ask itself.
 */
import { api, body, longWork, traceless } from "../../core/http/api";
import { asFailure, backendKey, failureStatus } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import { wait } from "./wait";

const lifetime = 5 * 60_000;
/** The service is asked at most this often, and left alone for longer after it had enough. */
const spacing = 2000;
const longSpacing = 32_000;

/** Offered while the service takes no more questions. */
const fallbackSuggestions = [
  "Olá! Como posso ajudá-lo hoje?",
  "Bem-vindo! Em que posso ser útil?",
  "Oi! Estou aqui para ajudar.",
  "Olá! Fico feliz em poder ajudar você.",
  "Oi! Como posso tornar seu dia melhor?",
];

const known = new Map<string, string[]>();
let nextAt = 0;
let running: Promise<unknown> | undefined;

async function ask(prompt: string): Promise<string[]> {
  const { suggestions } = await api
    .post<{ suggestions?: string[] }>("/gemini/suggestions", { prompt }, { ...traceless, ...longWork })
    .then(body);
  if (!suggestions) throw new Error("Resposta inválida do servidor");
  const key = prompt.toLowerCase();
  known.set(key, suggestions);
  setTimeout(() => known.delete(key), lifetime);
  return suggestions;
}

/** Answers that the assistant proposes. A prompt that comes too soon is asked as soon as it may be. */
export async function suggestAnswers(prompt: string, signal: AbortSignal): Promise<string[]> {
  // After each wait everything is checked anew, since another caller may have fetched the answer,
  // started a request or moved nextAt.
  for (;;) {
    signal.throwIfAborted();
    const held = known.get(prompt.toLowerCase());
    if (held) return held;
    const rest = nextAt - Date.now();
    if (running) await running;
    else if (rest > 0) await wait(rest, signal);
    else break;
  }
  // Nothing is awaited between leaving the loop and setting running, so two callers can't both get
  // through.
  nextAt = Date.now() + spacing;
  const answer = ask(prompt);
  // Handling both outcomes keeps running from rejecting; those who wait for it don't inherit this
  // caller's failure.
  running = answer.then(finish, finish);
  try {
    return await answer;
  } catch (failure) {
    const message =
      backendKey(failure) ||
      asFailure(failure).message ||
      "Erro ao buscar sugestões do Gemini. Verifique se o token está configurado corretamente.";
    console.error("Erro ao buscar sugestões:", message);
    if (failureStatus(failure) !== 429 && !/Resource exhausted|429|Limite de requisições/.test(message)) {
      throw failure;
    }
    // Replaces the shorter pause set before the request and counts from the failure.
    nextAt = Date.now() + longSpacing;
    if (!signal.aborted) {
      toastError("Limite de requisições excedido. Aguarde alguns segundos antes de tentar novamente.");
    }
    return fallbackSuggestions;
  }
}

function finish(): void {
  running = undefined;
}
