/*
 * Serves a company's telephone lines and outbound routes to administrators, out of the call flow
 * state held in memory. Each handler passes through administrator first and reaches the lists by
 * the company of the session it gets back. Saving a line ends in settle, which answers at once and
 * lets a timer write the outcome of the registration later. Routes have no such second phase: a
 * change to them is complete when the request is answered.
 */
import type { OutboundRoute } from "../../src/telephony/routes/outboundRoute";
import type { TelephonyTrunk } from "../../src/telephony/trunks/trunk";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { callFlowOf } from "../world/callFlow";
import { nextId } from "../world/ids";

type ById = { Params: { id: string } };

/** So long the engine takes to register a line. */
const registrationTime = 3000;

const telephonyTrunks: Resource = (app) => {
  /** Also how a screen learns whether somebody administers the telephony. */
  app.get("/telephony/trunks", async (request) => callFlowOf(administrator(request).company).trunks);

  // The timer holds the same object that stands in the list, so a later GET shows its outcome. It
  // reads `active` when it fires, not when the line was saved. Only an explicit false disables; a
  // line without the field comes online.
  const settle = (trunk: TelephonyTrunk) => {
    trunk.liveStatus = "unknown";
    trunk.registrationState = "";
    setTimeout(() => {
      trunk.liveStatus = trunk.active === false ? "disabled" : "online";
      trunk.registrationState = trunk.active === false ? "" : "Registered";
    }, registrationTime);
    const message = "Linha salva. O registro na operadora leva alguns segundos.";
    return { id: trunk.id, provisioning: { applied: true, message } };
  };
  const checked = ({ name, host, username }: Partial<TelephonyTrunk>) => {
    if (!name || !host || !username) refuse(400, "Preencha nome, servidor e usuário da linha.");
  };
  app.post<{ Body: TelephonyTrunk & { password?: string } }>("/telephony/trunks", async (request) => {
    const { trunks } = callFlowOf(administrator(request).company);
    // The password is split off before storing, because the GET above sends the stored lines out
    // whole.
    const { password, ...fields } = request.body;
    checked(fields);
    if (!password) refuse(400, "Informe a senha da linha.");
    const trunk = { ...fields, id: nextId("trunk"), sipDomain: "voz.conectafibra.example" };
    trunks.push(trunk);
    return settle(trunk);
  });
  app.put<ById & { Body: TelephonyTrunk & { password?: string } }>(
    "/telephony/trunks/:id",
    async (request) => {
      const { trunks } = callFlowOf(administrator(request).company);
      const trunk = findById(trunks, request.params.id);
      const { password: _password, ...fields } = request.body;
      checked(fields);
      // The id object is built before anything is copied, so it holds the old id and wins over one
      // in the body.
      return settle(Object.assign(trunk, fields, { id: trunk.id }));
    },
  );
  app.delete<ById>("/telephony/trunks/:id", async (request) => {
    const world = callFlowOf(administrator(request).company);
    const id = Number(request.params.id);
    // The path carries text and the routes hold numbers, hence the conversion above. An id that no
    // line has removes nothing and still succeeds.
    if (world.routes.some(({ telephonyTrunkId }) => telephonyTrunkId === id))
      refuse(400, "Esta linha é usada por uma rota de entrada.");
    world.trunks = world.trunks.filter((one) => one.id !== id);
    return {};
  });

  const path = "/telephony/outbound-routes";
  app.get(path, async (request) => callFlowOf(administrator(request).company).outbound);
  app.post<{ Body: OutboundRoute }>(path, async (request) => {
    const { outbound } = callFlowOf(administrator(request).company);
    // Refuses "_00X." and "+55", with or without the underscore, while "0800" passes because its
    // second digit isn't zero.
    if (/^_?(?:00|\+)/.test(request.body.dialPattern))
      refuse(400, "Ligações internacionais estão bloqueadas.");
    outbound.push({ ...request.body, id: nextId("outboundRoute"), active: true });
    return {};
  });
  app.put<ById & { Body: Partial<OutboundRoute> }>(`${path}/:id`, async (request) => {
    const { outbound } = callFlowOf(administrator(request).company);
    const route = findById(outbound, request.params.id);
    Object.assign(route, request.body);
    return {};
  });
  app.delete<ById>(`${path}/:id`, async (request) => {
    const world = callFlowOf(administrator(request).company);
    world.outbound = world.outbound.filter(({ id }) => id !== Number(request.params.id));
    return {};
  });
};

export default telephonyTrunks;
