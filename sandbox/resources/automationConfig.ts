/*
 * Holds each company's automation settings and satisfaction survey texts in memory and lets those
 * who manage integrations read and change them. The settings are one record with a section per
 * key, and a save touches only the keys it sends. How deep it reaches depends on the key: billing
 * and audio fields are merged into their sections, while anything else replaces what was there.
 * Reading adds lists of connections and calendars that are taken from the company at that moment.
 */
import type { ReentryPolicy } from "../../src/administration/settings/settingsService";
import type { Resource } from "../server";
import { permitted } from "../session";
import { callFlowOf } from "../world/callFlow";
import { companyState } from "../world/company";

/**
 * Each company's record starts out pointing to this same object. A save puts a new object under
 * the key and leaves this one as it is; editing it in place would change it for all companies
 * still using it.
 */
const reentryPolicy: ReentryPolicy = {
  enabled: true,
  allowWhileWaiting: true,
  askRecentlyClosed: true,
  menuHelpEnabled: false,
  whatsappIds: [],
  recentlyClosedWindowMinutes: 30,
  waitingMessage: "Você já está na fila. Enquanto isso, posso adiantar algo?",
  waitingOutsideMessage: "Recebemos a sua mensagem. Voltamos no próximo horário de atendimento.",
  alreadyWaitingMessage: "Um atendente já foi avisado e responde em instantes.",
  alreadyWaitingOutsideMessage: "Seu pedido está guardado para o próximo horário de atendimento.",
  recentClosedMessage: "Ainda precisa de ajuda com o atendimento anterior?",
  yesLabel: "Sim, continuar",
  noLabel: "Não, obrigado",
  farewellMessage: "Obrigado pelo contato!",
  selfServiceDoneMessage: "Pronto. Você continua na fila para falar com um atendente.",
  menuHelpMessage: "Se os botões não aparecerem, responda com o número da opção.",
};

/** Several screens keep their rules in this one record, each under a key of its own. */
const held = companyState<Record<string, unknown>>(({ queues }) => ({
  reentryPolicy,
  config: {
    enabled: true,
    preCloseEnabled: true,
    pendingAlertEnabled: true,
    pendingAutoAssignEnabled: false,
  },
  audio: { aiResponseMode: "text", receiveAudioTranscription: true, sendAiAudio: false, ttsVoice: "alloy" },
  pixBilling: { compactInvoice: true },
  flowFallback: {
    enabled: true,
    timeoutSeconds: 300,
    maxMenuAttempts: 3,
    calendarId: null,
    timezone: "America/Sao_Paulo",
    insideQueueId: queues[0]?.id ?? null,
    insideMessage: "Vou chamar alguém da equipe para continuar.",
    outsideQueueId: null,
    outsideMessage: "Nosso atendimento volta no próximo horário. Seu pedido ficou registrado.",
    preserveSector: true,
    version: 1,
  },
  aiIntegration: { active: true, status: "active", message: "IA pronta para uso." },
  aiUsage: { aiUsed: 214, aiBlocked: 3, aiErrors: 1, characters: 48_210, estimatedCostUsd: 0.4182 },
  aiModels: {
    allowlist: [
      { purpose: "respostas curtas", label: "gpt-4.1-nano" },
      { purpose: "respostas longas", label: "gpt-4o-mini" },
    ],
    defaults: { default: "gpt-4.1-nano", smart: "gpt-4o-mini" },
    usage: [{ model: "gpt-4.1-nano", channel: "whatsapp", total: 201, estimatedCostUsd: 0.2911 }],
  },
}));

/**
 * A save sends these fields at the top level, but they are stored inside the audio section, so the
 * saving route has to pick them out.
 */
const audioKeys = ["aiResponseMode", "receiveAudioTranscription", "sendAiAudio"];

const satisfaction = companyState<Record<string, unknown>>(() => ({
  enabled: true,
  message: "Como foi o seu atendimento?",
  thanksMessage: "Obrigado pela avaliação!",
}));

const resource: Resource = (app) => {
  // All routes here go through this check, which also supplies the company they work on.
  const manager = (request: Parameters<typeof permitted>[0]) =>
    permitted(request, "company.manage_integrations");

  app.get("/isp-automation/config", async (request) => {
    const { company } = manager(request);
    const reentryChannels = company.connections.map(({ id, name }) => ({ id, name }));
    const fallbackCalendars = callFlowOf(company).schedules.map(({ id, name }) => ({ id, name }));
    // The two lists are spread last, so they win even if a client has sent them back in a save and
    // they were stored in the record.
    return { ...held(company), reentryChannels, fallbackCalendars };
  });

  /** Whoever saves sends only what is theirs. */
  app.put<{ Body: Record<string, unknown> }>("/isp-automation/config", async (request) => {
    const rules = held(manager(request).company);
    // A request without a body is treated as an empty save: nothing changes and the record is
    // returned as it is.
    const { pixBilling, ...sent } = request.body ?? {};
    const audio = Object.entries(sent).filter(([key]) => audioKeys.includes(key));
    const others = Object.entries(sent).filter(([key]) => !audioKeys.includes(key));
    // Merged one level deep, so sending a single billing field keeps the others.
    if (pixBilling) rules.pixBilling = { ...(rules.pixBilling as object), ...(pixBilling as object) };
    // Sending only sendAiAudio as true, for example, changes that field and keeps the response
    // mode and voice already stored.
    if (audio.length > 0) rules.audio = { ...(rules.audio as object), ...Object.fromEntries(audio) };
    // These keys are replaced whole, not merged: a save of flowFallback with nothing but enabled
    // would drop its timeout and messages, so a section has to be sent complete. The answer is the
    // stored record, without the lists that reading adds.
    return Object.assign(rules, Object.fromEntries(others));
  });

  app.get("/satisfaction/config", async (request) => satisfaction(manager(request).company));

  // A shallow merge: texts that the body leaves out keep their present value.
  app.put<{ Body: Record<string, unknown> }>("/satisfaction/config", async (request) =>
    Object.assign(satisfaction(manager(request).company), request.body),
  );
};

export default resource;
