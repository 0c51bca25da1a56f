import { resolve } from "node:path";
import type { Rolldown } from "vite";

type Modules = Pick<Rolldown.PluginContext, "getModuleInfo">;

const signIn = ["LoginPage", "SignUpPage", "ForgotPasswordPage", "ConfirmEmailPage"];
const from = {
  start: ["app/main.tsx"],
  visitor: ["app/visitor.tsx"],
  signIn: signIn.map((page) => `app/signin/${page}.tsx`),
  frame: ["app/routes/PrivateRoutes.tsx", "app/routes/routeTable.ts"],
  dashboard: ["analytics/dashboard/DashboardRoute.tsx"],
  attendance: ["workspaces/AttendanceRoute.tsx"],
};
type Place = keyof typeof from;

/** The theme's index names them. Nobody uses them, and they would bring the text fields along. */
const isUnused = (id: string) => /styles.enhance(HighContrast|Density)/.test(id);

/** Tells whether a module is loaded with a place of the application. */
function loadedWith() {
  const known = new Map<Place, Set<string>>();
  const read = (place: Place, modules: Modules) => {
    const found = new Set(from[place].map((file) => resolve("src", file)));
    for (const id of found) {
      const imported = isUnused(id) ? [] : (modules.getModuleInfo(id)?.importedIds ?? []);
      for (const next of imported) found.add(next);
    }
    known.set(place, found);
    return found;
  };
  return (place: Place, id: string, modules: Modules) => (known.get(place) ?? read(place, modules)).has(id);
}

/**
 * Files that hold what is wanted together. Left alone, a build makes a file of its own for each set of screens
 * that share something, and an open conversation takes more than a hundred of them.
 */
export function chunks() {
  const within = loadedWith();
  const isLibrary = (id: string) => id.includes("node_modules");
  const rules: [name: string, holds: (id: string, modules: Modules) => boolean][] = [
    // All that the visitors of other sites load beside their own page.
    ["base", (id, modules) => within("visitor", id, modules) && !/src.(app|channels).visitor/.test(id)],
    // Libraries stay in the browser's cache when a new version of the application comes.
    ["libraries", (id, modules) => isLibrary(id) && within("start", id, modules)],
    ["start", (id, modules) => within("start", id, modules)],
    ["forms", (id, modules) => within("signIn", id, modules) && within("frame", id, modules)],
    ["frame", (id, modules) => within("frame", id, modules)],
    // The first screen after signing in needn't wait for all that the attendance has.
    ["screens", (id, modules) => within("dashboard", id, modules) && within("attendance", id, modules)],
    ["controls", (id, modules) => /node_modules|src.core/.test(id) && within("attendance", id, modules)],
    ["attendance", (id, modules) => within("attendance", id, modules)],
  ];
  return {
    groups: rules.map(([name, holds], place) => ({
      name: (id: string, modules: Modules) => (holds(id, modules) ? name : null),
      priority: rules.length - place,
    })),
  };
}
