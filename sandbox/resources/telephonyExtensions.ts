/*
 * Manages a company's extensions for administrators. Extensions and the links to their users are
 * two lists in the same telephony state: `linkOnly` fits the links to a saved form, and `answerOf`
 * joins both again for the reply. Routes that change something first find the extension or check
 * the form, then write, and announce the settings last, so that listeners who reload see the
 * finished state.
 */
import type { ExtensionForm } from "../../src/telephony/extensions/extensionForms";
import type { TelephonyDiagnostic } from "../../src/telephony/extensions/telephonyDiagnostic";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import type { Company } from "../world/company";
import {
  addExtension,
  announceTelephonySettings,
  extensionState,
  type HeldExtension,
  linkExtension,
  randomSecret,
  telephonyOf,
} from "../world/telephony";
import { diagnoseParts } from "../world/telephonyDiagnosis";

/**
 * The form as it is sent: null for the user means that nobody has the extension.
 */
type Sent = Omit<ExtensionForm, "linkedUserId"> & {
  linkedUserId: number | null;
  telephonyConnectionId: number;
};

/** What the exchange knows beside the stored extensions, until they are imported. */
const onTheExchange = [
  { extension: "1010", displayName: "Loja centro" },
  { extension: "1011", displayName: "Loja norte" },
];

/**
 * Builds the reply without touching the held extension. The secret becomes eight asterisks, or
 * empty text if there is none, and the status is worked out at that moment. The user comes from
 * the first link that isn't switched off; a link without an `active` value counts as on, and a
 * user the company doesn't have gives null.
 */
function answerOf(company: Company, held: HeldExtension) {
  const world = telephonyOf(company);
  const { secret, registered: _registered, ...extension } = held;
  const { status, reason } = extensionState(world, held);
  const link = world.links.find((one) => one.telephonyExtensionId === held.id && one.active !== false);
  const user = company.users.find(({ id }) => id === link?.userId);
  return {
    ...extension,
    sipSecret: secret ? "********" : "",
    status,
    settings: { lastStatusReason: reason },
    linkedUser: user ? { id: user.id, name: user.name } : null,
  };
}

/** The person named in an extension's form is the only one who has it. */
function linkOnly(company: Company, extension: HeldExtension, userId: number | null): void {
  const world = telephonyOf(company);
  // Keeps the links of other extensions, and this one's link to the named user with its
  // permissions and primary mark. If users 1 and 2 have the extension and 2 is named, the link of
  // 1 goes; with null both go.
  const kept = world.links.filter(
    (link) => link.telephonyExtensionId !== extension.id || link.userId === userId,
  );
  const linked = kept.some((link) => link.telephonyExtensionId === extension.id);
  // Set before `linkExtension` works on the world, or this older list would overwrite the new
  // link.
  world.links = kept;
  const user = company.users.find(({ id }) => id === userId);
  // An id that isn't among the company's users leaves the extension with nobody.
  if (user && !linked) linkExtension(world, user, extension);
}

const telephonyExtensions: Resource = (app) => {
  const path = "/telephony/extensions";
  type ById = { Params: { id: string } };
  // Looks among this company's extensions alone, so an id from another company isn't found.
  const find = (company: Company, id: string) => findById(telephonyOf(company).extensions, id);

  app.get(path, async (request) => {
    const { company } = administrator(request);
    return telephonyOf(company).extensions.map((extension) => answerOf(company, extension));
  });

  app.post<{ Body: Sent }>(path, async (request) => {
    const { company } = administrator(request);
    const { sipSecret, linkedUserId, ...fields } = request.body;
    const world = telephonyOf(company);
    if (!fields.extension) refuse(400, "Informe o número do ramal.");
    // A number may occur once in a company; another company can have the same one.
    if (world.extensions.some(({ extension }) => extension === fields.extension)) {
      refuse(400, `O ramal ${fields.extension} já existe.`);
    }
    // An empty secret gets a random one.
    const extension = addExtension(world, { ...fields, secret: sipSecret || randomSecret() });
    linkOnly(company, extension, linkedUserId);
    announceTelephonySettings(company);
    return answerOf(company, extension);
  });

  app.put<ById & { Body: Sent }>(`${path}/:id`, async (request) => {
    const { company } = administrator(request);
    const extension = find(company, request.params.id);
    // The number is taken out and dropped, so an extension keeps the one it was created with.
    const { sipSecret, linkedUserId, extension: _number, ...fields } = request.body;
    Object.assign(extension, fields);
    // An empty secret means that the present one stays.
    if (sipSecret) extension.secret = sipSecret;
    linkOnly(company, extension, linkedUserId);
    announceTelephonySettings(company);
    return answerOf(company, extension);
  });

  app.post(`${path}/sync`, async (request) => {
    const { company } = administrator(request);
    const world = telephonyOf(company);
    const known = new Set(world.extensions.map(({ extension }) => extension));
    // Adds just the numbers not held yet: with 1010 there, 1011 comes in, and a second run adds
    // nothing.
    for (const found of onTheExchange) if (!known.has(found.extension)) addExtension(world, found);
    announceTelephonySettings(company);
    return { total: world.extensions.length };
  });

  app.post<ById>(`${path}/:id/diagnostic`, async (request): Promise<TelephonyDiagnostic> => {
    const { company } = administrator(request);
    const extension = find(company, request.params.id);
    const { status, reason } = extensionState(telephonyOf(company), extension);
    return { effectiveStatus: status, reason, ...diagnoseParts(company, extension) };
  });

  app.post<ById>(`${path}/:id/regenerate-secret`, async (request) => {
    const { company } = administrator(request);
    // The registration was made with the former secret, so it ends along with it.
    Object.assign(find(company, request.params.id), { secret: randomSecret(), registered: false });
    announceTelephonySettings(company);
    return {};
  });

  app.patch<ById & { Body: { canDialExternal: boolean } }>(`${path}/:id/dial-external`, async (request) => {
    const { company } = administrator(request);
    find(company, request.params.id).canDialExternal = request.body.canDialExternal;
    announceTelephonySettings(company);
    return {};
  });

  app.patch<ById & { Body: { active: boolean } }>(`${path}/:id/active`, async (request) => {
    const { company } = administrator(request);
    find(company, request.params.id).active = request.body.active;
    announceTelephonySettings(company);
    return {};
  });

  app.delete<ById & { Querystring: { force?: string } }>(`${path}/:id`, async (request) => {
    const { company } = administrator(request);
    const extension = find(company, request.params.id);
    const world = telephonyOf(company);
    // Links that are switched off count here too, unlike in `answerOf`.
    const linked = world.links.some((link) => link.telephonyExtensionId === extension.id);
    // Refuses before anything is removed; only the exact text "true" forces it.
    if (linked && request.query.force !== "true") {
      const message = `O ramal ${extension.extension} está vinculado a um usuário.`;
      refuse(409, message, { message });
    }
    world.extensions = world.extensions.filter((one) => one !== extension);
    // The links have to go with the extension: one that pointed to a missing extension would make
    // the listing of user links answer 404.
    world.links = world.links.filter((link) => link.telephonyExtensionId !== extension.id);
    announceTelephonySettings(company);
    return {};
  });
};

export default telephonyExtensions;
