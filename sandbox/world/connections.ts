/*
 * Makes a full connection record out of the few fields a caller gives and stores it with the
 * company. Given fields replace the defaults, and the returned object is the stored one, so later
 * changes to it show in the company.
 */
import type { Whatsapp } from "../../src/channels/connections/whatsapp";
import type { Company } from "./company";
import { nextId } from "./ids";

/** Enters a WhatsApp connection, complete, among the company's. */
export function addConnection(company: Company, fields: Partial<Whatsapp>): Whatsapp {
  // Unless `fields` names queues, the connection gets copies of all that the company has now.
  // Enter the queues first; later additions or new names don't reach these copies.
  const connection: Whatsapp = {
    id: nextId("whatsapp"),
    name: "",
    number: "",
    status: "DISCONNECTED",
    qrcode: "",
    retries: 0,
    lastError: null,
    statusReason: null,
    updatedAt: new Date().toISOString(),
    isActive: true,
    isDefault: false,
    provider: "baileys",
    type: "whatsapp",
    token: "",
    queues: company.queues.map(({ id, name, color }) => ({ id, name, color })),
    transferQueueId: null,
    timeToTransfer: null,
    promptId: null,
    greetingMessage: "",
    greetingMediaPath: null,
    greetingMediaName: null,
    complationMessage: "",
    outOfHoursMessage: "",
    ratingMessage: "",
    expiresTicket: 0,
    expiresInactiveMessage: "",
    timeUseBotQueues: 0,
    maxUseBotQueues: 3,
    pix: "",
    pixMessage: "",
    metaPhoneNumberId: "",
    metaWabaId: "",
    metaAccessToken: "",
    metaVerifyToken: "",
    metaAppSecret: "",
    metaApiVersion: "v20.0",
    metaBlockOutbound: true,
    metaRequireTemplateConfirmation: true,
    hybridOutboundWhatsappId: null,
    ...fields,
  };
  company.connections.push(connection);
  return connection;
}
