/*
 * Answers which pipeline stages a finished conversation can be filed under, from a fixed table,
 * with a suggestion for tickets of the "Comercial" queue.
 */
import type { Resource } from "../server";
import { signedIn } from "../session";
import { findTicket } from "../world/tickets";

const pipelines = [
  {
    id: 1,
    name: "Vendas",
    stages: [
      { id: 11, name: "Proposta enviada", kind: "open" },
      { id: 12, name: "Contrato assinado", kind: "won" },
      { id: 13, name: "Sem interesse", kind: "lost" },
    ],
  },
  {
    id: 2,
    name: "Retenção",
    stages: [
      { id: 21, name: "Cliente mantido", kind: "won" },
      { id: 22, name: "Cancelou", kind: "lost" },
    ],
  },
];

/** Where a finished conversation may leave its trace in the sales pipelines. */
const crmStages: Resource = (app) => {
  // The CRM resource registers the same method and path, and Fastify rejects a duplicate route, so
  // one app instance cannot take both.
  app.get<{ Querystring: { ticketId?: string } }>("/crm/close-stages", async (request) => {
    const { queue } = findTicket(signedIn(request).company, request.query.ticketId ?? "");
    // Id and label repeat the stage with id 12 in the table above and must be changed together
    // with it.
    const suggestion = {
      stageId: 12,
      label: "Contrato assinado",
      reason: "A conversa veio do setor comercial.",
    };
    return { pipelines, suggestion: queue?.name === "Comercial" ? suggestion : null };
  });
};

export default crmStages;
