/*
 * Pairs an official connection with a second one that sends its replies, and reports the state of
 * that pair. The link itself sits on the anchor connection, while the fallback, the confirmation
 * and the recent events are held beside it. Reading and saving both answer through statusOf, which
 * works out the rest afresh from the company's connections.
 */
import type { HybridLink, HybridStatus } from "../../src/channels/connections/hybridConnection";
import { announce } from "../realtime";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { type Company, companyState } from "../world/company";

interface ById {
  Params: { id: string };
}

/**
 * The part of the status that cannot be derived from the connections.
 */
type Kept = Pick<HybridStatus, "fallback" | "differentNumberConfirmed" | "recent">;

/** By official connection. */
const held = companyState<Map<number, Kept>>(() => new Map());

const hybridConnections: Resource = (app) => {
  const find = (company: Company, id: unknown) => findById(company.connections, id, "ERR_NO_WAPP_FOUND");

  function statusOf(company: Company, id: unknown): HybridStatus {
    const anchor = find(company, id);
    // Has three results: true, false, or undefined when either number is missing. Undefined leaves
    // numberMatch out of the answer instead of claiming a difference.
    const sameNumber = (number?: string | null) =>
      number && anchor.number ? number === anchor.number : undefined;
    const outbound = company.connections.find((one) => one.id === anchor.hybridOutboundWhatsappId);
    // A connection that already sends for some anchor, this one included, is no candidate.
    const taken = company.connections.map(({ hybridOutboundWhatsappId }) => hybridOutboundWhatsappId);
    const numberMatch = sameNumber(outbound?.number);
    // The defaults apply until something has been saved for this anchor, because the held values
    // are spread over them.
    return {
      fallback: "none",
      differentNumberConfirmed: false,
      recent: [],
      ...held(company).get(anchor.id),
      anchor: { name: anchor.name, number: anchor.number ?? "" },
      ...(outbound && { outbound }),
      candidates: company.connections
        .filter((one) => one.provider === "baileys" && !taken.includes(one.id))
        .map(({ id, name, number }) => {
          const match = sameNumber(number);
          return { id, name, number: number ?? "", ...(match !== undefined && { numberMatch: match }) };
        }),
      ready: outbound?.status === "CONNECTED",
      ...(numberMatch !== undefined && { numberMatch }),
    };
  }

  app.get<ById>("/whatsapp/:id/hybrid", async (request) =>
    statusOf(administrator(request).company, request.params.id),
  );

  app.put<ById & { Body: Omit<HybridLink, "outboundWhatsappId"> & { outboundWhatsappId: number | null } }>(
    "/whatsapp/:id/hybrid",
    async (request) => {
      const { company } = administrator(request);
      const { outboundWhatsappId, fallback, confirmDifferentNumber } = request.body;
      const anchor = find(company, request.params.id);
      const outbound = outboundWhatsappId === null ? null : find(company, outboundWhatsappId);
      // Has to be looked up before the link is written below, since the chosen connection then
      // stops being a candidate.
      const candidate = statusOf(company, anchor.id).candidates.find(({ id }) => id === outbound?.id);
      // A known difference needs confirmation; an undefined match passes.
      if (candidate?.numberMatch === false && !confirmDifferentNumber) {
        refuse(400, "Confirme que as respostas saem de outro número.");
      }
      const message = outbound ? `Envio por ${outbound.name}.` : "Modo híbrido desligado.";
      // The newest event goes first, and the earlier ones are read before this entry replaces
      // them.
      held(company).set(anchor.id, {
        fallback: fallback ?? "none",
        differentNumberConfirmed: Boolean(confirmDifferentNumber),
        recent: [
          { status: "info", createdAt: new Date().toISOString(), message },
          ...(held(company).get(anchor.id)?.recent ?? []),
        ],
      });
      // Null switches the pairing off.
      anchor.hybridOutboundWhatsappId = outbound?.id ?? null;
      // Sent after the change, so listeners receive the new link.
      announce(company, "whatsapp", { action: "update", whatsapp: anchor });
      return statusOf(company, anchor.id);
    },
  );
};

export default hybridConnections;
