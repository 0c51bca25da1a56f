/*
 * Sends a test message to a saved flow and turns the answer into what a dialog can show and
 * continue from. The menu id derived from one answer is meant to go into the next request, which
 * is how a talk of several steps holds together. Apart from the request, the functions here
 * compute from their arguments and keep no state.
 */
import { api, shownBody, traceless } from "../../core/http/api";
import type { MenuContext } from "../flows/flow";

export type DiagnosticStatus = "ONLINE" | "OFFLINE" | "UNKNOWN";

export interface SimulationRequest {
  /** What the customer writes, or the id of the button that is pressed; empty shows the menu. */
  message: string;
  /** The menu in which the conversation stands. */
  menuId?: string;
  menuContext?: MenuContext;
  diagnosticStatus?: DiagnosticStatus;
  diagnosticRecheck?: boolean;
}

/** What the saved flow would answer, and why. */
export interface FlowSimulationResult {
  responsePreview?: string;
  buttons?: { id: string; title: string }[];
  nextAction?: {
    type?: string;
    id?: string;
    label?: string;
    data?: { queueId?: number | string | null } | null;
  } | null;
  menuId?: string | null;
  queueId?: number | string | null;
  normalizedText?: string;
  detectedIntent?: string;
  priority?: number | string | null;
  matchedKeywords?: string[];
  requiresIdentification?: boolean;
  identityNote?: string;
  diagnosticNote?: string;
  previewMode?: string;
  inputMessage?: string;
  matched?: boolean;
  fallbackAttempts?: number;
  visited?: { label?: string }[];
}

/**
 * The flow is named in the path and the talk in the body. A request gets 15 seconds before it
 * fails.
 */
export const simulateFlow = (flowId: number, request: SimulationRequest) =>
  api
    .post<FlowSimulationResult>(`/automation-flows/${flowId}/execute`, request, {
      ...traceless,
      timeout: 15_000,
    })
    .then(shownBody);

/** The menu in which the conversation stands after an answer. */
export const nextMenuId = ({ menuId, nextAction }: FlowSimulationResult, before: string | undefined) =>
  menuId || (nextAction?.type === "question" ? nextAction.id : undefined) || before;

/** What the answer says of itself, a line each. */
export function simulationLines(
  result: FlowSimulationResult,
  queues: { id: number; name: string }[],
): string[] {
  const { nextAction, matchedKeywords = [], priority, normalizedText, detectedIntent } = result;
  // The queue named by the answer itself wins; the one inside the next action counts only when the
  // first is null or undefined.
  const queueId = result.queueId ?? nextAction?.data?.queueId;
  // Ids may arrive as text, so "4" is turned into 4 before comparing. A queue that isn't in the
  // list is shown by number, as in "#9". Without any queue this text is meaningless, but its line
  // is dropped below.
  const queue = queues.find(({ id }) => id === Number(queueId))?.name ?? `#${queueId}`;
  // An empty input asks to see the menu, so it doesn't count as an unrecognised option.
  const unknown = result.previewMode === "menu" && result.inputMessage && !result.matched;
  // Entries that don't apply become falsy and are filtered out at the end; the rest keep this
  // order. Priority is compared with an empty string because 0 is a real priority and a plain
  // truth test would lose it. The destination is a non-empty text in every case, so the list has
  // at least that line.
  return [
    normalizedText && `Texto interpretado: ${normalizedText}`,
    detectedIntent && `Intenção: ${detectedIntent}`,
    (priority ?? "") !== "" && `Prioridade: ${priority}`,
    matchedKeywords.length > 0 && `Palavras reconhecidas: ${matchedKeywords.join(", ")}`,
    `Destino: ${nextAction?.label || "Nenhuma ação encontrada"}`,
    queueId && `Fila: ${queue}`,
    result.requiresIdentification &&
      "A consulta exige identificação do cliente e contrato no atendimento real.",
    result.identityNote,
    result.diagnosticNote,
    unknown &&
      `Opção não reconhecida. Encaminhamento humano após ${result.fallbackAttempts ?? 1} tentativas.`,
  ].filter((line): line is string => Boolean(line));
}
