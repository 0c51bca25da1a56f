/*
 * Shows a company's calls as dashboard figures and as a list, and lets an administrator set a
 * call's return status. The figures are counted from the held calls on each request, so a new
 * return status is in the next dashboard. The health report mixes a live count of extensions with
 * fixed entries.
 */
import { announce } from "../realtime";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { administrator, signedIn } from "../session";
import { extensionState, telephonyOf } from "../world/telephony";

/**
 * The return statuses that count as still waiting; a call with another one, or none, stays out of
 * the count.
 */
const pending = ["aguardando_retorno", "retorno_pendente", "remarcar_retorno", "cliente_nao_atendeu"];

const telephonyCalls: Resource = (app) => {
  app.get("/telephony/dashboard", async (request) => {
    const { calls } = telephonyOf(signedIn(request).company);
    // Ten calls, six of them inbound and two of those missed, give received 6, answered 4, missed
    // 2 and originated 4. Whatever isn't inbound counts as originated.
    const inbound = calls.filter(({ direction }) => direction === "inbound");
    const missed = inbound.filter(({ status }) => status === "missed");
    return {
      cards: {
        received: inbound.length,
        answered: inbound.length - missed.length,
        missed: missed.length,
        pendingReturns: calls.filter(({ returnStatus }) => pending.includes(returnStatus ?? "")).length,
        originated: calls.length - inbound.length,
      },
    };
  });

  app.get("/telephony/health", async (request) => {
    const world = telephonyOf(administrator(request).company);
    // The status is worked out by `extensionState`, not read from the extension.
    const online = world.extensions.filter((one) => extensionState(world, one).status === "online");
    return {
      stats: { activeChannels: 0, onlineExtensions: online.length },
      engine: { name: "Velora Telephony Core", internalHostname: "telephony-core" },
      services: [
        { name: "Asterisk", status: "online", category: "core", details: "22.1 LTS, há 12 dias" },
        { name: "WebRTC", status: "online", category: "protocol", details: "WSS na porta 8089" },
        { name: "Modems GSM", status: "warning", category: "hardware", details: "Nenhum modem conectado" },
      ],
    };
  });

  // No limit, a zero or text that isn't a number gives 50.
  app.get<{ Querystring: { limit?: string } }>("/telephony/calls", async (request) => ({
    records: telephonyOf(signedIn(request).company).calls.slice(0, Number(request.query.limit) || 50),
  }));

  app.patch<{ Params: { id: string }; Body: { returnStatus: string } }>(
    "/telephony/calls/:id/return-status",
    async (request) => {
      const { company } = administrator(request);
      const call = findById(telephonyOf(company).calls, request.params.id);
      call.returnStatus = request.body.returnStatus;
      // Comes after the change, so whoever reloads on this event gets the new status.
      announce(company, "telephony-event", { type: "telephony:return", callId: call.id });
      return {};
    },
  );
};

export default telephonyCalls;
