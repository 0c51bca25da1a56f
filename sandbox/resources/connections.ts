/*
 * Keeps a company's WhatsApp connections in memory and answers the HTTP calls that list, create,
 * change and delete them. Requests are tied to the caller's company through the session: reads and
 * the two sync calls need a signed-in user, the other changes an administrator. What a form sends
 * is first reduced to settings, then merged into the connection and passed to save, which settles
 * the default flag and announces the change. Deletion bypasses save and announces itself.
 */
import type { Whatsapp } from "../../src/channels/connections/whatsapp";
import { readUpload } from "../forms";
import { announce } from "../realtime";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { administrator, signedIn } from "../session";
import type { Company } from "../world/company";
import { addConnection } from "../world/connections";
import { switchesOf } from "../world/switches";

type Form = Partial<Whatsapp> & { queueIds?: number[]; copyDefaultFlows?: boolean };
interface ById {
  Params: { id: string };
}

/**
 * Callers use the result without a check, so they rely on findById not returning when the id is
 * unknown.
 */
const find = (company: Company, id: string): Whatsapp =>
  findById(company.connections, id, "ERR_NO_WAPP_FOUND");

/** A form says how the connection is set up; how its session stands is not the form's to say. */
function settingsIn(company: Company, { queueIds, copyDefaultFlows, ...form }: Form): Partial<Whatsapp> {
  // These fields are taken out so that a form sent back whole cannot overwrite the id or the
  // session state when the result is merged into a stored connection.
  const { id, status, qrcode, retries, updatedAt, ...settings } = form;
  // Without queueIds the queues key is left out, so an update keeps the present queues; an empty
  // list is truthy and clears them. Ids that match no queue of the company are dropped.
  return {
    ...settings,
    ...(queueIds && { queues: company.queues.filter((queue) => queueIds.includes(queue.id)) }),
    updatedAt: new Date().toISOString(),
  };
}

function save(company: Company, connection: Whatsapp): Whatsapp {
  // Saving a default connection takes the flag from the others, so at most one stays default.
  // Saving one that is not default leaves the others' flags as they are.
  if (connection.isDefault) {
    for (const other of company.connections) other.isDefault = other === connection;
  }
  // New ones are announced as changes too.
  announce(company, "whatsapp", { action: "update", whatsapp: connection });
  return connection;
}

const connections: Resource = (app) => {
  app.post("/whatsapp/sync-groups", async (request) => {
    const { company } = signedIn(request);
    // A switch set to 0 counts as an answer, because ?? falls through to counting group contacts
    // only on null or undefined.
    const totalGroups =
      switchesOf(company).groupsFound ?? company.contacts.filter(({ isGroup }) => isGroup).length;
    return { message: "Grupos sincronizados.", data: { totalGroups } };
  });

  app.get("/whatsapp", async (request) => signedIn(request).company.connections);

  app.get<ById>("/whatsapp/:id", async (request) => find(signedIn(request).company, request.params.id));

  /** Whose flows a new connection may begin with. */
  const flowSource = ({ connections }: Company) =>
    connections.find(({ isDefault }) => isDefault) ?? connections[0];

  app.get("/whatsapp/flow-template-status", async (request) => {
    const source = flowSource(signedIn(request).company);
    const status = source
      ? { message: `Fluxos de "${source.name}" serão copiados.`, sourceWhatsappId: source.id }
      : { message: "Nenhum fluxo padrão para copiar.", sourceWhatsappId: null };
    // The same fields are sent twice, at the top level and under data.
    return { ...status, data: status };
  });

  app.post<{ Body: Form }>("/whatsapp", async (request) => {
    const { company } = administrator(request);
    // The source is picked before the new connection is added. Afterwards a new default, or the
    // first connection of a company, would be found as its own source.
    const source = request.body.copyDefaultFlows && flowSource(company);
    const connection = save(company, addConnection(company, settingsIn(company, request.body)));
    if (!source) return connection;
    return { ...connection, flowSync: { message: `Fluxos copiados de ${source.name}.`, synchronized: true } };
  });

  app.post<ById>("/whatsapp/:id/sync-flows", async (request) => {
    find(signedIn(request).company, request.params.id);
    return { success: true, message: "Fluxos sincronizados." };
  });

  app.put<ById & { Body: Form }>("/whatsapp/:id", async (request) => {
    const { company } = administrator(request);
    const connection = find(company, request.params.id);
    return save(company, Object.assign(connection, settingsIn(company, request.body)));
  });

  app.post<ById>("/whatsapp/:id/greeting-media", async (request) => {
    const { company } = administrator(request);
    const connection = find(company, request.params.id);
    // The upload is awaited before anything is assigned, so a failed one leaves the old greeting
    // in place.
    const { address, name } = await readUpload(request, company, { folder: "greeting/" });
    return save(company, Object.assign(connection, { greetingMediaPath: address, greetingMediaName: name }));
  });

  app.delete<ById>("/whatsapp/:id/greeting-media", async (request) => {
    const { company } = administrator(request);
    const connection = find(company, request.params.id);
    save(company, Object.assign(connection, { greetingMediaPath: null, greetingMediaName: null }));
    return {};
  });

  app.delete<ById>("/whatsapp/:id", async (request) => {
    const { company } = administrator(request);
    const connection = find(company, request.params.id);
    // The connection was found in this same array, so indexOf cannot give -1, which would make
    // splice remove the last entry.
    company.connections.splice(company.connections.indexOf(connection), 1);
    announce(company, "whatsapp", { action: "delete", whatsappId: connection.id });
    return {};
  });
};

export default connections;
