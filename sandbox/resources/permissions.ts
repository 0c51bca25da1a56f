/*
 * Shows and changes what a user may do beyond or below their profile. The exceptions are kept
 * apart from their result: a change stores the rules, works out the permissions from the profile
 * again, writes them to the person and announces the update.
 */
import type { PermissionOverride } from "../../src/administration/users/permissions";
import { announce } from "../realtime";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { permitted, type Session } from "../session";
import { publicUser } from "../signin/publicUser";
import { permissionGroups, permissionsOf } from "../world/permissions";

/** The exceptions that were made, by user. */
const overrides = new Map<number, PermissionOverride[]>();

/**
 * Searches only the session's own company, so users of another one aren't found.
 */
const find = ({ company }: Session, id: string) => findById(company.users, id, "ERR_NO_USER_FOUND");

const permissions: Resource = (app) => {
  const manager = (request: Parameters<typeof permitted>[0]) =>
    permitted(request, "company.manage_permissions", "platform.manage_companies");

  app.get("/permissions/catalog", async (request) => {
    manager(request);
    return { groups: permissionGroups };
  });

  app.get<{ Params: { id: string } }>("/permissions/users/:id", async (request) => {
    const person = find(manager(request), request.params.id);
    // Without stored exceptions the list is empty, while the effective permissions come from the
    // person.
    return { overrides: overrides.get(person.id) ?? [], effectivePermissions: person.permissions ?? [] };
  });

  app.put<{ Params: { id: string }; Body: { permissions: PermissionOverride[] } }>(
    "/permissions/users/:id",
    async (request) => {
      const session = manager(request);
      const person = find(session, request.params.id);
      const rules = request.body.permissions;
      // The sent list replaces the former exceptions as a whole; one that is left out no longer
      // applies.
      overrides.set(person.id, rules);
      const withheld = rules.filter(({ enabled }) => !enabled).map(({ permission }) => permission);
      const granted = rules.filter(({ enabled }) => enabled).map(({ permission }) => permission);
      // Starting from the profile lets dropped exceptions disappear. With a and b from the
      // profile, c granted and b withheld, the result is a and c. Withholding wins if a key is in
      // both lists, and the Set removes a grant the profile already had.
      person.permissions = [
        ...new Set([...permissionsOf(person.profile), ...granted].filter((key) => !withheld.includes(key))),
      ];
      announce(session.company, "user", { action: "update", user: publicUser(person) });
      return { effectivePermissions: person.permissions };
    },
  );
};

export default permissions;
