/*
 * Starts, resumes, pairs and ends the sessions of a company's WhatsApp connections, and lets a
 * pretended telephone move them. The routes only find the company and the connection; the change
 * of state itself is made by the functions of the world.
 */
import type { FastifyRequest } from "fastify";
import type { Whatsapp } from "../../src/channels/connections/whatsapp";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator, signedIn } from "../session";
import type { Company } from "../world/company";
import {
  endSession,
  moveSession,
  pairByCode,
  resumeSession,
  startPairing,
} from "../world/connectionSessions";
import { companyOf } from "../world/world";

interface ById {
  Params: { id: string };
}

interface Telephone {
  companyId: number;
  /** By its name. */
  connection: string;
  status: string;
  qrcode?: string;
  lastError?: string;
  statusReason?: string;
}

const connectionSessions: Resource = (app) => {
  // The connection is searched among the company's own, and a missing one is refused before
  // `begin` runs, which can therefore count on having it.
  const start = (request: FastifyRequest<ById>, begin: (company: Company, connection: Whatsapp) => void) => {
    const { company } = signedIn(request);
    const connection = company.connections.find(({ id }) => id === Number(request.params.id));
    begin(company, connection ?? refuse(404, "ERR_NO_WAPP_FOUND"));
    return { message: "Starting session." };
  };

  app.put<ById>("/whatsappsession/:id", async (request) => start(request, startPairing));
  app.post<ById>("/whatsappsession/:id", async (request) => start(request, resumeSession));
  app.delete<ById>("/whatsappsession/:id", async (request) => start(request, endSession));

  app.post<ById & { Body: { phoneNumber: string } }>("/whatsappsession/:id/pairing-code", async (request) => {
    const { phoneNumber } = request.body;
    // `start` gives back only its message, so the code leaves the callback through this variable.
    // That works because `begin` runs at once, before `start` returns.
    let pairingCode = "";
    start(request, (company, connection) => {
      // Only digits count, so spaces and dashes don't help a short number past the ten required.
      // An unknown connection is refused before this check.
      if (phoneNumber.replace(/\D/g, "").length < 10) refuse(400, "Número de WhatsApp inválido.");
      pairingCode = pairByCode(company, connection, phoneNumber);
    });
    return { pairingCode, expiresIn: 60 };
  });

  app.post("/whatsapp-restart", async (request) => {
    const { company } = administrator(request);
    for (const connection of company.connections) {
      // Resumes only what is connected now; connections in another state are left as they are.
      if (connection.status === "CONNECTED") resumeSession(company, connection);
    }
    return { message: "ok" };
  });

  /** What a connection's telephone does: scans, confirms, goes offline. */
  app.post<{ Body: Telephone }>(
    "/sandbox/telephone",
    async ({ body: { companyId, connection: name, ...change } }) => {
      const company = companyOf(companyId);
      // The telephone names its connection instead of giving an id, and the first one with that
      // name is taken. Whatever else the body holds is passed on as the change.
      const connection = company.connections.find((one) => one.name === name);
      moveSession(company, connection ?? refuse(404, "ERR_NO_WAPP_FOUND"), change);
      return {};
    },
  );
};

export default connectionSessions;
