/*
 * Keeps a favorite flag and a pin time per contact for each person, in memory only. The PUT route
 * merges a partial body into the stored entry and the GET route lists the entries, while
 * contactsOf gives other code the same data as sets of ids. All of them go through preferencesOf,
 * which creates the person's map on first use.
 */
import type { Resource } from "../server";
import { signedIn } from "../session";
import type { Person } from "../world/company";

interface Preference {
  contactId: number;
  favorite: boolean;
  pinnedAt: string | null;
}

/**
 * Keyed by the person object itself, so a second object with the same id would start without
 * preferences.
 */
const held = new WeakMap<Person, Map<number, Preference>>();

function preferencesOf(user: Person): Map<number, Preference> {
  const known = held.get(user) ?? new Map<number, Preference>();
  held.set(user, known);
  return known;
}

/** The contacts that somebody has marked, for lists that show only these. */
export function contactsOf(user: Person): Record<string, Set<number>> {
  const preferences = [...preferencesOf(user).values()];
  const ids = (chosen: Preference[]) => new Set(chosen.map(({ contactId }) => contactId));
  return {
    favorite: ids(preferences.filter(({ favorite }) => favorite)),
    pinned: ids(preferences.filter(({ pinnedAt }) => pinnedAt)),
  };
}

const rarePreferences: Resource = (app) => {
  app.get("/api/v1/me/rare-preferences", async (request) => [
    ...preferencesOf(signedIn(request).user).values(),
  ]);

  app.put<{ Params: { contactId: string }; Body: { favorite?: boolean; pinned?: boolean } }>(
    "/api/v1/me/rare-preferences/:contactId",
    async (request) => {
      const preferences = preferencesOf(signedIn(request).user);
      const contactId = Number(request.params.contactId);
      const former = preferences.get(contactId) ?? { contactId, favorite: false, pinnedAt: null };
      // A field left out of the body keeps its former value: { pinned: true } alone leaves
      // favorite as it was.
      const { favorite = former.favorite, pinned = Boolean(former.pinnedAt) } = request.body;
      // Pinning a pinned contact again keeps the first time. Unpinning drops it, so a later pin
      // gets a new one.
      const pinnedAt = pinned ? (former.pinnedAt ?? new Date().toISOString()) : null;
      preferences.set(contactId, { contactId, favorite, pinnedAt });
      return preferences.get(contactId);
    },
  );
};

export default rarePreferences;
