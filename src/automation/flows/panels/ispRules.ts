/*
 * Holds the types, labels and merge rules for a flow's trust unlock and connection troubleshooting
 * settings. For each of the two, an own function reads what the flow itself stores, and a shown
 * function lays that over the flow's editorDefaults. Editors can show the merged result and still
 * write back just the flow's own part. The remaining helpers deal with single texts and with
 * option lists.
 */
import type { AutomationFlow } from "../flow";

/**
 * A missing key and an undefined value are both allowed, so readers need a fallback text.
 */
type Texts = Record<string, string | undefined>;

export interface TrustUnlock {
  [key: string]: unknown;
  enabled?: boolean;
  expectedDays?: number;
  onNoConnection?: string;
  messages?: Texts;
}

export interface RemoteReboot {
  mode: string;
  waitSeconds: number;
  maxPerTicket: number;
  minIntervalMinutes: number;
}

/**
 * The index signature lets settings without a field here pass through the merges untouched.
 */
export interface ConnectionTroubleshooting {
  [key: string]: unknown;
  onlineRestart?: boolean;
  offlineAction?: string;
  unknownAction?: string;
  remoteReboot?: Partial<RemoteReboot>;
  outcomeMenus?: Texts;
  recheckMenus?: Texts;
  messages?: Texts;
  buttons?: Texts;
}

/**
 * Pairs of message or button key and Portuguese label; an array keeps the order in which the
 * fields are listed.
 */
type Labels = readonly (readonly [key: string, label: string])[];

export const trustUnlockMessageLabels: Labels = [
  ["confirm", "Antes de confirmar"],
  ["success", "Liberação confirmada"],
  ["denied", "ERP recusou"],
  ["notSuspended", "Sem suspensão financeira"],
  ["already", "Já liberado"],
  ["unknown", "Resultado não confirmado"],
  ["unavailable", "Integração indisponível"],
  ["cancelled", "Solicitação cancelada"],
];

export const diagnosisMessageLabels: Labels = [
  ["checking", "Antes de consultar o ERP"],
  ["rechecking", "Antes de consultar novamente"],
  ["online", "Quando a conexão está online"],
  ["offline", "Quando a conexão está offline"],
  ["guidance", "Como tirar da tomada e ligar novamente"],
  ["confirmation", "Pergunta após verificar novamente"],
  ["unknown", "Quando o ERP não responde"],
  ["stillOffline", "Quando continua offline"],
  ["support", "Ao encaminhar ao suporte"],
  ["resolved", "Quando o cliente confirma que resolveu"],
  ["more", "Pergunta sobre outra dificuldade"],
  ["suspended", "Quando o serviço está suspenso"],
  ["identity", "Quando não foi possível identificar"],
  ["rebootOffer", "Reinício remoto: pergunta antes de reiniciar"],
  ["rebooting", "Reinício remoto: equipamento reiniciando"],
  ["rebootRecheck", "Reinício remoto: equipamento voltou, conferindo"],
];

/** Conversations know these buttons by their keys. */
export const diagnosisButtonLabels: Labels = [
  ["connection_manual_restart", "Oferecer reinício"],
  ["connection_restart_done", "Confirmar reinício"],
  ["connection_support", "Pedir suporte"],
  ["connection_more", "Outras dificuldades"],
  ["connection_no_browsing", "Não navega"],
  ["connection_no_wifi", "Sem Wi-Fi"],
  ["connection_slow", "Lentidão"],
  ["connection_resolved", "Problema resolvido"],
  ["connection_unresolved", "Problema continua"],
  ["session_invoices", "Consultar segunda via"],
  ["connection_remote_reboot", "Aceitar reinício remoto"],
  ["connection_remote_reboot_no", "Recusar reinício remoto"],
];

/**
 * The lowest layer for remote reboots, complete so that the merged remoteReboot has a value even
 * where neither the back end nor the flow gives one.
 */
const remoteRebootDefaults: RemoteReboot = {
  mode: "off",
  waitSeconds: 240,
  maxPerTicket: 1,
  minIntervalMinutes: 10,
};

/**
 * An empty object stands for a flow without these settings, so callers can spread the result
 * without a check. The cast checks nothing at run time.
 */
export const ownTrustUnlock = ({ settings }: AutomationFlow): TrustUnlock =>
  (settings?.trustUnlock as TrustUnlock | undefined) ?? {};

/** The rules for releases as the flow has them, over what the back end proposes. */
export function shownTrustUnlock(flow: AutomationFlow): TrustUnlock {
  const standard = (flow.editorDefaults?.trustUnlock ?? {}) as TrustUnlock;
  const own = ownTrustUnlock(flow);
  // Messages are merged key by key. With the top-level spread alone, a flow that stores one text
  // of its own would lose the proposed ones for all other keys.
  return { ...standard, ...own, messages: { ...standard.messages, ...own.messages } };
}

export const ownDiagnosis = ({ settings }: AutomationFlow): ConnectionTroubleshooting =>
  (settings?.connectionTroubleshooting as ConnectionTroubleshooting | undefined) ?? {};

/**
 * Later spreads win: the flow over editorDefaults, and for remoteReboot both over the built-in
 * values. If the flow stores just { mode: "x" } there and nothing is proposed, waitSeconds stays
 * 240. Messages, buttons and remoteReboot merge key by key, while outcomeMenus and recheckMenus
 * are replaced whole when the flow has its own.
 */
export function shownDiagnosis(flow: AutomationFlow) {
  const standard = (flow.editorDefaults?.connectionTroubleshooting ?? {}) as ConnectionTroubleshooting;
  const own = ownDiagnosis(flow);
  return {
    ...standard,
    ...own,
    messages: { ...standard.messages, ...own.messages },
    buttons: { ...standard.buttons, ...own.buttons },
    remoteReboot: { ...remoteRebootDefaults, ...standard.remoteReboot, ...own.remoteReboot },
  };
}

/** An emptied text goes, so that the proposed one holds again. */
export function withText(texts: Texts | undefined, key: string, text: string): Texts {
  // Copies the texts without the key, so the stored record isn't changed. A text of nothing but
  // spaces counts as emptied; any other is stored untrimmed.
  const { [key]: _former, ...others } = texts ?? {};
  return text.trim() ? { ...others, [key]: text } : others;
}

/** "até 4 min", and seconds where they make no whole minutes. */
export const waitText = (seconds: number): string =>
  seconds >= 60 && seconds % 60 === 0 ? `até ${seconds / 60} min` : `até ${seconds} s`;

/** The offered values, with the stored one among them whatever it is. */
export const offered = (values: number[], value: number, text: (value: number) => string) =>
  [...new Set([...values, value])].sort((a, b) => a - b).map((one) => ({ value: one, label: text(one) }));
