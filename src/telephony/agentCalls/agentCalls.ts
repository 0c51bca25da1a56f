/*
 * Reads the four parts of an agent's telephone day in parallel, sends text messages, and puts
 * extension and message states into badge words. Reading settles every request before it answers,
 * merges the successes over the parts the caller passes in, and gathers the failures worth telling
 * into one sentence. The badge functions are pure and work on the parts once read.
 */
import { identified } from "../../core/data/records";
import { api, body } from "../../core/http/api";
import { asFailure, backendKey, isCancelled } from "../../core/http/failure";
import type { TelephonyCall, TelephonyDashboard } from "../calls/telephonyCall";
import type { SoftphoneRegistrationState } from "../softphone/registrationState";
import { readSoftphoneConfig, type SoftphoneConfig } from "../softphone/softphoneConfig";

/** A text message that went through the company's exchange. */
export interface PbxSms {
  id: number;
  createdAt?: string | null;
  direction?: string | null;
  status?: string | null;
  phone?: string | null;
  phoneMasked?: string | null;
  messagePreview?: string | null;
  canReply?: boolean;
}

export interface AgentCalls {
  config?: SoftphoneConfig;
  dashboard?: TelephonyDashboard;
  calls?: TelephonyCall[];
  sms?: PbxSms[];
}

/**
 * These are pieces of a sentence: `readAgentCalls` joins them with commas behind "Não foi possível
 * carregar".
 */
const labels: Record<keyof AgentCalls, string> = {
  config: "configuração do ramal",
  dashboard: "indicadores",
  calls: "histórico de chamadas",
  sms: "histórico de SMS",
};

/**
 * Asks for at most 30 records. The answer may be null or lack `records`; `identified` gets
 * undefined then.
 */
const records = <T extends { id: number }>(address: string, signal: AbortSignal) =>
  api
    .get<{ records?: T[] } | null>(address, { params: { limit: 30 }, signal })
    .then(({ data }) => identified(data?.records));

/**
 * Failures the agent needn't hear of from here: those flagged to skip the toast, on the failure or
 * its request, cancelled requests and an expired session. They only stay out of `problem`; the
 * part still keeps its earlier value.
 */
const isSilent = (failure: unknown) => {
  const { __skipToast, config } = asFailure(failure);
  return (
    __skipToast ||
    config?.__skipToast ||
    isCancelled(failure) ||
    backendKey(failure) === "ERR_SESSION_EXPIRED"
  );
};

/** Everything at once. A part that can't be read stays as it was; `problem` names those that couldn't. */
export async function readAgentCalls(
  before: AgentCalls,
  signal: AbortSignal,
): Promise<{ parts: AgentCalls; problem: string }> {
  // All four requests start as this object is built. A missing dashboard body becomes `{}`, which
  // still counts as read, so the page can show zeros.
  const asked = {
    config: readSoftphoneConfig(signal).then((config) => config ?? undefined),
    dashboard: api
      .get<TelephonyDashboard | null>("/telephony/dashboard", { signal })
      .then(({ data }) => data ?? {}),
    calls: records<TelephonyCall>("/telephony/calls", signal),
    sms: records<PbxSms>("/telephony/sms", signal),
  };
  // `Object.keys` and `Object.values` give the same order and `allSettled` keeps it, so
  // `names[place]` belongs to `answers[place]`.
  const names = Object.keys(asked) as (keyof AgentCalls)[];
  const answers = await Promise.allSettled(Object.values(asked));
  const read = answers.flatMap((answer, place) =>
    answer.status === "fulfilled" ? [[names[place], answer.value] as const] : [],
  );
  const failed = answers.flatMap((answer, place) =>
    answer.status === "rejected" && !isSilent(answer.reason) ? [labels[names[place]!]] : [],
  );
  // Later entries win, so fresh parts replace those in `before` and rejected ones are simply
  // absent. A config read as null is fulfilled with undefined and does replace the held one. With
  // dashboard and SMS failing, the text is "Não foi possível carregar indicadores, histórico de
  // SMS."
  return {
    parts: { ...before, ...Object.fromEntries(read) },
    problem: failed.length > 0 ? `Não foi possível carregar ${failed.join(", ")}.` : "",
  };
}

export const sendPbxSms = (number: string, message: string) =>
  api
    .post<{ status?: string; message?: string } | null>("/telephony/sms/send", { number, message })
    .then(body);

/**
 * The extension must match too: a registration left from another extension doesn't count as this
 * one's.
 */
export const isRegisteredHere = (
  config: SoftphoneConfig | undefined,
  state: SoftphoneRegistrationState | null,
): boolean => Boolean(config && state?.registered && state.extension === config.extension);

/** How the agent's extension stands, in the words and the tone of a badge. */
export function extensionBadge(config: SoftphoneConfig, registeredHere: boolean) {
  // The order matters: registration in this browser wins over whatever the config says, and a
  // config that can register never reaches the two states below.
  if (registeredHere) return { label: "Registrado neste navegador", tone: "primary" };
  if (config.canRegister) {
    return { label: config.status === "online" ? "Ramal online" : "Pronto para registrar", tone: "primary" };
  }
  if (config.status === "missing_extension") return { label: "Sem ramal vinculado", tone: "neutral" };
  return { label: "Configuração pendente", tone: "danger" };
}

export function smsBadge({ direction, status }: PbxSms) {
  // Direction is tested first, so an incoming message reads "Recebido" whatever its status.
  if (direction === "inbound") return { label: "Recebido", tone: "primary" };
  if (status === "failed") return { label: "Falhou", tone: "danger" };
  return { label: status === "queued" ? "Enfileirado" : "Enviado", tone: "neutral" };
}
