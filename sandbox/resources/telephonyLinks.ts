/*
 * Links people to extensions for administrators. `partsOf` turns the two ids of a link into the
 * user and the extension and refuses when either is missing, so creating, changing and diagnosing
 * go through it. `makePrimary` sees to it that a person has one primary link at most. Changes go
 * into the company's telephony state and are then announced.
 */
import type { LinkForm } from "../../src/telephony/extensions/extensionForms";
import type { TelephonyDiagnostic } from "../../src/telephony/extensions/telephonyDiagnostic";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import type { Company } from "../world/company";
import {
  announceTelephonySettings,
  extensionState,
  type HeldLink,
  linkExtension,
  telephonyOf,
} from "../world/telephony";
import { diagnoseParts } from "../world/telephonyDiagnosis";

type Sent = LinkForm & { userId: number; telephonyExtensionId: number };

const telephonyLinks: Resource = (app) => {
  const path = "/telephony/user-extensions";
  type ById = { Params: { id: string } };
  const find = (company: Company, id: string) => findById(telephonyOf(company).links, id);
  // Takes a held link as well as a request body, since it reads the two ids alone. Both are looked
  // up within this company.
  const partsOf = (company: Company, link: Pick<HeldLink, "userId" | "telephonyExtensionId">) => ({
    user: company.users.find(({ id }) => id === link.userId) ?? refuse(404, "ERR_NO_USER_FOUND"),
    extension:
      telephonyOf(company).extensions.find(({ id }) => id === link.telephonyExtensionId) ??
      refuse(404, "ERR_NOT_FOUND"),
  });
  // Marks the given link and unmarks the same person's others: if user 7 has links 1 and 2 and 2
  // is given, 1 becomes false and 2 true. It compares objects, so it needs the held link itself; a
  // copy would leave none marked.
  const makePrimary = (company: Company, link: HeldLink) => {
    for (const other of telephonyOf(company).links) {
      if (other.userId === link.userId) other.isPrimary = other === link;
    }
  };

  app.get(path, async (request) => {
    const { company } = administrator(request);
    const world = telephonyOf(company);
    const people = new Set(company.users.map(({ id }) => id));
    return world.links.flatMap((link) => {
      // Passes over links whose user is gone from the company; `partsOf` would refuse the whole
      // list because of one.
      if (!people.has(link.userId)) return [];
      const { user, extension } = partsOf(company, link);
      const { status, reason } = extensionState(world, extension);
      return {
        ...link,
        user: { name: user.name },
        extension: { extension: extension.extension, status, settings: { lastStatusReason: reason } },
      };
    });
  });

  app.post<{ Body: Sent }>(path, async (request) => {
    const { company } = administrator(request);
    const { user, extension } = partsOf(company, request.body);
    const world = telephonyOf(company);
    // The same pair may exist once. A person can still have several extensions, and an extension
    // several people.
    const same = world.links.some(
      ({ userId, telephonyExtensionId }) => userId === user.id && telephonyExtensionId === extension.id,
    );
    if (same) refuse(400, `${user.name} já tem o ramal ${extension.extension}.`);
    const link = linkExtension(world, user, extension, { permissions: request.body.permissions });
    // Must follow `linkExtension`, because `makePrimary` goes through the held links and has to
    // meet the new one there.
    if (request.body.isPrimary) makePrimary(company, link);
    announceTelephonySettings(company);
    return {};
  });

  app.put<ById & { Body: Sent }>(`${path}/:id`, async (request) => {
    const { company } = administrator(request);
    const link = find(company, request.params.id);
    // Called for its refusals alone, and before the link is written, so that ids the company
    // doesn't have never get into it.
    partsOf(company, request.body);
    Object.assign(link, request.body);
    // Read after the body is laid over the link, so a link that was primary and isn't sent
    // otherwise stays so. A false here promotes no other link.
    if (link.isPrimary) makePrimary(company, link);
    announceTelephonySettings(company);
    return {};
  });

  app.post<ById>(`${path}/:id/diagnostic`, async (request): Promise<TelephonyDiagnostic> => {
    const { company } = administrator(request);
    const link = find(company, request.params.id);
    const { user, extension } = partsOf(company, link);
    const { status, reason } = extensionState(telephonyOf(company), extension);
    // A link that is switched off hides the state of its extension: even an online one is reported
    // as "inactive", with the link's own reason.
    return {
      linkStatus: link.active ? status : "inactive",
      reason: link.active ? reason : "Vínculo inativo.",
      link: {
        user: { name: user.name },
        userId: user.id,
        extension: { extension: extension.extension },
        active: link.active,
        isPrimary: link.isPrimary,
      },
      ...diagnoseParts(company, extension),
    };
  });

  app.patch<ById>(`${path}/:id/primary`, async (request) => {
    const { company } = administrator(request);
    makePrimary(company, find(company, request.params.id));
    announceTelephonySettings(company);
    return {};
  });

  app.patch<ById & { Body: { active: boolean } }>(`${path}/:id/active`, async (request) => {
    const { company } = administrator(request);
    // Switches the link without touching its primary mark.
    find(company, request.params.id).active = request.body.active;
    announceTelephonySettings(company);
    return {};
  });

  app.delete<ById>(`${path}/:id`, async (request) => {
    const { company } = administrator(request);
    const link = find(company, request.params.id);
    const world = telephonyOf(company);
    // Taking away a primary link makes no other one primary.
    world.links = world.links.filter((one) => one !== link);
    announceTelephonySettings(company);
    return {};
  });
};

export default telephonyLinks;
