/*
 * Lets a ticket's conversation be continued with a prepared template. sessionOf works out how long
 * free text is still allowed and whether the cost has to be confirmed, and the send route asks it
 * again before sending. A send passes the template, parameter and cost checks, then the check for
 * a repeated request, and ends as an ordinary text message with the placeholders filled in.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { type Company, companyState } from "../world/company";
import { sendMessage } from "../world/messages";
import { switchesOf } from "../world/switches";
import { findTicket } from "../world/tickets";

/**
 * The parameterCount has to match the placeholders in the body, because a send is refused when the
 * number of values differs from it.
 */
const templates = [
  {
    id: "retomada",
    name: "retomar_atendimento",
    language: "pt_BR",
    selectable: true,
    disabledReason: null,
    parameterCount: 1,
    body: "Olá, {{1}}! Podemos continuar o seu atendimento? Responda esta mensagem.",
  },
  {
    id: "visita",
    name: "confirmar_visita",
    language: "pt_BR",
    selectable: true,
    disabledReason: null,
    parameterCount: 2,
    body: "Olá, {{1}}! Sua visita técnica está marcada para {{2}}. Podemos confirmar?",
  },
  {
    id: "fatura",
    name: "fatura_disponivel",
    language: "pt_BR",
    selectable: false,
    disabledReason: "Template com botão de pagamento",
    parameterCount: 0,
    body: "Sua fatura já está disponível.",
  },
];

function sessionOf(company: Company, { whatsapp, operational }: Ticket) {
  // A missing or unreadable expiry parses to NaN and becomes 0, which leaves no remaining seconds
  // and so no free text.
  const expiry = Date.parse(operational?.sessionExpiresAt ?? "") || 0;
  const remainingSeconds = Math.max(0, Math.round((expiry - Date.now()) / 1000));
  // The company's switches are spread last, so they override any of the computed values,
  // remainingSeconds included.
  return {
    applicable: whatsapp?.provider === "meta_cloud",
    freeformAllowed: remainingSeconds > 0,
    remainingSeconds,
    requireCostConfirmation: true,
    ...switchesOf(company).metaSession,
  };
}

interface TemplateSend {
  /** The same on a second try, which then sends nothing again. */
  requestId: string;
  templateName: string;
  languageCode: string;
  bodyParameters: string[];
  confirmCost: boolean;
}

/**
 * Kept per company, so the same requestId in two companies doesn't collide.
 */
const sentRequests = companyState(() => new Set<string>());

const metaTemplates: Resource = (app) => {
  app.get<{ Params: { ticketId: string } }>("/api/v1/messages/:ticketId/meta-session", async (request) => {
    const { company } = signedIn(request);
    return sessionOf(company, findTicket(company, request.params.ticketId));
  });

  app.get("/api/v1/messages/:ticketId/meta-templates", async (request) => {
    signedIn(request);
    return { templates };
  });

  app.post<{ Params: { ticketId: string }; Body: TemplateSend }>(
    "/messages/:ticketId/meta-template",
    async (request) => {
      const { company, user } = signedIn(request);
      const ticket = findTicket(company, request.params.ticketId);
      const { requestId, templateName, bodyParameters, confirmCost } = request.body;
      const template = templates.find(({ name, selectable }) => name === templateName && selectable);
      // A template that exists but isn't selectable gets the same answer as an unknown one.
      if (!template) return refuse(400, "Este template não está aprovado.");
      if (bodyParameters.length !== template.parameterCount) refuse(400, "Preencha todos os parâmetros.");
      if (sessionOf(company, ticket).requireCostConfirmation && !confirmCost) {
        refuse(400, "Confirme a possível cobrança da Meta.");
      }
      // Looked up only after the other checks, so a refused try doesn't use up its id and can be
      // repeated with the same one, for instance once the cost is confirmed.
      if (sentRequests(company).has(requestId)) return {};
      sentRequests(company).add(requestId);
      // Placeholders count from 1 and the array from 0, so {{2}} takes bodyParameters[1]. Only
      // single digits are recognised.
      const body = template.body.replace(/\{\{(\d)\}\}/g, (_, place) => bodyParameters[place - 1] ?? "");
      sendMessage(company, ticket, user, { body });
      return {};
    },
  );
};

export default metaTemplates;
