/*
 * Holds the connection form's schema and defaults, and carries values between a stored connection
 * and that form. connectionValues fills the form from a record, and changedConnection or
 * newConnection turns what was typed into what is sent. storeConnection picks between the two and
 * uploads the image last, since that needs the id of a stored connection.
 */
import { z } from "zod";
import { isSet } from "../../core/data/isSet";
import { numericId } from "../../core/data/records";
import { figureOf } from "../../core/format/numbers";
import { shortText } from "../../core/kit/form/shortText";
import { toast } from "../../core/notify/toast";
import { normalizeConnectionProvider } from "./connectionProvider";
import {
  type ConnectionForm,
  createConnection,
  updateConnection,
  uploadGreetingImage,
} from "./connectionService";
import type { Whatsapp } from "./whatsapp";

/**
 * One list feeds the schema, the defaults and the reading of a record, so a text field added here
 * reaches all three.
 */
const texts = {
  number: "",
  greetingMessage: "",
  complationMessage: "",
  outOfHoursMessage: "",
  ratingMessage: "",
  token: "",
  pix: "",
  pixMessage: "",
  expiresInactiveMessage: "",
  metaPhoneNumberId: "",
  metaWabaId: "",
  metaVerifyToken: "",
  metaApiVersion: "v20.0",
  metaAccessToken: "",
  metaAppSecret: "",
};

type TextName = keyof typeof texts;

/**
 * Object.keys is typed as string[], so the cast brings back the exact names that index a
 * connection.
 */
const textNames = Object.keys(texts) as TextName[];

export const whatsAppModalSchema = z.object({
  name: shortText(2, 50),
  ...(Object.fromEntries(textNames.map((name) => [name, z.string()])) as Record<TextName, z.ZodString>),
  provider: z.enum(["baileys", "meta_cloud", "evolution_api"]),
  isDefault: z.boolean(),
  copyDefaultFlows: z.boolean(),
  metaBlockOutbound: z.boolean(),
  metaRequireTemplateConfirmation: z.boolean(),
  timeToTransfer: z.number().nullable(),
  expiresTicket: z.number().nullable(),
  queueIds: z.array(z.number()),
  transferQueueId: z.number().nullable(),
  promptId: z.number().nullable(),
  /** One that was chosen and has yet to be sent. */
  greetingImage: z.custom<File | null>(),
});

export type ConnectionValues = z.infer<typeof whatsAppModalSchema>;

/** What a new connection begins with. */
export const whatsAppModalDefaults: ConnectionValues = {
  name: "",
  ...texts,
  provider: "baileys",
  isDefault: false,
  copyDefaultFlows: true,
  metaBlockOutbound: true,
  metaRequireTemplateConfirmation: true,
  timeToTransfer: null,
  expiresTicket: 0,
  queueIds: [],
  transferQueueId: null,
  promptId: null,
  greetingImage: null,
};

/**
 * Later spreads win: the defaults come first, then the texts, then the fields that need
 * converting. copyDefaultFlows and greetingImage aren't read from the record and keep their
 * defaults.
 */
export function connectionValues(connection: Whatsapp): ConnectionValues {
  // String() lets a number that arrived as a figure pass the schema, and a missing text becomes
  // "". The ?? fallbacks replace only null and undefined, so a timeToTransfer of "0" stays 0 and a
  // stored false isn't turned into true.
  return {
    ...whatsAppModalDefaults,
    ...(Object.fromEntries(textNames.map((name) => [name, String(connection[name] ?? "")])) as typeof texts),
    name: connection.name,
    provider: normalizeConnectionProvider(connection.provider),
    isDefault: isSet(connection.isDefault),
    metaBlockOutbound: isSet(connection.metaBlockOutbound ?? true),
    metaRequireTemplateConfirmation: isSet(connection.metaRequireTemplateConfirmation ?? true),
    timeToTransfer: figureOf(connection.timeToTransfer) ?? null,
    expiresTicket: figureOf(connection.expiresTicket) ?? 0,
    queueIds: (connection.queues ?? []).map(({ id }) => Number(id)),
    transferQueueId: numericId(connection.transferQueueId) ?? null,
    promptId: numericId(connection.promptId) ?? null,
  };
}

type Typed = Omit<ConnectionValues, "greetingImage">;

/**
 * What changes a connection: all that is known of it but its session, which goes on meanwhile. So may the number, which
 * comes with a pairing: it is sent only when somebody has changed it.
 */
export function changedConnection(connection: Whatsapp, typed: Typed): ConnectionForm {
  // Whatever is named here is taken out of what is sent; the rest, such as
  // hybridOutboundWhatsappId, goes back as it was loaded.
  const {
    queues,
    session,
    status,
    qrcode,
    retries,
    number: held,
    ...known
  } = connection as Whatsapp & {
    session?: unknown;
  };
  // copyDefaultFlows is dropped because it matters only when a connection is created.
  const { copyDefaultFlows, number, ...fields } = typed;
  // Typed fields follow the known ones and so override them. A held number 5511955550000 equals
  // the typed "5511955550000" once made a string, so false is spread and adds no key; clearing the
  // field differs and sends "".
  return {
    ...known,
    ...fields,
    ...(number !== String(held ?? "") && { number }),
    expiresTicket: fields.expiresTicket ?? 0,
  };
}

const newConnection = (typed: Typed): ConnectionForm => ({
  ...typed,
  expiresTicket: typed.expiresTicket ?? 0,
  timeUseBotQueues: 0,
  maxUseBotQueues: 3,
});

/** Saves the connection, and then its image. */
export async function storeConnection(
  { greetingImage, ...typed }: ConnectionValues,
  connection: Whatsapp | undefined,
  keep: (connection: Whatsapp) => Whatsapp,
): Promise<void> {
  let id = connection?.id;
  if (connection) await updateConnection(connection.id, changedConnection(connection, typed));
  else {
    // flowSync tells how copying the flows went and isn't part of the record, so it is split off
    // before keep gets the rest.
    const { flowSync, ...created } = await createConnection(newConnection(typed));
    // keep receives the new connection before the upload starts, so it has the record even when
    // the image then fails.
    id = keep(created).id;
    if (flowSync?.message) toast[flowSync.synchronized ? "success" : "warning"](flowSync.message);
  }
  if (greetingImage && id) await uploadGreetingImage(id, greetingImage);
}
